/*
 * Builds a chat's key from the name of its kind, plus the uid where the kind has a partner.
 */
#include "social/ui_chat_panel.h"

std::string UIChatPanel::GetTalkIDKey(int type, std::string_view uid) {
    const auto chat = ChatType(type);
    const std::string name(nameOf(chat));
    const bool hasPartner = chat == ChatType::knight || chat == ChatType::personal || chat == ChatType::card;
    return hasPartner ? name + "_" + std::string(uid) : name;
}
