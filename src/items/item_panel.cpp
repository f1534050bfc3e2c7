/*
 * Collects the player's items or fragments, filters and sorts them, and draws them as tiles.
 * Initialize sets up the sort hint once per enabling, then fills itemList; ShowList derives
 * shownItems from it, sorts that and draws the rows. A change of sort or filter re-enters at
 * SortNFilterCB, which rebuilds both lists but leaves the hint and title alone. The virtual steps
 * let derived pages swap the source, the rows or the click. displayType steers the whole path, so
 * it has to be set before Initialize runs.
 */
#include "items/item_panel.h"

#include "core/caption.h"
#include "engine/text/compare.h"
#include "items/speed_access.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/use_item_cache.h"
#include "quests/quest_selector.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ItemPanel)

void ItemPanel::onCreated() {
    keepFresh(*this, [this] { SortNFilterCB(); });
}

void ItemPanel::Initialize() {
    InitializeSortNFilter();
    InitializeItemList();
    RefreshOtherUI();
    ShowList();
}

void ItemPanel::InitializeSortNFilter() {
    // An empty displayType falls back to "ItemPanel" for the hint only; the field itself stays
    // empty.
    sfoHint->Initialize(displayType.empty() ? Text("ItemPanel") : displayType, On(this, [this] { SortNFilterCB(); }));
}

void ItemPanel::InitializeItemList() {
    itemList = kEmpty;
    for (const auto& item : ClientData::instance->myItems) {
        const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
        // ShowList hands the info on without a check, so things without master data are dropped
        // here.
        if (!info) continue;
        using Usage = ItemData::UsageType;
        const bool isFragment = info->type() == int(Usage::CardSoul) || info->type() == int(Usage::MemoryCardSoul);
        // On the fragment page the type alone decides and isVisible is not asked; elsewhere
        // isVisible alone decides.
        if (isFragments() ? isFragment : info->isVisible) itemList.add(item);
    }
}

void ItemPanel::RefreshOtherUI() {
    mopUpBtnObj->active(isFragments());
    title->text(Caption::Get(isFragments() ? "2_lobby_card_title_character" : "2_lobby_item_title"));
}

void ItemPanel::ShowList() {
    drawnFresh(*this);
    shownItems = kEmpty;
    bool hasAny = false;
    for (const auto& item : itemList) {
        const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
        const bool showsNone = isDisplayZero && !isFragments();
        // Counted before the filter, so that ShowEmpty gets both facts: whether there is anything
        // at all, and whether anything passed.
        hasAny |= showsNone || item->amount > 0;
        if (item->CanDisplay(sfoHint->filterList, showsNone, info, sfoHint->isIntersection)) shownItems.add(item);
    }
    ItemData& data = *ItemData::GetInstance();
    // The comparison below reads its texts from this table by id, so it must be filled before the
    // sort and cleared only after it.
    data.SnapShotTableByUID(sfoHint->sortType, shownItems);
    const int way = sfoHint->order == SortOrder::ASCENDING ? 1 : -1;
    std::ranges::stable_sort(shownItems.items(), [&](const auto& a, const auto& b) {
        // If compareText gives -1 for a and b, ascending yields -1 and a goes first; descending
        // yields 1 and b does. Equal texts give 0 both ways, so the stable sort keeps their list
        // order.
        return way * compareText(data.snapShotTable.get(a->id), data.snapShotTable.get(b->id)) < 0;
    });
    data.ClearSnapShot();
    sfoHint->ShowEmpty(*scrollView, shownItems.count(), hasAny);
    scrollView->about(displayType + " " + sfoHint->choice());
    ShowRows();
    EndShowListCB();
}

void ItemPanel::ShowRows() {
    scrollView->CreateRecycle<UITemplateCard>(
        shownItems,
        On(this, [this](const List<Shared<Item>>&, int i, UITemplateCard& tile, auto) { fillTile(tile, i); }));
}

void ItemPanel::fillTile(UITemplateCard& tile, int i) {
    const Shared<Item> item = shownItems[size_t(i)];
    tile.invisibleAmountOne = true;
    tile.amountPrefix = "";
    tile.Setup(i, item, On(this, [this](auto clicked, auto asset) { ClickItemCB(clicked, asset); }), "");
    // Comes after Setup, so what a derived page sets on the tile is not overwritten by it.
    SetupItem(tile, item);
}

void ItemPanel::SortNFilterCB() {
    InitializeItemList();
    ShowList();
}

void ItemPanel::ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>&) { showGuide(tile->thisItem); }

void ItemPanel::showGuide(const Shared<Item>& item) {
    // Clears what an earlier use left behind before the guide can start a new one.
    UseItemCache::Clear();
    const auto guide = LobbyMode::OpenUIByConfig<SpeedAccess>("2_lobby_speedAccess", false, false);
    const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
    if (guide && info) guide->Setup(Stuff(item->id, -1), info, useOf(*info));
}

// Whoever opens the page next says again what it is to list.
void ItemPanel::Close() {
    displayType = "";
    scrollView->about(nullptr);
    UIViewFlow::Close();
}

void ItemPanel::EnterMopup() { QuestSelector::ForceIntoMopUp(true, -1); }
