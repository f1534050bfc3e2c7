#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "engine/text/enum_names.h"

class DateTime;

// One value for a placeholder; lives only during the call that it is made for.
class FormatArg {
public:
    template <std::integral T>
    FormatArg(T n) : kind_(Whole), whole_(int64_t(n)) {
        if constexpr (std::same_as<T, bool>) kind_ = Words, text_ = n ? "true" : "false";
    }
    FormatArg(float n) : kind_(Single), real_(double(n)) {}
    FormatArg(double n) : kind_(Real), real_(n) {}
    FormatArg(const char* text) : kind_(Words), text_(text ? text : "") {}
    FormatArg(std::string_view text) : kind_(Words), text_(text) {}
    FormatArg(const std::string& text) : kind_(Words), text_(text) {}
    FormatArg(const DateTime& date) : kind_(Date), date_(&date) {}
    template <Enumeration E>
    FormatArg(E value) : kind_(Words), text_(enumNames<E>().name(int64_t(value))) {
        if (text_.empty()) kind_ = Whole, whole_ = int64_t(value);
    }

    bool isText() const { return kind_ == Words; }
    void appendTo(std::string& out, std::string_view pattern) const;

private:
    enum { Whole, Single, Real, Words, Date } kind_;
    union {
        int64_t whole_;
        double real_;
        const DateTime* date_;
        std::string_view text_;
    };
};

std::string formatWith(std::string_view pattern, std::initializer_list<FormatArg> args);
std::string formatCaptionWith(std::string_view caption, std::initializer_list<FormatArg> args);

// format("{0:000}/{1}", 7, name): "{n}" and "{n:pattern}" become the arguments, by the patterns of number.h and
// DateTime::toText. A missing argument gives empty text; a pattern has no effect on a text.
// An object, not a function: the standard library's own format is then never considered.
inline constexpr struct {
    template <class... Args>
    std::string operator()(std::string_view pattern, const Args&... args) const {
        return formatWith(pattern, {FormatArg(args)...});
    }
} format;

// For captions: only "{", one digit, "}" is a placeholder, and for numbers and dates also "{0:pattern}"; everything
// else stays.
template <class... Args>
std::string formatCaption(std::string_view caption, const Args&... args) {
    return formatCaptionWith(caption, {FormatArg(args)...});
}
std::string formatCaption(std::string_view caption, const List<Text>& args);
