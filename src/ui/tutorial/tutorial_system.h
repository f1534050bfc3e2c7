#pragma once
#include <string_view>

#include "engine/toolkit/ui_label.h"

class TutorialStep;

struct TutorialButtonEvent {
    static constexpr std::string_view GO_BATTLE = "MainQuest";
    static constexpr std::string_view START_QUEST = "StartQuest";
    static constexpr std::string_view UPGRADE_CARD = "UpgradeCard";
    static constexpr std::string_view UI_CHARA_PROFILE = "GetCharaProfileUI";
    static constexpr std::string_view UI_DAILY_QUEST = "DailyQuest";
    static constexpr std::string_view UI_CHARACTER = "Character";
    static constexpr std::string_view UI_GACHA = "GoGachaScene";
    static constexpr std::string_view UI_SHOP = "EnterShop";
    static constexpr std::string_view UI_PVP = "EnterPVPArena";
    static constexpr std::string_view UI_Task = "OpenTask";
};

// Leads the player through the lobby: its steps follow each other, and it ends with the last one. While a step waits
// for something, nothing else can be tapped, and the back key rests. A guide is one template:
//
//   <tutorial Step="first, second">
//       <guide name="first" EventName="Tutorial_1"/>
//       <guide name="second" EventName="Tutorial_1_team" SkipFlag="hasTeam"/>
//   </tutorial>
//
// What happens in a step is a script in sample/bundles/event_en and event_tc (tutorial_step.h).
class TutorialSystem : public Component {
    COMPONENT(TutorialSystem, Component)
public:
    SLOT(Object, Caption);                  // shown anew whenever the player taps something else,
    SLOT(UILabel, hint);                    // and says what to do
    SLOTS(TutorialStep, Step);              // in their order
    FIELD(bool, forceTriggerNext) = false;  // the lobby looks for the next guide when this one is over
    OPERATION(Skip)

    Text doneFlag = "";  // the player's, once it was followed to its end or skipped

    static bool InTutorial() { return bool(ins); }
    static Ref<TutorialSystem> GetInstance() { return ins; }
    // The event that the player has to cause now: the id of a control, or another name. Empty: none.
    static Text GetCurrentWaittingEventID();
    // "%slot%" in an event's id stands for any text around the rest.
    static bool IsCurrentWaittingEvent(std::string_view eventID, std::string_view targetID);
    // What the player has done; nobody has to ask first whether a tutorial runs.
    static void SendEvent(std::string_view eventName);
    // The player tapped something else, or pressed the back key.
    static void Error();
    static bool IsTutorial(const Ref<Object>& page);
    // Dialogs, stories and the captcha lie over the tutorial: they are answered first.
    static bool IsBelow(const Object& control);

    void Skip();

protected:
    void onCreated() override;
    void onFrame() override;
    void onDestroyed() override;

private:
    void end();

    static Ref<TutorialSystem> ins;

    Ref<TutorialStep> current;
    int next = 0;
};
