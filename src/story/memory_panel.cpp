/*
 * Lists areas with their quests and plays their stories again or leads to their battles. onCreated
 * gathers the areas, onEnabled fills their list and selects one, and a selection goes through
 * `specifyArea` to SetupQuestList, whose `quest_list` is then what SelectQuest and nextStory
 * search. With automatic play on, a chosen story runs on into the following ones until one is
 * skipped, a quest with a battle has been told, or the list ends.
 */
#include "story/memory_panel.h"

#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "quests/quest_prepare_ui_for_normal.h"
#include "quests/quest_selector_area.h"
#include "story/event_mode.h"
#include "story/memory_panel_quest.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(MemoryPanel)

using Category = BattleAreaData::Information::Category;
using Setting = ClientConfigKey::ForBool;

void MemoryPanel::onCreated() {
    QuestSelector::onCreated();
    for (const Area& area : BattleAreaData::GetInstance()->GetTable()) {
        if (area->memoryCategory == 0 || BattleMapData::GetInstance()->GetDataInfos(area->id, area).empty()) continue;
        memory_list.add(area);
    }
    std::ranges::stable_sort(memory_list.items(), {}, [](const Area& area) { return area->id; });
    autoPlayStoryMode->value(ClientConfig::Get<bool>(Setting::eventmode_auto_memory));
}

void MemoryPanel::onEnabled() {
    MusicManager::play(ProjectConfig::MUSIC_MEMORY, 1, 1);
    LobbyMode::instance->SwitchLobbyUI(false);
    CharacterCardCG::CloseActive();
    start(ProcessSelectorUI());
}

// Also runs when the page appears, where nobody has switched anything.
void MemoryPanel::SwitchSutoPlayStoryMode() {
    if (autoPlayStoryMode->value() == ClientConfig::Get<bool>(Setting::eventmode_auto_memory)) return;
    // EventMode reads the second key when its page is created, so stories started from here
    // advance by themselves too.
    for (const auto& key : {Setting::eventmode_auto_memory, Setting::eventmode_auto})
        ClientConfig::Set(key, autoPlayStoryMode->value());
}

// --- Areas, and what the player has been through there

static bool isWorthAMemory(const QuestSelector::Quest& quest) {
    return !quest->story.empty() || quest->canBattleInMemory;
}

// Of the main story, that is all up to the first quest that is not passed yet.
List<QuestSelector::Quest> MemoryPanel::seenQuests(const BattleAreaData::Information& area) {
    List<Quest> seen = kEmpty;
    for (const Quest& quest : BattleMapData::GetInstance()->GetDataInfos(area.id)) {
        // Stops at the gap even if later quests are passed: with 1, 2 and 4 passed, only 1 and 2
        // can be listed. Other categories list theirs passed or not.
        if (area.category == Category::MAIN && !ClientData::instance->IsPassedBattle(area.id, quest->questID)) break;
        if (isWorthAMemory(quest)) seen.add(quest);
    }
    return seen;
}

static std::string countText(const QuestSelector::Area& area, int seen) {
    // The total includes quests not passed yet, by the same measure as those seen.
    const auto all = BattleMapData::GetInstance()->GetDataInfos(area->id, area);
    return Caption::Get("2_lobby_memory_seen", seen, int(std::ranges::count_if(all.items(), isWorthAMemory)));
}

Routine MemoryPanel::ProcessSelectorUI() {
    // Keeps the area chosen before if it is listed; with neither it nor a main area,
    // SetupQuestList finds none and shows an empty list.
    if (!memory_list.any([this](const Area& area) { return area->id == specifyArea; }))
        if (const Area first = memory_list.find([](const Area& area) { return area->category == Category::MAIN; }))
            specifyArea = first->id;
    const auto touched = On(this, [this](int areaID) { SelectArea(areaID); });
    areaScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await areaScrollView->ShowList<QuestSelectorArea>(
        memory_list, [touched](int, Area area, QuestSelectorArea& row, bool& isShown) {
            isShown = row.Initialize(area->id, touched);
            row.areaInfoLabel->text(countText(area, seenQuests(*area).count()));
        });
    // Only after the rows are there, since the selection also chooses the area's row.
    SelectArea(specifyArea);
}

void MemoryPanel::SelectArea(int areaID) {
    specifyArea = areaID;
    start(SetupQuestList());
}

