/*
 * Fills a chat row with a line's text and its time, then leaves speaker and button to the
 * inherited Setup.
 */
#include "social/chat/ui_chat_card.h"

#include "core/caption.h"
#include "net/chat_log.h"

DEFINE_COMPONENT(UIChatCard)

void UIChatCard::Setup(const ChatLog& chatLog, Shared<PlayerData> player, Callback<Text> lpCB) {
    msgLabel->text(chatLog.msg);
    timeLabel->text(Caption::Get("2_lobby_socialChat_sendTime", chatLog.createdAt));
    Setup(std::move(player), {.watchPlayerDetailCB = std::move(lpCB)});
}
