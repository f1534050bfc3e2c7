/*
 * Declares the expedition page: the slots filled by its layout, the operations its buttons call,
 * and the steps between list, details and team. The two settling buttons share one path and differ
 * only in whether the team goes on.
 */
#pragma once
#include "masterdata/expedition_data.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class CardAnimate;
class OpenWebviewButton;
class UIButton;
class UILabel;
class UITeamForIndependent;
class UITemplateCard;
struct Card;
struct Expedition;

// The page on which the player sends companions away and receives what they have found.
class ExpeditionSelector : public UIViewFlow {
    COMPONENT(ExpeditionSelector, UIViewFlow)
public:
    SLOT(BaseScrollView, missionScrollView);
    // Its memberList is the team that GoExpedition sends, so it is state and not only display.
    SLOT(UITeamForIndependent, prepareUI);
    SLOT(Object, missionRoot);  // what is told of the chosen mission
    SLOT(UILabel, missionTitle);
    SLOT(UILabel, missionEndTime);
    SLOT(Object, endTime);  // holds it
    SLOT(UILabel, missionBP);
    SLOT(UILabel, missionRewardHint);
    SLOT(UILabel, missionRewardExp);
    SLOTS(UITemplateCard, rewards);
    SLOT(OpenWebviewButton, missionInfoBtn);
    SLOT(UIButton, goMissionBtn);
    SLOT(UIButton, receivedAndContinueBtn);
    SLOT(UIButton, backMissionBtn);
    SLOT(Object, skipCutInBtn);
    // Parts that make sense only while planning; hidden as long as the team is away.
    SLOTS(Object, DontShowAfterGO);
    OPERATION(ChooseBest)
    OPERATION(GoExpedition)
    OPERATION(ReceivedAndContinueExpd)
    OPERATION(BackExpedition)
    OPERATION(SkipGoAnimation)

    void ClickMissionCB(int id);
    void ChooseBest();  // who suits the mission, of those at home
    void GoExpedition();
    void ReceivedAndContinueExpd() { settle(true); }
    void BackExpedition() { settle(false); }
    void SkipGoAnimation();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    using Mission = Shared<ExpeditionData::Information>;
    // Looks in ClientData each time, so the answer follows the latest merge; null if there is no
    // record.
    static Shared<Expedition> expeditionOf(int mission);

    void FetchList();
    Routine ShowList();
    Routine FollowCountdowns();
    void ShowMission();
    void ShowWhetherReady();  // to leave
    // Null means planning, even when an earlier journey is on record.
    void showTeam(const Shared<Expedition>& expedition);
    void showRewards(const Mission& info);
    // Judged relative to selectorMissionID, so the answer changes with the chosen mission.
    bool takesAway(const Expedition& other) const;
    List<Text> freeCards(const List<Text>& offered) const;

    void sailOff(const List<Text>& team);
    void settle(bool isContinue);
    void sendSettle(bool isContinue);

    // -1 while nothing is chosen, and for a moment in ShowList to force a redraw.
    int selectorMissionID = -1;
    // Set by sailOff; SkipGoAnimation tests it, as there may be nothing to close.
    Ref<CardAnimate> cardAnimate;
};
