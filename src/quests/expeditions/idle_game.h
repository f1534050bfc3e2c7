#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/battle_map_data.h"
#include "ui/controls/ui_button.h"

struct BattleResult;
struct Expedition;

// The main team walks through the main story by itself, in the hall, and gathers what it finds. From here the player
// receives it and goes on to the next quest of the story.
class IdleGame : public Component {
    COMPONENT(IdleGame, Component)
public:
    SLOT(UILabel, questName);
    SLOT(UITexture, questBG);
    SLOT(UIButton, receivedReward);
    SLOT(Object, findBox);  // something was found
    SLOT(UILabel, cumulativeTime);
    SLOT(UIButton, goNextStage);
    SLOT(Object, cantGoNextStageHint);
    SLOTS(MyUnitSprite, teammates);
    SLOTS(Tweener, exploring);  // run while the team walks
    FIELD(int, main_expeditionID) = 0;
    FIELD(int, main_areaID) = 0;  // 0: without the story
    OPERATION(ReceivedGift)
    OPERATION(GoNextStage)

    // Finds the quest where the team stands. One that cannot be put off is entered at once.
    void AutoCheckProgress();
    bool isCheckingProgress = false;  // the lobby waits, for it may be left at once
    void Setup();                     // after the team has changed
    bool CanReceive() const;
    void ReceivedGift();
    void GoNextStage();

protected:
    void onEnabled() override;

private:
    using Quest = Shared<BattleMapData::Information>;
    Shared<Expedition> expedition() const;
    int secondsPerStep() const;  // 0 or less: nothing tells
    int secondsAtMost() const;

    void enterForced(const Quest& quest);
    Routine WaitForEntry(int quest);
    Routine Follow();
    void UpdateExpdStatus();
    void walk(bool isWalking);
    void showTeam();
    void showRewards(const Shared<BattleResult>& rewards);

    Quest stage;            // where the team stands; all are passed when it is
    int refusedQuest = -1;  // could not be entered just now: it waits like any other
    bool isWalking = false;
    bool isReceivingGift = false;
};
