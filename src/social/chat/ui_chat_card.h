#pragma once
#include "social/friends/ui_social_card.h"

struct ChatLog;

// What somebody has said.
class UIChatCard : public UISocialCard {
    COMPONENT(UIChatCard, UISocialCard)
public:
    SLOT(UILabel, msgLabel);
    SLOT(UILabel, timeLabel);

    using UISocialCard::Setup;
    // Without a player it is one's own.
    void Setup(const ChatLog& chatLog, Shared<PlayerData> player, Callback<Text> lpCB);
};
