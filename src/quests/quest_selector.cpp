/*
 * Leads the player from the opening of the page to the list of areas or of quests. onEnabled draws
 * what is known and asks the server for progress; the answer, or its failure, leads to
 * ProcessSelectorUI, which checks the wished area and quest, weighs the battle just fought and
 * picks the list. specifyArea and specifyQuest carry the wish in and hold the player's place
 * afterwards. Drawing runs as one routine in process, and start stops the old one before a new one
 * begins.
 */
#include "quests/quest_selector.h"

#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/ui_time_period.h"
#include "core/video_controller.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/user_data_merge.h"
#include "quests/quest_facts.h"
#include "quests/quest_map.h"
#include "shop/cashier/cashier_button.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(QuestSelector)

using Category = BattleAreaData::Information::Category;

void QuestSelector::onCreated() {
    displayType = "BattleArea";
    keepFresh(*this, [this] { showNews(); });
}

void QuestSelector::onEnabled() {
    // Coming back this way uses up the flag and merely redraws: no music, no change of the lobby
    // and no new request.
    if (std::exchange(isReOpen, false)) return showNews();
    if (!areaScrollView) return Close();
    MusicManager::play(ProjectConfig::MUSIC_QUEST_SELECT, 1, 1);
    LobbyMode::instance->SwitchLobbyUI(false);
    CharacterCardCG::CloseActive();
    switchTab(specifyQuest != -1);
    // With a quest wished for, nothing is drawn until the server has answered, since its progress
    // may decide where the player ends up.
    if (specifyQuest == -1) start(Redraw());
    FetchProgress();
}

// A film of the area ends with the page, but not when it only makes room for a battle.
void QuestSelector::onDisabled() {
    // The name is cleared along with the film, or showPicture would take the film for one still
    // running.
    if (!BattleDataCache::isEnteringBattle) VideoController::Close(), shownPicture = "";
}

void QuestSelector::Close() {
    forgetWish();
    LobbyMode::ReplayBGM();
    object().active(false);
}

// Unlike Close, this brings the lobby and its character back, so it is for leaving and not for
// making room for another page.
void QuestSelector::Close_ForUI() {
    forgetWish();
    CharacterCardCG::OpenActive();
    LobbyMode::instance->SwitchLobbyUI(true);
    object().active(false);
    LobbyMode::BackToLobby();
}

// --- Wishes

void QuestSelector::PresetSelect(int area, int quest) {
    specifyArea = area, specifyQuest = quest;
    specifyCategory = Category::NONE;
    isPreSelect = true;
}

void QuestSelector::PresetSelect(Category category) {
    // Comes first, because it resets the category.
    PresetSelect(-1, -1);
    specifyCategory = category;
}

// One that did not come true, since the server has not answered, is not the next visit's.
void QuestSelector::forgetWish() {
    // Once ProcessSelectorUI has used the wish up, both numbers are the player's own place and are
    // kept.
    if (isPreSelect) PresetSelect(-1, -1);
}

void QuestSelector::Preset(const CommandData& command) {
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(command.param1);
    if (!area) return PresetSelect(-1, command.param2);
    Text reason;
    bool isLock = false;
    area->GetLockStatus(reason, isLock);
    // An empty reason stands for unlocked. The quest is looked up only in an open area, so the
    // pop-up tells of the area's lock first and of the quest's otherwise.
    const Quest quest = reason.empty() && command.param2 != -1
                            ? BattleMapData::GetInstance()->GetDataInfo(command.param1, command.param2)
                            : nullptr;
    if (quest) quest->GetLockStatus(reason, isLock);
    if (!reason.empty()) UIPopUp_::Open(Caption::Get("uipop_system"), reason);
    // Whatever bars the quest, the player still lands among the areas of the same category.
    if (quest && reason.empty())
        PresetSelect(command.param1, command.param2);
    else
        PresetSelect(area->category);
}

