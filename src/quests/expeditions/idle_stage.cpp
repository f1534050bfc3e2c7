// Where the wandering team is, and who belongs to it.
#include "battle/battle_data_cache.h"
#include "core/file_manager.h"
#include "core/time_period.h"
#include "engine/base/log.h"
#include "lobby/lobby_mode.h"
#include "lobby/main_info.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/team.h"
#include "quests/expeditions/idle_game.h"
#include "quests/quest_selector.h"
#include "ui/tutorial/tutorial_system.h"

// The team whose members are shown walking, and also the one sent into a stage that names no team
// type of its own.
static const Text kTeam = Text(BATTLE_TYPE::NORMAL);

void IdleGame::AutoCheckProgress() {
    Setup();
    if (!stage_) logError(format("找不到主線區域資料({0})", MainInfo::areaID()));
    // Only an unpassed stage with forceBattle is entered by itself, and not during the tutorial.
    if (!stage_ || cannotExploreNext || !stage_->forceBattle || TutorialSystem::InTutorial()) return;
    if (BattleDataCache::WasForced(stage_->areaID, stage_->questID)) return;
    // The callback of enterBattle leads back here. Remembering the quest lets each one be forced
    // only once in a row; otherwise a failed entry would start again and again.
    if (std::exchange(forcedQuest_, stage_->questID) != stage_->questID) enterBattle(stage_);
}

// The first stage that was not passed yet, or else the last of all that are open.
void IdleGame::findStage() {
    stage_ = nullptr;
    for (const Quest& quest : BattleMapData::GetInstance()->GetDataInfos(MainInfo::areaID())) {
        // Stages whose time has not come are passed over and do not count for cannotExploreNext
        // either.
        if (!quest->time()->IsArrivedTime(ServerClock::serverTime())) continue;
        // Keeps the highest questID as a fallback. If 1, 2 and 3 are open and 1 and 2 are passed,
        // the loop ends at 3 with cannotExploreNext false; if all are passed, 3 remains and it is
        // true.
        if (!stage_ || quest->questID > stage_->questID) stage_ = quest;
        cannotExploreNext = ClientData::instance->IsPassedBattle(quest->areaID, quest->questID);
        if (cannotExploreNext) continue;
        stage_ = quest;
        return;
    }
}

void IdleGame::Setup() {
    findStage();
    const auto picture = stage_ ? FileManager::LoadBG(stage_->BattleBG) : nullptr;
    questBG->mainTexture(picture);
    questBG->object().active(picture != nullptr);
    nextStage->text(stage_ ? stage_->GetName() : "");
    goNextStage->SetStateCustom(stage_ && !cannotExploreNext);
    cantGoNextStageHint->active(stage_ && cannotExploreNext);
    // Comes before UpdateExpdStatus, because a newly built figure clears isWalking_ and the walk
    // call in there then gives it its animation.
    showTeam();
    UpdateExpdStatus();
}

void IdleGame::showTeam() {
    const ClientData& data = *ClientData::instance;
    const auto team = ClientData::instance->chosenTeam(kTeam);
    List<Text> members = team ? team->member.copy() : List<Text>(kEmpty);
    // Cut to the number of figures before empty places are removed, so the order matters: with 4
    // figures, A, empty, B, C, D becomes A, B, C, and D does not move up.
    members.items().resize(std::min(members.size(), teammates.size()));  // who stands further back stays there
    members.removeIf([](const Text& assetID) { return assetID.empty(); });
    for (int i = 0; i < teammates.count(); i++) {
        const auto card =
            i < members.count()
                ? data.myCards.find([&](const Shared<Card>& c) { return c->assetID == members[size_t(i)]; })
                : nullptr;
        if (!card && i < members.count()) logWarning("Invalid card asset ID: " + members[size_t(i)]);
        MyUnitSprite& figure = *teammates[i];
        const auto look = card ? card->GetSkinInfo() : nullptr;
        figure.object().active(look != nullptr);
        if (!look) continue;
        // Only the main character carries the profile's look; the others get a default value, so a
        // change of look does not rebuild them.
        const Walker walker(look->id, look->isMain ? data.myProfile->look() : Walker::second_type());
        // The new walker is stored in any case. A figure that is unchanged and already has its
        // skeleton is left alone, so its animation does not start over with each Setup.
        if (std::exchange(walkers_[i], walker) == walker && figure.skeletonBattleChar) continue;  // walks on
        figure.Setup_btChar_skeleton(look);
        isWalking_ = {};
    }
}

void IdleGame::walk(bool isWalking) {
    // An empty isWalking_ equals neither true nor false, so after a rebuild the animations are set
    // again even if the state is the same.
    if (isWalking_ == isWalking) return;
    isWalking_ = isWalking;
    for (const auto& tween : exploring) tween->enabled(isWalking);
    for (const auto& figure : teammates) isWalking ? figure->WalkAnimation() : figure->IdleAnimation();
}

void IdleGame::GoNextStage() {
    if (!stage_ || cannotExploreNext) return;
    if (TutorialSystem::InTutorial()) TutorialSystem::SendEvent(TutorialButtonEvent::GO_BATTLE);
    // The stage is captured now, because a Setup in between could move stage_ on, and the player
    // should enter the one that was prepared.
    QuestSelector::ForceIntoQuest(stage_->areaID, stage_->questID,
                                  {.prepareDone = On(this, [this, stage = stage_] { enterBattle(stage); })});
}

void IdleGame::enterBattle(const Quest& stage) {
    const Text team = stage->teamType().empty() ? kTeam : stage->teamType();
    LobbyMode::EnterBattleInit(stage->areaID, stage->questID, team, On(this, [this] { AutoCheckProgress(); }), nullptr);
}