Routine MemoryPanel::SetupQuestList() {
    const Area area = memory_list.find([this](const Area& area) { return area->id == specifyArea; });
    quest_list = area ? seenQuests(*area) : kEmpty;
    if (area) areaScrollView->Choose(QuestSelectorArea::uidOf(*area));
    const auto touched = On(this, [this](int area, int quest) { SelectQuest(area, quest); });
    questScrollView->about(toText(specifyArea));
    questScrollView->CreateRecycle<MemoryPanelQuest>(
        quest_list,
        [touched](const List<Quest>& quests, int i, MemoryPanelQuest& row, auto) {
            row.Initialize(quests[size_t(i)], touched);
        },
        true);
    questScrollView->SetEmptyHint(quest_list.count());
    // Nothing is awaited here; this keyword alone makes the function a coroutine, as its Routine
    // result requires.
    co_return;
}

void MemoryPanel::SelectQuest(int areaID, int questID) {
    // The row reports only numbers, so the quest is looked up in the current list; one that is not
    // there is ignored.
    const Quest quest = quest_list.find([=](const Quest& q) { return q->areaID == areaID && q->questID == questID; });
    if (!quest) return;
    // Automatic play tells the stories even of a quest that has a battle, and leaves the battle
    // out.
    if (quest->isPureStory || !quest->canBattleInMemory || autoPlayStoryMode->value())
        start(PrepareEnterStory(quest));
    else
        PrepareEnterBattle(quest);
}

// --- Battles, which cost and bring nothing

void MemoryPanel::PrepareEnterBattle(const Quest& quest) {
    const auto page = LobbyMode::OpenUIByConfig<QuestPrepareUIForNormal>("2_lobby_questPrepareMemory", false, false);
    if (!page) return;
    page->teamOfType = "";
    // Other pages that lay over this one may have changed what is to be fought.
    page->Setup(quest, [quest] {
        BattleDataCache::battleMode = BATTLE_MODE::MEMORY;
        BattleDataCache::areaID = quest->areaID;
        BattleDataCache::questID = quest->questID;
        BattleDataCache::type(quest->teamType());
        BattleDataCache::teamID = ClientData::instance->GetTeamStatus(quest->teamType());
        LobbyMode::LeaveLobby(MySceneManager::BATTLE);
    });
}

// --- Stories

static Routine tell(Text story, std::string outline, Shared<bool> wasSkipped) {
    // Without a story `wasSkipped` keeps its value, so a missing end story does not hide a skip of
    // the first.
    if (story.empty()) co_return;
    const auto isOver = New<bool>(false);
    LobbyMode::TriggerEvent(story, outline, [isOver] { *isOver = true; }, false, -1, -1);
    // The flag read next is static and EventMode::onCreated resets it, so it must be fetched
    // before another story's page appears.
    co_await Wait::until([isOver] { return *isOver; });
    *wasSkipped = EventMode::isEndBySkip();
}

// Takes the quest by value, because the routine goes on after SelectQuest and its local variable
// are gone.
Routine MemoryPanel::PrepareEnterStory(Quest quest) {
    if (autoPlayStoryMode->value()) {
        const auto isRead = New<bool>(false);
        UIPopUp_::Open(Caption::Get("2_lobby_system_Memory_autoPlayStory_hintTitle"),
                       Caption::Get("2_lobby_system_Memory_autoPlayStory_hintMsg"), [isRead] { *isRead = true; });
        co_await Wait::until([isRead] { return *isRead; });
    }
    LobbyMode::CustomBlockerStart(true, nullptr, false, 0.5f);
    // One round tells a quest's story and end story; a skip, read after both, ends the row.
    for (const auto wasSkipped = New<bool>(false); quest; quest = *wasSkipped ? nullptr : nextStory(quest)) {
        co_await tell(quest->story, quest->GetOutline(false), wasSkipped);
        co_await tell(quest->endStory, quest->GetOutline(true), wasSkipped);
    }
    LobbyMode::CustomBlockerStart(false, nullptr, true, 0.5f);
    // EventMode::close stops the music, so the panel's own has to start anew.
    MusicManager::play(ProjectConfig::MUSIC_MEMORY, 1, 1);
}

// A quest with a battle ends the row.
QuestSelector::Quest MemoryPanel::nextStory(const Quest& quest) const {
    if (!autoPlayStoryMode->value() || (!quest->isPureStory && quest->canBattleInMemory)) return nullptr;
    // The first higher number in the list: with 3, 4 and 7 shown, 7 follows 4, and after 7 null
    // ends the loop.
    return quest_list.find([&](const Quest& q) { return q->questID > quest->questID; });
}
