#pragma once
#include <string>

#include "engine/scene/object.h"
#include "social/chat/chat_type.h"

class UIChatPanel {
public:
    // Names a conversation: all players share some types, the others have one with each partner.
    static std::string GetTalkIDKey(int type, std::string_view uid);
    static Ref<Object> OpenChat(ChatType type, const Text& uid);
};
