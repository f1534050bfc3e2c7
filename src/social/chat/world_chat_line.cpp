/*
 * Shows the latest world chat line and its speaker, following ClientData as it changes. The labels
 * keep their former content when the newest line belongs to another talk or its speaker's profile
 * is not known.
 */
#include "social/chat/world_chat_line.h"

#include "core/caption.h"
#include "net/chat_log.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "social/chat/chat_type.h"

DEFINE_COMPONENT(WorldChatLine)

void WorldChatLine::onCreated() {
    words->text(Caption::Get("2_lobby_socialChat_hall"));  // until somebody speaks
    ClientData::whenChanged(*this, [this] { show(); });
    // Lines that came before this component are shown without waiting for a change.
    show();
}

void WorldChatLine::show() {
    const ClientData& data = *ClientData::instance;
    const auto& lines = data.chatList;
    if (lines.empty() || lines.back()->chatType != nameOf(ChatType::global)) return;
    const ChatLog& last = *lines.back();
    const auto player = data.GetPlayerInfo(last.UID);
    const auto profile = last.UID == data.myProfile->UID ? data.myProfile : player ? player->profile : nullptr;
    if (!profile) return;
    speaker->text(Caption::Get("2_lobby_socialChat_speaker", profile->name));
    words->text(last.msg);
}
