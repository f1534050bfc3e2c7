#pragma once
#include <string_view>

#include "engine/base/text.h"

class Object;
template <class T>
class Ref;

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

// The scripted tutorial. There is none yet, so it only runs when a test says that it does.
class TutorialSystem {
public:
    static bool InTutorial() { return isRunning; }
    // The event that the player has to cause now: the id of a control, or another name. Empty: none.
    static Text GetCurrentWaittingEventID() { return waitingEvent; }
    // "%slot%" in an event's id stands for any text around the rest.
    static bool IsCurrentWaittingEvent(std::string_view eventID, std::string_view targetID);
    static void SendEvent(std::string_view eventName);
    static void Error() {}
    static bool IsTutorial(const Ref<Object>&) { return false; }

    static bool isRunning;
    static Text waitingEvent;
};
