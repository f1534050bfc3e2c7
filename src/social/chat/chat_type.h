#pragma once
#include <string_view>

enum class ChatType : int { system = 0, global = 1, knight = 2, personal = 3, marquee = 4, card = 5, none = 999 };

// As the server knows it; empty for a value without a name.
constexpr std::string_view nameOf(ChatType type) {
    switch (type) {
        case ChatType::system: return "system";
        case ChatType::global: return "global";
        case ChatType::knight: return "knight";
        case ChatType::personal: return "personal";
        case ChatType::marquee: return "marquee";
        case ChatType::card: return "card";
        case ChatType::none: return "none";
    }
    return "";
}
