/*
 * Fills the result page from a finished game: score, new bests, kills by enemy kind and rewards.
 * The controller calls Setup while the page is still hidden and shows it afterwards.
 */
#include "minigames/combo/mini_game_combo_combat_settlement_controller.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_texture.h"
#include "minigames/combo/mini_game_combo_combat_controller.h"
#include "net/stuff.h"
#include "ui/counters/num_animation.h"
#include "ui/lists/base_ui_table.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(MiniGameComboCombatSettlementController)

void MiniGameComboCombatSettlementController::Setup(const ComboCombatScore& score, const ComboCombatScore& highest,
                                                    const CampaignInfo& campaignInfo, const Text& difficulty,
                                                    bool holds, List<Shared<Stuff>> rewards) {
    bgTexture->mainTexture(FileManager::LoadBG(MiniGameComboCombatController::background(difficulty) + "_blur"));
    // Run by the hub and not by this component, whose object is still switched off at this point.
    CoRoutineHub::GetInstance()->startTask(card->Setup_big(campaignInfo.displayID));
    for (const auto& part : whenHeld) part->active(holds);
    lost->active(!holds);
    point->current = 0, point->Setup(score.point);
    highestCombo->text(score.combo), kill->text(score.kill);
    // Only a higher value is a new best: 12 against an earlier 12 shows nothing.
    newScoreCombo->active(score.combo > highest.combo), newScoreKill->active(score.kill > highest.kill);

    const CampaignInfo::ComboCombat& game = *campaignInfo.comboCombat;
    // In the order of EnemyLevel, Blue, Green, Red, so that each picture matches its count in
    // killed.
    const int foes[] = {game.BLUID, game.GREID, game.REDID};
    for (int i = 0; i < killed.count(); i++) killed[size_t(i)]->text(score.killed[size_t(i)]);
    for (int i = 0; i < skeleton.count(); i++) skeleton[size_t(i)]->Setup_small(foes[i]);

    if (rewards == nullptr) rewards = kEmpty;
    // The row callback captures the rewards by value, since the task may fill rows after Setup has
    // returned.
    CoRoutineHub::GetInstance()->startTask(itemGrid->ShowList(rewards, [rewards](int i, BaseUITableObject& row, bool&) {
        componentOf<UITemplateCard>(row.object()).Setup(i, rewards[size_t(i)], nullptr, "");
    }));
}
