#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/tween/tweener.h"
#include "lobby/command_manager.h"
#include "ui/tiles/ui_template_card.h"

struct LoginBonus;
struct LoginBonusObject;

// A day of the calendar.
class UILoginBonusObject : public Component {
    COMPONENT(UILoginBonusObject, Component)
public:
    FIELD(int, day) = 0;
    SLOT(UILabel, dayLabel);
    SLOT(UITemplateCard, bonus);
    SLOTS(Object, received);
    SLOTS(Object, todayReceived);  // came just now

    void Setup(bool isGot, const LoginBonusObject& bonus, int today);
};

// The gifts for logging in, a day after the other. The server has given today's already; this only tells of it.
class UILoginBonusPanel : public Component, public CommandTarget {
    COMPONENT(UILoginBonusPanel, Component)
public:
    SLOT(Tweener, startAnimate);
    SLOT(UILabel, timeLabel);
    SLOT(Object, period);  // holds it
    FIELD(Text, timeFormat_begin);
    FIELD(Text, timeFormat_end);
    SLOTS(UILoginBonusObject, bonusList);
    SLOT(UILabel, msg);
    SLOT(Object, MsgWidget);
    OPERATION(Close)

    // False: there is nothing to show, and cb will not be called. It hears when the player is done.
    bool Open(const Text& campaignID, Callback<bool> cb);
    void Preset(const CommandData& command) override { Open(command.strParam3, nullptr); }
    void Close();

protected:
    void onEnabled() override;

private:
    void showDays(const LoginBonus& campaign, bool isNews);
    Text periodOf(const LoginBonus& campaign) const;
    static Text messageOf(const LoginBonus& campaign);

    bool isFilled = false;
    Callback<bool> closeCB;
};
