/*
 * Fills one stage entry from the campaign's rules for its difficulty, hides the entry if there are
 * none, and passes a tap up to the campaign page that contains it, which opens the game; without
 * such a page above it, the tap does nothing.
 */
#include "minigames/combo/mini_game_combo_combat_enter.h"

#include "core/caption.h"
#include "engine/toolkit/ui_tally.h"
#include "minigames/combo/mini_game_combo_combat_manager.h"

DEFINE_COMPONENT(MiniGameComboCombatEnter)

void MiniGameComboCombatEnter::Setup(const CampaignInfo::ComboCombat& game) {
    const auto rules = game.diffcultyList.get(difficulty);
    object().active(rules != nullptr);
    if (!rules) return;
    const std::string key = "2_lobby_minigame_combocombat_" + difficulty;
    placeName->text(Caption::Get(key));
    note->text(Caption::Get(key + "_note"));
    lives->count(rules->HP);
    seconds->text(Caption::Get("2_lobby_minigame_combocombat_seconds", rules->TIME));
}

void MiniGameComboCombatEnter::Enter() {
    if (auto* const page = object().getInParents<MiniGameComboCombatManager>()) page->EnterStage(difficulty);
}
