// The quests of the chosen area, in their list and on the area's map.
#include "core/caption.h"
#include "engine/text/text_tools.h"
#include "masterdata/battle_map_data.h"
#include "quests/quest_map.h"
#include "quests/quest_selector.h"
#include "quests/quest_selector_quest.h"
#include "shop/cashier/cashier_button.h"
#include "shop/cashier/cashier_panel.h"
#include "ui/controls/locker.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/ui_tab.h"
#include "ui/lists/ui_tab_object.h"

// Tab keys are compared as text in several places below, so they must all be built here.
static Text tabOf(int filter) { return "tab_" + toText(filter); }

QuestSelector::Quest QuestSelector::latest(const List<Quest>& quests, int filter) {
    // Keeps two candidates at once, the highest quest number that passes the strict check and the
    // highest that fails it. The second is returned only when the first is missing: 1 and 2 open
    // with 3 locked give 2, while 3 and 4 both locked give 4. Unavailable quests and those of
    // another filter count for neither.
    Quest latest, locked;  // a listed quest may still ask for more of a companion
    for (const Quest& quest : quests) {
        Quest& other = quest->CanOpenQuest(nullptr, true) ? latest : locked;
        if (quest->filter == filter && (!other || quest->questID > other->questID) &&
            BattleMapData::GetInstance()->IsAvailableQuest(quest->areaID, quest->questID))
            other = quest;
    }
    return latest ? latest : locked;
}

Routine QuestSelector::SetupQuestList() {
    if (!questUItab) co_return;
    // This local lives in the coroutine's frame, so it lasts across the co_await until the routine
    // ends.
    const UILoading::Scope loading;
    const Area area = BattleAreaData::GetInstance()->GetDataInfo(specifyArea);
    const List<Quest> all = BattleMapData::GetInstance()->GetDataInfos(specifyArea, area);
    cashierBtnForList->cashierIDs = area ? area->cashierIDs : List<int>(kEmpty);
    cashierBtnForList->object().active(!cashierBtnForList->cashierIDs.empty());
    // The tabs must exist before one of them can be shown, and the result tells whether they were
    // rebuilt.
    const bool areNewTabs = setupQuestTabs(all);
    Quest wished = all.find([this](const Quest& quest) { return quest->questID == specifyQuest; });
    // A quest is picked to decide the tab only after a rebuild. With unchanged tabs and no wished
    // quest, the player's current tab stays.
    if (!wished && areNewTabs) wished = latest(all, 0);
    if (wished) questUItab->ShowTab(tabOf(wished->filter));

    // Two lists are needed: the map gets all quests of the tab that are not disabled, the scroll
    // list only those that may be opened. The copies keep each removal out of the list it came
    // from.
    List<Quest> inTab = all.copy();
    inTab.removeIf([this](const Quest& quest) {
        return quest->displayRule == DisplayRule::FORCE_DISABLE || tabOf(quest->filter) != questUItab->activeTab;
    });
    List<Quest> quests = inTab.copy();
    quests.removeIf([](const Quest& quest) { return !quest->CanOpenQuest(nullptr, false); });
    // Every quest left here belongs to the active tab, so the filter of the first one stands for
    // all. A wished quest that was filtered out is replaced by the latest of the tab.
    const Quest chosen = quests.empty()            ? nullptr
                         : quests.contains(wished) ? wished
                                                   : latest(quests, quests[0]->filter);

    const auto touched = On(this, [this](int area, int quest) { SelectQuest(area, quest); });
    const Ref<Object> map =
        area ? showPicture(area->mapPrefabBundle, area->mapPrefabAsset, area->isVideo_map) : nullptr;
    // Without a map this becomes null, which stops chooseQuest from centring a map of the previous
    // area.
    mapTemplate = map ? map->getInChildren<QuestMap>() : nullptr;
    if (mapTemplate) mapTemplate->Setup(inTab, touched);

    questScrollView->SetSort(questUItab->order == SortOrder::ASCENDING ? BaseScrollView::SortByNumericNameAscending
                                                                       : BaseScrollView::SortByNumericNameDesc);
    questScrollView->about(toText(specifyArea) + " " + questUItab->choice());
    co_await questScrollView->ShowList<QuestSelectorQuest>(
        quests, [touched](int, Quest quest, QuestSelectorQuest& row, bool& isShown) {
            isShown = row.Initialize(quest, touched);
        });
    if (quests.empty()) showEmptyPicture();
    // This waits until the rows are built, because chooseQuest looks up the quest's row to scroll
    // to it.
    chooseQuest(chosen);
}