// --- The way through the page

void QuestSelector::FetchProgress() {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_quest_getProgress",
         .action = "2_lobby_quest_getProgress",
         .close = [this] { Close_ForUI(); },
         .fetchesNothing = true,
         .tellsLobby = false},
        ServerAPI::GetAreaListAndProgress,
        [this](const ServerReply& reply) {
            const auto result = reply.readUnlessRefused<APIData::AreaListAndProgress>();
            // Merged before the page is processed, as the checks for open areas and passed quests
            // rely on it. The data is kept even if the page was closed meanwhile; only the drawing
            // is left out.
            mergeProgress(*reply.userData, result->progress);
            ClientData::instance->myOpenArea = result->openArea;
            if (object().active()) start(ProcessSelectorUI());
        },
        [this] {  // the page stays, with the areas that are known
            forgetWish();
            start(ProcessSelectorUI());
        });
}

void QuestSelector::showNews() {
    // start would stop the running routine, and with it perhaps the handling of a wish or of the
    // last battle.
    if (!process.isRunning()) start(Redraw());
}

Routine QuestSelector::Redraw() {
    // Tells showPicture to leave a film or page of the same name as it is.
    isRedrawing = true;
    if (areaSide && areaSide->active())
        co_await SetupAreaList();
    else
        co_await SetupQuestList();
    isRedrawing = false;
}

void QuestSelector::start(Routine routine) {
    drawnFresh(*this);
    process.stop();
    // A Redraw that was stopped halfway never reaches its own reset. This has to happen before the
    // new routine starts, which may set the flag again.
    isRedrawing = false;
    process = CoRoutineHub::GetInstance()->startTask(std::move(routine));
}

Routine QuestSelector::ProcessSelectorUI() {
    const UILoading::Scope loading;
    checkPreselection();
    // Evaluated after checkPreselection, which may have dropped the area or the quest. The wish is
    // used up here, so a later pass such as BackArea shows the areas.
    bool goQuest = std::exchange(isPreSelect, false) && specifyArea != -1 && specifyQuest != -1;
    const After after = goQuest ? settleLastBattle() : After::Nothing;
    // Cleared after settleLastBattle has read it, so that the same battle is not settled twice.
    BattleDataCache::ClearLastCache();
    if (after == After::Gone) co_return;
    if (after == After::Areas) specifyQuest = -1, goQuest = false;

    switchTab(goQuest);
    if (!goQuest) {
        co_await SetupAreaList();
        co_return;
    }
    RefreshAreaUI(BattleAreaData::GetInstance()->GetDataInfo(specifyArea));
    co_await SetupQuestList();
    // Needs the finished list, so it waits until SetupQuestList is through.
    if (after == After::SameQuest) SelectQuest(specifyArea, specifyQuest);
}

bool QuestSelector::isOpen(int areaID) {
    return BattleAreaData::GetInstance()->IsAvailableArea(areaID) && questFacts::isAreaOpen(areaID);
}

void QuestSelector::checkPreselection() {
    if (!isOpen(specifyArea)) specifyArea = -1;
    if (specifyArea == -1 || specifyQuest == -1) return;
    BattleMapData& quests = *BattleMapData::GetInstance();
    if (quests.GetDataInfo(specifyArea, specifyQuest) && quests.IsAvailableQuest(specifyArea, specifyQuest)) return;
    // A wish for quest 0 is refused with a message, any other number silently; either way the area
    // stays chosen.
    if (specifyQuest == 0)
        UIPopUp_::Open(Caption::Get("2_lobby_quest_noQuestData_title"), Caption::Get("2_lobby_quest_noQuestData_msg"));
    specifyQuest = -1;
}

