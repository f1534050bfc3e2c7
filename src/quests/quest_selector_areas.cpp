// The areas, and what is told of the chosen one.
#include "core/ui_time_period.h"
#include "masterdata/battle_map_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "quests/quest_facts.h"
#include "quests/quest_selector.h"
#include "quests/quest_selector_area.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/ui_tab.h"

using Category = BattleAreaData::Information::Category;

Category QuestSelector::nowCategory() const {
    // Without a tab control the category is EVENT, so isListed lets only event areas through.
    return areaUItab ? BattleAreaData::Information::GetCategory(areaUItab->activeTab) : Category::EVENT;
}

bool QuestSelector::isListed(const BattleAreaData::Information& area) const {
    // FORCE_ENABLE waives the time window alone: the area must still be open and belong to the
    // current category. FORCE_DISABLE overrules everything else.
    return area.displayRule != DisplayRule::FORCE_DISABLE && questFacts::isAreaOpen(area.id) &&
           (area.displayRule == DisplayRule::FORCE_ENABLE || area.time()->IsInTime(ServerClock::serverTime())) &&
           area.category == nowCategory();
}

Routine QuestSelector::SetupAreaList() {
    const auto newTab = On(this, [this] {
        // If the old area stayed here, the lookup after the restart would find it and switch the
        // tab back to its category.
        specifyArea = -1;
        start(ProcessSelectorUI());
    });
    areaUItab->Initialize(displayType, newTab);
    const Area wished = BattleAreaData::GetInstance()->GetDataInfo(specifyArea);
    // A wished area decides the tab by its own category. Only without one is specifyCategory read,
    // and the exchange then uses it up, so that it steers a single visit.
    const Text tab = BattleAreaData::Information::GetCategory(wished ? wished->category
                                                                     : std::exchange(specifyCategory, Category::NONE));
    // The tab must be set before the areas are filtered, because isListed compares them with the
    // active tab.
    if (areaUItab && !tab.empty()) areaUItab->ShowTab(tab);

    List<Area> areas = BattleAreaData::GetInstance()->GetTable();
    areas.removeIf([this](const Area& area) { return !isListed(*area); });
    const bool isAscending = areaUItab && areaUItab->order == SortOrder::ASCENDING;
    areaScrollView->SetSort(isAscending ? BaseScrollView::SortByNumericNameAscending
                                        : BaseScrollView::SortByNumericNameDesc);
    const auto touched = On(this, [this](int areaID) { SelectArea(areaID); });
    Area chosen = areas.find([this](const Area& area) { return area->id == specifyArea; });
    // When the wished area is not listed, the one with the highest order is taken. The >= lets the
    // later of two equals win: orders 3, 7, 7 give the third area.
    if (!chosen)
        for (const Area& area : areas)
            if (!chosen || area->order >= chosen->order) chosen = area;
    enterArea->SetStateCustom(bool(chosen));
    if (chosen) {
        choose(chosen);
    } else {
        specifyArea = -1;
        infoRoot->active(false);
        RefreshAreaUI(nullptr);
        showEmptyPicture();
    }

    areaScrollView->about(areaUItab ? areaUItab->choice() : Text(""));
    co_await areaScrollView->ShowList<QuestSelectorArea>(
        areas, [touched](int, Area area, QuestSelectorArea& row, bool& isShown) {
            // An area that cannot be looked up makes Initialize return false, and its row is
            // marked as not shown.
            isShown = row.Initialize(area->id, touched);
        });
}

void QuestSelector::SelectArea(int areaID) {
    // The first tap on an area chooses it, and a second tap on the same one enters it.
    if (areaID == specifyArea) return enter(areaID);
    choose(BattleAreaData::GetInstance()->GetDataInfo(areaID));
}

void QuestSelector::choose(const Area& area) {
    // Quest numbers are matched within one area, so a number kept from the previous area could
    // pick an unrelated quest here. The area must not be null.
    specifyArea = area->id, specifyQuest = -1;
    areaScrollView->Choose(QuestSelectorArea::uidOf(*area));
    RefreshAreaUI(area);
    infoRoot->active(area->keepInfo);
    showPicture(area->introPrefabBundle, area->introPrefabAsset, area->isVideo_intro);
}

// The last of the plain quests that are open in a row.
static int questToEnter(const List<QuestSelector::Quest>& quests) {
    // The first quest is the answer when none qualifies, and 0 when the list is empty. With plain
    // quests 1, 2, 3 followed by one with filter 1, the walk stops at the fourth. If 3 fails
    // CanOpenQuest, the result is 2, since such a quest is passed over without ending the walk.
    int last = quests.empty() ? 0 : quests[0]->questID;
    for (const auto& quest : quests) {
        if (quest->filter > 0 || !BattleMapData::GetInstance()->IsAvailableQuest(quest->areaID, quest->questID)) break;
        if (quest->CanOpenQuest(nullptr, true)) last = quest->questID;
    }
    return last;
}

void QuestSelector::enter(int areaID) {
    specifyQuest = questToEnter(BattleMapData::GetInstance()->GetDataInfos(areaID));
    isPreSelect = true;
    start(ProcessSelectorUI());
}

void QuestSelector::RefreshAreaUI(const Area& area) {
    // A null area blanks the texts and hides the time hint, which is how SetupAreaList clears the
    // page when nothing is listed.
    for (const auto& label : nameLabel) label->text(area ? area->GetName() : "");
    infoLabel->text(area ? area->GetInfo() : "");
    timeHint->object().active(area && !area->time()->dateEnd.empty());
    if (area) timeHint->Setup(area->time());
}
