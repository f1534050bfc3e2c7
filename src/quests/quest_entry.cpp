// From a chosen quest into its battle.
#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "engine/base/log.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/ui_recover_point.h"
#include "masterdata/def_point_data.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_api.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector.h"
#include "ui/dialogs/ui_pop_up.h"

Ref<QuestPrepareUIForNormal> QuestSelector::prepareQuestPage;

// Checks what can end the way early before it opens the page: an unknown quest closes, a used-up
// one asks for recovery, and a pure story goes on without preparation. The limit is asked before
// the story, so a story that cannot be used does not slip past it.
void QuestSelector::ForceIntoQuest(int areaID, int questID, const Entry& entry) {
    const Quest quest = BattleMapData::GetInstance()->GetDataInfo(areaID, questID);
    if (!quest) {
        logWarning(format("Cannot find map data at {0}:{1}", areaID, questID));
        return entry.close();
    }
    if (!quest->CanUse()) return AskRecoverQuestLimitTimes(quest, entry.recoverDone);
    if (quest->isPureStory) return entry.prepareDone();

    const auto page = LobbyMode::OpenUIByConfig<QuestPrepareUIForNormal>("2_lobby_questPrepare", false, false);
    if (!page) return entry.close();
    // Static, so it names the page opened last, whichever selector did it.
    prepareQuestPage = page;
    page->closeCB = entry.close;
    page->teamOfType = "";  // festivals have the same page
    page->mopUpCB = [end = entry.endMopUp](Quest swept, int times, Callback<> done) {
        // Appended to the page's own callback, so that the end of a sweep reaches both the page
        // and whoever called ForceIntoQuest.
        done += end;
        const auto sweep = New<ServerAPI::MopupInfomation>();
        sweep->questInfo = swept, sweep->counter = times;
        MopUpCB({sweep}, swept->teamType(), done);
    };
    page->autoContinuousCB = [go = entry.prepareDone](int times) {
        // Stored before go, so that what prepareDone starts finds the number already there.
        BattleDataCache::autoContinuousCounter = times;
        go();
    };
    page->Setup(quest, entry.prepareDone);
}

void QuestSelector::AskRecoverQuestLimitTimes(const Quest& info, Callback<> recoverCB) {
    const auto point = DefPointData::GetInstance()->GetDataInfo(DefPointData::Type::sp_battletimes);
    // Uses point unchecked, so it may only be called after the test of point in the condition
    // below.
    const auto recoveries = [&] { return usedToday(point->GetPlayLogKey({info->areaID, info->questID})); };
    // A consume_limit of -1 sets no bound. With 3, a third recovery is still offered after two
    // today, but after three the message appears instead; recoverCB is handed on either way.
    if (point && info->canRecoverPlayLogLimit && (point->consume_limit == -1 || recoveries() < point->consume_limit))
        return UIRecoverPoint::Open(DefPointData::Type::sp_battletimes, recoverCB, info->areaID, info->questID);
    UIPopUp_::Open(Caption::Get("2_lobby_quest_cantPlay_reachLimit_title"),
                   Caption::Get("2_lobby_quest_cantPlay_reachLimit_msg"), recoverCB);
}

void QuestSelector::PrepareAskOk() {
    // Copied, because the callbacks below run later, when another quest may have been chosen.
    const int area = specifyArea, quest = specifyQuest;
    const auto info = BattleMapData::GetInstance()->GetDataInfo(area, quest);
    if (!info) return;
    // A story has been told without leaving the lobby: what it opens is shown like after a battle.
    const auto ended = On(this, [this, area, quest] {
        PresetSelect(area, quest);
        FetchProgress();
    });
    LobbyMode::instance->EnterBattleInit(area, quest, info->teamType(), ended,
                                         On(this, [this, area, quest] { SelectQuest(area, quest); }));
}
