/*
 * Shows what the player has received: lists of rewards, the settlement after a battle, card
 * animations, and pages that a server reply names. The pages are opened through OpenUI and get the
 * caller's callbacks. Where a function returns bool, false means that no page took over and
 * closeCB will not be called, so the caller has to go on by itself.
 */
#include "battle/result/ui_battle_res.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "gacha/gacha.h"
#include "gacha/gacha_mode.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "net/user_data_response.h"
#include "ui/tiles/character_card_cg.h"
#include "ui/tiles/ui_reward_res.h"

bool LobbyMode::ShowRewardResult(const Text& titleKey, int uiType, Callback<> closeCB, Callback<> okCB,
                                 bool isRewardList) {
    // Any other uiType gets the plain reward page. The settlement has no use for okCB.
    constexpr int kSettlement = 1, kRetry = 2;
    const ClientData& data = *ClientData::instance;
    const auto& list = isRewardList ? data.rewardList : data.bonusList;
    if (list == nullptr || list.empty()) return false;
    if (uiType == kSettlement) {
        // The settlement page takes a battle's result, so the list is wrapped in one that has
        // nothing but loot set.
        const auto rewards = New<BattleResult>();
        rewards->loots = list;
        return OpenRewardSettleUI(titleKey, rewards, "", std::move(closeCB));
    }
    const Text page = uiType == kRetry ? "ui_rewardRes_retry" : "ui_rewardRes";
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> opened =
        OpenUI(config.GetConfig(page + "_bundle"), config.GetConfig(page + "_asset"), true, false);
    UIRewardRes* const result = opened ? opened->getInChildren<UIRewardRes>() : nullptr;
    if (result) result->Setup(titleKey, list, std::move(closeCB), std::move(okCB));
    return result;
}

void LobbyMode::TriggerCardAnimate(Callback<> endCallback) {
    List<Gacha::Reward> cards = kEmpty;
    for (const auto& stuff : ClientData::instance->rewardList) {
        // A positive originID goes before the id, both for finding out whether it is a card and
        // for what is played.
        const int id = stuff->originID > 0 ? stuff->originID : stuff->id;
        if (SerialDataInfo::GetDataTypeByID(id) == SerialDataInfo::Type::CARD) cards.add({id, stuff});
    }
    // Without cards the caller goes on at once, so endCallback runs either way.
    if (cards.empty()) return endCallback();
    Gacha::Play(cards, ProjectConfig::CARD_ANIMATE_BUNDLE, ProjectConfig::CARD_ANIMATE_ASSET, [endCallback] {
        // Runs first, so the music is chosen by what is open after it.
        endCallback();
        if (GachaMode::IsOpen()) return MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);
        CharacterCardCG::OpenActive();
        ReplayBGM();
    });
}

bool LobbyMode::OpenRewardSettleUI(const Text& titleKey, const Shared<BattleResult>& rewards, const Text& overwriteUI,
                                   Callback<> closeCB, const List<Text>& members) {
    if (!rewards || (!rewards->HasReward() && !rewards->HasAnyExp())) return false;
    // Without experience the key is "x_btSettle_onlyReward_uiBundle", whatever overwriteUI says.
    // With experience and an empty overwriteUI it is "x_btSettle_uiBundle".
    const std::string key = "x_btSettle_" + (rewards->HasAnyExp() ? overwriteUI : Text("onlyReward_"));
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    // Opened inactive and shown after Initialize, so nobody sees it unfilled.
    const Ref<Object> page =
        OpenUI(config.GetConfig(key + "uiBundle"), config.GetConfig(key + "uiAsset"), false, false);
    UIBattleRes* const result = page ? page->get<UIBattleRes>() : nullptr;
    if (!result) return logWarning(page ? "Din't attach UIBattleRes." : "Cannot open UI."), false;
    result->Initialize(titleKey, rewards, members, [page, closeCB] {
        // Destroyed instead of kept, so the next settlement starts with a fresh page.
        if (page) page->destroy();
        closeCB();
    });
    page->active(true);
    return true;
}

void LobbyMode::WhenClosed(const Ref<Object>& page, Callback<> closeCB) {
    // Page and callback are passed as parameters and not captured: a coroutine keeps its
    // parameters, but captures would be gone with the temporary lambda at the first wait.
    instance->startTask([](Ref<Object> page, Callback<> closeCB) -> Routine {
        // A destroyed page counts as closed. The page must be active already, or closeCB comes at
        // the first look.
        co_await Wait::until([page] { return !page || !page->active(); });
        closeCB();
    }(page, std::move(closeCB)));
}

bool LobbyMode::ShowReplyPage(const ServerReply& reply, Callback<> closeCB) {
    const Text &bundle = reply.userData->responsePrefab_uiBundle, &asset = reply.userData->responsePrefab_uiAsset;
    const Ref<Object> page = bundle.empty() || asset.empty() ? nullptr : OpenUI(bundle, asset, true, false);
    if (!page) return false;
    WhenClosed(page, std::move(closeCB));
    return true;
}
