#include "sample/server/fault.h"

#include "engine/base/error.h"
#include "engine/text/number.h"

Fault::Fault(std::string_view text) {
    const auto cut = [&](char mark) {
        const size_t at = text.rfind(mark);
        const std::string part(at == text.npos ? "" : text.substr(at + 1));
        text = text.substr(0, at);
        return part;
    };
    if (const std::string count = cut('*'); !count.empty() && !parseNumber(count, times))
        throw GameError("\"" + count + "\" is no number of times");
    function = cut('@');
    const size_t at = text.find('=');
    kind = text.substr(0, at);
    if (at != text.npos) value = text.substr(at + 1);
    for (const auto known : {"error", "refuse", "maintenance", "empty", "null", "broken", "garbled", "slow", "late",
                             "status", "half", "strange", "odd"})
        if (kind == known) return;
    throw GameError("no fault is named \"" + kind + "\"");
}

bool Fault::concerns(std::string_view called) const {
    if (function.starts_with('/') || called.starts_with('/')) return !function.empty() && called.starts_with(function);
    return function.empty() || function == called;
}

void Faults::add(std::string_view text) {
    const std::lock_guard lock(mutex_);
    list_.emplace_back(text);
}

void Faults::clear() {
    const std::lock_guard lock(mutex_);
    list_.clear();
}

std::optional<Fault> Faults::take(std::string_view function, std::string_view kind) {
    const std::lock_guard lock(mutex_);
    for (size_t i = 0; i < list_.size(); i++) {
        if (list_[i].kind != kind || !list_[i].concerns(function)) continue;
        const Fault fault = list_[i];
        if (list_[i].times > 0 && --list_[i].times == 0) list_.erase(list_.begin() + ptrdiff_t(i));
        return fault;
    }
    return {};
}
