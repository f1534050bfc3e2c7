#pragma once
#include <map>
#include <optional>

#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tweener.h"
#include "masterdata/battle_map_data.h"
#include "net/user_info.h"
#include "ui/controls/ui_button.h"

class Particles;
struct BattleResult;
struct Expedition;

// The main team wanders by itself through the latest stage of the main story and gathers what it finds. In the hall the
// player sees it walk, receives the finds and goes on to the stage. idle_game.cpp has the expedition, idle_stage.cpp
// the stage and the team.
class IdleGame : public Component {
    COMPONENT(IdleGame, Component)
public:
    SLOT(UILabel, questName);
    SLOT(UITexture, questBG);
    SLOT(UILabel, nextStage);  // its name, also where the player sets out
    SLOT(UIButton, goNextStage);
    SLOT(Object, cantGoNextStageHint);  // every stage that is open was passed
    SLOTS(MyUnitSprite, teammates);
    SLOTS(Tweener, exploring);     // move while they walk
    SLOT(Object, findBox);         // something was found,
    SLOT(Particles, findGlitter);  // and how much of it
    SLOT(UILabel, cumulativeTime);
    FIELD(int, main_expeditionID) = 0;
    OPERATION(ReceivedGift)
    OPERATION(GoNextStage)

    // Finds the stage to stand on. One that leaves no choice is entered at once.
    void AutoCheckProgress();
    void Setup();             // shows stage and team anew
    bool CanReceive() const;  // something was found
    void ReceivedGift();
    void GoNextStage();

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    using Quest = Shared<BattleMapData::Information>;
    Shared<Expedition> expedition() const;
    int secondsPerStep() const;  // 0 or less: nothing tells
    Routine Follow();
    void UpdateExpdStatus();
    void showRewards(const Shared<BattleResult>& rewards);

    void findStage();
    void showTeam();
    void walk(bool isWalking);
    void enterBattle(const Quest& stage);

    Quest stage_;                    // of the main story; none before its progress is known
    bool cannotExploreNext = false;  // it was passed, and there is no other
    int forcedQuest_ = -1;           // was entered by itself; if that failed, the player goes when he likes
    using Walker = std::pair<int, std::tuple<Gender, int, int>>;  // the main character can change its look
    std::map<int, Walker> walkers_;                               // by their places
    std::optional<bool> isWalking_;
    bool isReceivingGift = false;
};
