#include "sample/server/call.h"

#include <map>

namespace {

template <class T>
std::map<std::string, T, std::less<>>& all() {
    static std::map<std::string, T, std::less<>> all;
    return all;
}

// Collections that are kept as the client gets them, and under which key.
const std::map<std::string_view, const char*> kKept{
    {"Item", "item"},
    {"Card", "card"},
    {"Asset", "asset"},
    {"Team", "team"},

    {"BattleProgress", "myQuestProgress"},
    {"Flag", "flags"},
    {"Preset", "preset"},
};

}  // namespace

Endpoint::Endpoint(const char* function, For whom, Answer answer) : whom(whom), answer(std::move(answer)) {
    all<const Endpoint*>()[function] = this;
}

const Endpoint* Endpoint::find(std::string_view function) {
    const auto found = all<const Endpoint*>().find(function);
    return found == all<const Endpoint*>().end() ? nullptr : found->second;
}

Collection::Collection(const char* name, std::function<void(Call&)> fill) {
    all<std::function<void(Call&)>>()[name] = std::move(fill);
}

void Call::hint(const char* key, int count) {
    if (!reply.contains("hints")) reply.set("hints", newObject());
    objectOf(reply.get("hints")).set(key, count);
}

void Call::send(std::initializer_list<const char*> collections) {
    for (const std::string_view name : collections) {
        const auto made = all<std::function<void(Call&)>>().find(name);
        if (made != all<std::function<void(Call&)>>().end())
            made->second(*this);
        else if (const auto kept = kKept.find(name); kept != kKept.end())
            reply.set(kept->second, player->data.get(kept->second));
    }
}
