// From a campaign's quest into its battle.
#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/battle_replies.h"
#include "net/campaign_info.h"
#include "net/ranking.h"
#include "net/server_request.h"
#include "quests/campaigns/ui_campaign_info.h"
#include "quests/campaigns/ui_campaign_quest.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"
#include "ui/dialogs/ui_pop_up.h"

// The campaign's own key counts as a battle kind only when the config holds a valid "team_" +
// displayType + "_max_size"; otherwise the result is BATTLE_TYPE::NORMAL. That one answer picks
// the prepare page's bundle and asset, the team, the mop-up caption and the battle entered, so a
// new kind needs config for each of these.
Text UICampaignInfo::kind() const {
    const int teams = ConfigIntData::GetInstance()->GetConfig("team_" + displayType + "_max_size");
    return ConfigIntData::IsValidConfig(teams) ? displayType : Text(BATTLE_TYPE::NORMAL);
}

// Also from the map, before the page itself was ever shown.
void UICampaignInfo::EnterPVE(int questID) {
    // Read afresh because show() may not have run yet; SetupRankInfo() dereferences campaignInfo
    // and fills myRanking, which the prepare page and the mop-up message use later.
    campaignInfo = campaign();
    if (!campaignInfo) return;
    SetupRankInfo();
    ServerRequest::run(
        this, {.failedCaption = "2a_pve_EnterPVE_failed", .fetchesNothing = true},
        [&](const auto& reply) { ServerAPI::EnterPVE(displayType, campaignInfo->id, questID, false, reply); },
        [this](const ServerReply& reply) { prepareBattle(reply.read<APIData::OverwriteMapResult>()); });
}

// Installs the server's map in the shared BattleDataCache before the area is looked up. On success
// the override stays in place for what follows; only a failed search clears it.
UICampaignInfo::Quest UICampaignInfo::questOf(const Shared<APIData::OverwriteMapResult>& map, int questID) {
    BattleDataCache::isOverwriteRes = true;
    BattleDataCache::overwriteRes = map;
    const auto quests = BattleMapData::GetInstance()->GetDataInfos(map->areaID);
    // An absent list and an empty one are told apart: the empty one gives the "Overwrite" message,
    // while no list or no matching row gives the "Invalid" one.
    const bool isEmpty = quests != nullptr && quests.empty();
    const Quest quest = quests == nullptr
                            ? nullptr
                            : quests.find([=](const Quest& row) { return questID == -1 || row->questID == questID; });
    if (!quest) {
        BattleDataCache::ClearSetting();  // or the area would stay without quests
        UIPopUp_::Open(Caption::Get("uipop_system"),
                       isEmpty ? "Overwrite mapData failed." : "Invalid server quest data.");
    }
    return quest;
}

void UICampaignInfo::prepareBattle(const Shared<APIData::OverwriteMapResult>& map) {
    const Quest quest = questOf(map, map->questID);
    if (!quest) return;
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    const Ref<Object> opened =
        LobbyMode::OpenUI(config.GetConfig("2a_pve_questPrepare_uiBundle_" + kind()),
                          config.GetConfig("2a_pve_questPrepare_uiAsset_" + kind()), false, false);
    QuestPrepareUI* const page = opened ? opened->get<QuestPrepareUI>() : nullptr;
    // Covers both a page that did not open and one without a QuestPrepareUI; either way the entry
    // ends here without a message.
    if (!page) return;
    page->closeCB = nullptr;
    page->teamOfType = kind();
    // Holds on to the server's reply, so that confirming installs the same map again through
    // questOf(), whatever the cache has held while the page was open.
    const auto go = On(this, [this, map] { PrepareBattleOkCB(map, map->questID); });
    if (auto* const normal = dynamic_cast<QuestPrepareUIForNormal*>(page)) {
        normal->autoContinuousCB = [go](int times) {
            // The counter has to be set before go(), which starts the battle at once.
            BattleDataCache::autoContinuousCounter = times;
            go();
        };
        normal->mopUpCB = On(this, [this](Quest swept, int times, Callback<> done) { sweep(swept, times, done); });
    }
    page->Setup(quest, go, nullptr, myRanking);
}

// The page stays when the server refuses; what it stands for is then told anew.
void UICampaignInfo::PrepareBattleOkCB(const Shared<APIData::OverwriteMapResult>& map, int questID) {
    const Quest quest = questOf(map, questID);
    if (quest) LobbyMode::EnterBattleInit(quest->areaID, quest->questID, kind(), nullptr, nullptr);
}

void UICampaignInfo::sweep(const Quest& quest, int times, const Callback<>& done) {
    // Runs after the mop-up: the caller is told first, then the campaign is asked for anew, and a
    // quest that can still be used goes through EnterPVE() again for a new map and prepare page.
    // The layer is there only when this page lies inside a UICampaignQuest.
    const auto ended = On(this, [this, quest, done] {
        done();
        UpdateCampaign();
        if (quest->CanUse()) EnterPVE(quest->questID);
        if (UICampaignQuest* const layer = object().getInParents<UICampaignQuest>()) layer->RefreshMap();
    });
    const auto go = [=] {
        const auto sweep = New<ServerAPI::MopupInfomation>();
        sweep->questInfo = quest, sweep->counter = times;
        QuestSelector::MopUpCB({sweep}, quest->teamType(), ended);
    };
    UIPopUp_::Open(Caption::Get("uipop_system"),
                   Caption::Get("2a_campaign_mopup_message_" + kind(), myRanking ? myRanking->highestPoint : 0), go,
                   nullptr);
}
