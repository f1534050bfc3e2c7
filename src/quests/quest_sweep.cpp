// Quests that are finished at once.
#include "battle/battle_data_cache.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/team.h"
#include "quests/finds_page.h"
#include "quests/quest_prepare_ui_for_mopup.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"

void QuestSelector::MopUpCB(const Sweeps& infoList, const Text& teamType, Callback<> endAPICB) {
    // The cache is filled before the request is sent. Each of the three handlers below that can
    // end the sweep clears it again, so a new way out has to do the same.
    BattleDataCache::mopupInfoList = infoList;
    BattleDataCache::type(teamType);
    BattleDataCache::teamID = ClientData::instance->GetTeamStatus(teamType);
    const auto team = ClientData::instance->GetTeam(teamType, BattleDataCache::teamID);
    const auto forget = [] { BattleDataCache::ClearSetting(); };
    // No finds are shown on this path, so endAPICB is called directly. The other paths hand it to
    // showFinds instead.
    const auto lost = [endAPICB] {
        BattleDataCache::ClearSetting();
        endAPICB();
    };
    const auto wasDone = [endAPICB] {
        const auto& finds = ClientData::instance->rewardList;
        // Without rewards the answer is false and the cache stays filled. Otherwise the rewards
        // are wrapped in a BattleResult, the form showFinds takes.
        if (finds.empty()) return false;
        BattleDataCache::ClearSetting();
        const auto found = New<BattleResult>();
        found->loots = finds;
        showFinds("2_lobby_questInfo_MopUpFinish", found, kEmpty, endAPICB);
        return true;
    };
    ServerRequest::run(
        LobbyMode::instance.get(),
        {.failedCaption = "2_lobby_questInfo_MopUpBattle",
         .action = "2_lobby_questInfo_MopUpBattle",
         .close = lost,
         .wasDone = wasDone},
        ServerAPI::MopUpBattle,
        [infoList, endAPICB, team](const ServerReply& reply) {
            showFinds("2_lobby_questInfo_MopUpFinish", reply.read<APIData::ExitBattleResult>()->finalRewards,
                      team ? team->member : kEmpty, endAPICB);
            // The prepare page closes only when none of the swept quests can be used again. With
            // three swept and one still usable it stays open.
            const bool isMoreLeft = infoList.any([](const auto& sweep) { return sweep->questInfo->CanUse(); });
            if (!isMoreLeft && prepareQuestPage && prepareQuestPage->object().active()) prepareQuestPage->Close();
        },
        forget);
}

void QuestSelector::ForceIntoMopUp(bool isCard, int targetItemID) {
    const auto page = LobbyMode::OpenUIByConfig<QuestPrepareUIForMopup>("2_lobby_mopupPrepare", false, false);
    if (!page) return;
    // The callback is in place before the page is given its quests. Sweeps started this way use
    // the NORMAL team.
    page->mopUpCB = [](Sweeps sweeps, Callback<> done) { MopUpCB(sweeps, Text(BATTLE_TYPE::NORMAL), done); };
    page->SetupMopUpQuest(targetItemID,
                          isCard ? QuestPrepareUIForMopup::Kind::Card : QuestPrepareUIForMopup::Kind::Normal);
}

static const CommandManager::Direct sweep(CommandType::MOBUP, [](const CommandData& command) {
    // This route is fixed to the card kind, so param1 is taken as the target of a card sweep.
    QuestSelector::ForceIntoMopUp(true, command.param1);
});
