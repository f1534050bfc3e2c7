/*
 * Connects the combo campaign's page with the game itself. The page fetches its data under the
 * game's key, hands the rules to the stage entries and keeps the player's ranking. An entry calls
 * EnterStage, which opens the game page, gives it the ranking's best values and refreshes the
 * campaign when that page closes.
 */
#include "minigames/combo/mini_game_combo_combat_manager.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "masterdata/task_data.h"
#include "minigames/combo/mini_game_combo_combat_controller.h"
#include "minigames/combo/mini_game_combo_combat_enter.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "net/server_api.h"
#include "quests/ranking/ui_rank_info.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(MiniGameComboCombatManager)

static constexpr const char* kGame = "combocombat";

void MiniGameComboCombatManager::query(const ServerAPI::callback_sro& reply) {
    ServerAPI::GetMiniGameData(kGame, reply);
}

void MiniGameComboCombatManager::RefreshUI() {
    UICampaignInfo::RefreshUI();
    // A campaign without a combo game gets an empty one, so that the stages find no rules and hide
    // themselves.
    const auto game = campaignInfo->comboCombat ? campaignInfo->comboCombat : New<CampaignInfo::ComboCombat>();
    for (const auto& stage : stages) stage->Setup(*game);
}

void MiniGameComboCombatManager::SetupRankInfo() {
    myRanking = ClientData::GetRanking(kGame, campaignInfo->id);
    rankInfo->Setup(myRanking, campaignInfo->rewardPointType);
    btn_activityRankReward->object().active(myRanking != nullptr);
    btn_campaignRankReward_knight->object().active(false);
}

// All that end, not only its own.
void MiniGameComboCombatManager::ClickBtnTask() {
    CommandManager::ExecuteAbove({CommandType::TASK, int(TaskType::Limit), -1});
}

void MiniGameComboCombatManager::EnterStage(const Text& difficulty) {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const auto page = LobbyMode::OpenUI(config.GetConfig("2_lobby_uiBundle_MiniGameComboCombat"),
                                        config.GetConfig("2_lobby_uiAsset_MiniGameComboCombat"), true, false);
    auto* const game = page ? page->get<MiniGameComboCombatController>() : nullptr;
    if (!game) return;
    ComboCombatScore best;
    // Without a ranking both stay 0, so a first combo or kill already counts as a new best.
    if (myRanking) best.combo = myRanking->highestCombo, best.kill = myRanking->highestKill;
    game->closeCB = On(this, [this] { UpdateCampaign(); });
    if (game->Setup(difficulty, best, campaignInfo)) return;
    // The page had to be open before Setup could be asked, so a refusal closes it again before the
    // message appears.
    game->Close();
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_minigame_combocombat_unknown"));
}
