#include "social/chat/ui_chat_panel.h"

#include "lobby/open_lobby_ui_button.h"

std::string UIChatPanel::GetTalkIDKey(int type, std::string_view uid) {
    const auto chat = ChatType(type);
    const std::string name(nameOf(chat));
    const bool hasPartner = chat == ChatType::knight || chat == ChatType::personal || chat == ChatType::card;
    return hasPartner ? name + "_" + std::string(uid) : name;
}

Ref<Object> UIChatPanel::OpenChat(ChatType, const Text&) {
    OpenLobbyUIButton::TellMissing();
    return nullptr;
}
