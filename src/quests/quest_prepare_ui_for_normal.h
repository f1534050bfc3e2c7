#pragma once
#include "quests/quest_prepare_ui.h"

class UIButton;
class UIChangeQuality;

// The same for quests of stories, events and festivals, which can also be swept or fought several times in a row.
class QuestPrepareUIForNormal : public QuestPrepareUI {
    COMPONENT(QuestPrepareUIForNormal, QuestPrepareUI)
public:
    SLOT(UILabel, areaTitleLabel);
    SLOT(UILabel, teamCostLabel);
    SLOTS(Object, bossObjects);
    SLOT(Object, passedHint);
    SLOT(Object, noTeamHint);
    SLOT(Object, mopUp);  // the ways to sweep it
    SLOT(UIChangeQuality, mopUpQuality);
    SLOT(UIButton, mopUpBtn);  // grey when the day's plays are used up, like the next one
    SLOT(UILabel, mopUpCost);
    SLOT(Object, cantMopUpHint);
    SLOT(Object, bossMopUpHint);
    SLOT(Object, autoContinuous);
    SLOT(UIChangeQuality, autoContinuousQuality);
    SLOT(UIButton, autoContinuousBtn);
    SLOT(UILabel, autoContinuousCost);
    OPERATION(MopUpBattle)
    OPERATION(AutoContinuousBattle)

    Callback<Quest, int, Callback<>> mopUpCB;  // how often, and what to do when it is done
    Callback<int> autoContinuousCB;

    bool Setup(const Quest& mapInfo, Callback<> cb, Shared<PlayerData> targetData = nullptr,
               Shared<Ranking> ranking = nullptr) override;
    void UpdateAP() override;
    void GoBattle() override;
    void MopUpBattle();
    void AutoContinuousBattle();

protected:
    void ShowNews() override;

private:
    using SpeedType = BattleMapData::MapSpeedBattleType;
    bool isTeamTooCostly() const;  // says so
    bool CanDisplayMopup() const;
    bool canMopUp() const;  // every star is earned
    int cost() const;
    void setupStepper(const Slot<UIChangeQuality>& stepper, const Slot<UILabel>& costLabel, const char* limitKey);
    // How often, if the player can pay for it; else 0, after he was offered more stamina.
    int payableTimes(const Slot<UIChangeQuality>& stepper);
};