bool QuestSelector::setupQuestTabs(const List<Quest>& quests) {
    const auto isOpenKind = [quests](const Text& key) {
        return quests.any(
            [&](const Quest& quest) { return tabOf(quest->filter) == key && quest->CanOpenQuest(nullptr, false); });
    };
    List<Text> tabs = kEmpty;
    // The text sums up what the tabs depend on: area 12 with one open and one closed kind gives
    // "12+-". It changes with the area, with the number of kinds and when a kind opens.
    Text state = toText(specifyArea);
    for (const int filter : BattleMapData::GetMapFilterList(quests)) {
        tabs.add(tabOf(filter));
        state += isOpenKind(tabOf(filter)) ? "+" : "-";
    }
    // The exchange stores the new state and hands back the old one. If they are equal, the tabs
    // are left alone and the active one survives a rebuild of the list.
    if (std::exchange(tabsMadeFor, state) == state) return false;
    if (tabs.empty()) tabs.add(tabOf(0));
    const auto newTab = On(this, [this] {
        // A remembered quest would make SetupQuestList switch straight back to that quest's tab.
        specifyQuest = -1;
        start(SetupQuestList());
    });
    // A kind of quests opens with the first of them; until then its lock says after which quest.
    const auto setupTab = [quests, isOpenKind](Ref<UITabObject> tab, Text key) {
        const bool isOpen = isOpenKind(key);
        if (UIButton* const button = tab->object().get<UIButton>()) button->SetStateCustom(isOpen);
        const Quest first = quests.find([&](const Quest& quest) { return tabOf(quest->filter) == key; });
        Locker* const locker = tab->object().getInChildren<Locker>();
        if (!locker || !first) return;
        // The limits are cleared first, so an open tab keeps zeros and only a closed one gets the
        // area and quest still to be passed.
        locker->LimitArea = locker->LimitStage = 0;
        if (!isOpen) first->GetOneNoPassedID(nullptr, locker->LimitArea, locker->LimitStage);
        locker->LevelStage = -1;
        locker->object().active(true);  // hides itself when nothing is missing
    };
    questUItab->SetForceInitialize();
    questUItab->Initialize("BattleQuest", tabs, false, newTab, setupTab);
    return true;
}

// The first reason; empty when the player may go.
static Text whyLocked(const BattleMapData::Information& quest) {
    Text reason;
    bool isLocked = false;
    quest.GetLockStatus(reason, isLocked);
    // A reason of several lines is cut to its first. Both callers read an empty text as leave to
    // enter.
    return isLocked ? split(reason, "\n").front() : Text();
}

void QuestSelector::chooseQuest(const Quest& quest) {
    // A null quest clears the choice and hides the enter button.
    specifyQuest = quest ? quest->questID : -1;
    enterQuest->object().active(quest != nullptr);
    if (!quest) return;
    const Text reason = whyLocked(*quest);
    enterQuest->SetStateCustom(reason.empty());
    enterQuest->label->text(reason.empty() ? Text(Caption::Get("2_lobby_quest_enter", quest->GetName())) : reason);
    const Text uid = QuestSelectorQuest::uidOf(*quest);
    questScrollView->Choose(uid);
    // During a redraw the choice and the button are updated, but neither the list nor the map is
    // moved.
    if (isRedrawing) return;
    if (const auto row = questScrollView->GetObject(uid)) questScrollView->ScrollView->reveal(row->object());
    if (mapTemplate) mapTemplate->CenterOn(quest->questID);
}

void QuestSelector::SelectQuest(int areaID, int questID) {
    const Quest quest = BattleMapData::GetInstance()->GetDataInfo(areaID, questID);
    if (!quest) return;
    specifyArea = areaID;
    // A locked quest is chosen as well, so the enter button carries its reason; the check below
    // then stops the entry with a dialog.
    chooseQuest(quest);
    if (const Text reason = whyLocked(*quest); !reason.empty())
        return UIPopUp_::Open(Caption::Get("uipop_system"), reason);
    const auto rebuild = On(this, [this] { start(SetupQuestList()); });
    // The list is rebuilt after recovering and after a sweep because locks and remaining tries are
    // read only while the rows are drawn.
    ForceIntoQuest(areaID, questID,
                   {.recoverDone = rebuild, .endMopUp = rebuild, .prepareDone = On(this, [this] { PrepareAskOk(); })});
}