// A lost battle leads back to the same quest, unless it is pure story. A quest passed before does
// so only if canRecover is set. A first win without a next area moves on to the furthest playable
// quest with the same filter, and one with a next area returns to the areas.
QuestSelector::After QuestSelector::settleLastBattle() {
    if (!BattleDataCache::IsLastBattle(specifyArea, specifyQuest)) return After::Nothing;
    const Quest quest = BattleMapData::GetInstance()->GetDataInfo(specifyArea, specifyQuest);
    if (!quest) {
        logWarning(format("原關卡資料已消失!? 區域/關卡：{0}/{1}", specifyArea, specifyQuest));
        return Close_ForUI(), After::Gone;
    }
    const After again = quest->isPureStory ? After::Nothing : After::SameQuest;
    if (!quest->IsPassedThisQuest()) return tellOfLoss(*quest), again;
    if (BattleDataCache::alreadyPassedBattleBeforEnter) return quest->canRecover ? again : After::Nothing;
    if (quest->nextArea == -1) {
        const Quest next = latest(BattleMapData::GetInstance()->GetDataInfos(specifyArea), quest->filter);
        specifyQuest = next ? next->questID : -1;
        return After::Nothing;
    }

    const Area area = BattleAreaData::GetInstance()->GetDataInfo(specifyArea);
    const Area next = BattleAreaData::GetInstance()->GetDataInfo(quest->nextArea);
    // If the next area is unknown or of another category, the story ends here and specifyArea
    // stays. Otherwise the choice moves on, provided that area is open.
    if (!next || next->category != area->category)
        UIPopUp_::Open(Caption::Get("uipop_Story"), Caption::Get("storyEnd_" + toText(quest->nextArea)));
    else if (isOpen(next->id))
        specifyArea = next->id;
    return After::Areas;
}

void QuestSelector::tellOfLoss(const BattleMapData::Information& quest) {
    std::string hint = quest.GetStrategyHint();
    // The quest's own hint goes before the general one; if both are empty, a page of its own opens
    // instead of the pop-up.
    if (hint.empty()) hint = Caption::Get("2_lobby_quest_recover_hintLoseMsg");
    if (hint.empty())
        LobbyMode::OpenUIByConfig("2_lobby_questLoseHint", true, false);
    else
        UIPopUp_::Open(Caption::Get("2_lobby_quest_recover_hintLose"), hint);
}

void QuestSelector::BackArea() {
    // specifyArea is kept, so the player returns to the area he came from.
    specifyQuest = -1;
    start(ProcessSelectorUI());
}

void QuestSelector::switchTab(bool goQuest) {
    areaSide->active(!goQuest);
    questSide->active(goQuest);
}

// --- Pictures of areas, and maps

Ref<Object> QuestSelector::showPicture(const Text& bundle, const Text& asset, bool isVideo) {
    const Text key = bundle + "_" + asset;
    // The new name is stored even when nothing is opened afterwards. For the same name, a redraw
    // returns at once, with null for a film, so the film doesn't start over; outside a redraw it
    // returns early only if the page is still active.
    if (const Ref<Object> now = templateList.get(key); std::exchange(shownPicture, key) == key)
        if (isRedrawing || (now && now->active())) return now;
    for (const auto& [key, shown] : templateList)
        if (shown) shown->active(false);
    VideoController::Close();
    if (isVideo) VideoController::Open(bundle, asset);
    // By now the former picture is hidden and the former film closed, so an empty name leaves the
    // place blank.
    if (isVideo || bundle.empty() || asset.empty()) return nullptr;
    Ref<Object> picture = templateList.get(key);
    // Opened on first use and kept in templateList; later visits just activate it again.
    if (!picture) picture = FileManager::OpenUI(bundle, asset, templateRoot, true);
    if (!picture) return nullptr;
    picture->active(true);
    templateList.set(key, picture);
    return picture;
}

void QuestSelector::showEmptyPicture() {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    showPicture(config.GetConfig("2_lobby_questEmpty_uiBundle"), config.GetConfig("2_lobby_questEmpty_uiAsset"));
}
