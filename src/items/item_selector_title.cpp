/*
 * Lets the player look through all titles and submit an owned one. Initialize fills the list from
 * master data, RefreshOtherUI starts the choice at the title being worn, and once the rows are
 * drawn choose brings the preview and buttons into line. Taps go through choose as well and change
 * only the page; SubmitItem hands the title to the callback and closes.
 */
#include "items/item_selector_title.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/user_info.h"
#include "social/friends/ui_player_title.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/display_type_data.h"

DEFINE_COMPONENT(UITitle)
DEFINE_COMPONENT(ItemSelector_title)

void UITitle::ShowGain() {
    const auto gains = info->GetAbilityList();
    const bool isAny = !gains.empty();
    sign->object().active(isAny), more->object().active(isAny);
    if (!isAny) return;
    // Only the first ability is shown. A value of 5 reads "+5%" for a stat that
    // IsTargetAbilityDouble accepts, and "+5" otherwise.
    const auto& [stat, value] = *gains.begin();
    sign->spriteName("stat_" + stat);
    more->text("+" + toText(value) + (AbilityStatus::IsTargetAbilityDouble(stat) ? "%" : ""));
}

Ref<ItemSelector_title> ItemSelector_title::Open() {
    return LobbyMode::OpenUIByConfig<ItemSelector_title>("2_lobby_titleSelector", false, false);
}

void ItemSelector_title::InitializeSelector(Callback<Shared<Item>> select) {
    ItemSelector::InitializeSelector(DisplayTypeData::ITEM_TITLE, std::move(select));
}

void ItemSelector_title::InitializeItemList() {
    itemList = kEmpty;
    int owned = 0;
    for (const auto& info : ItemData::GetInstance()->GetAllDataInfo()) {
        if (info->usage != int(ItemData::UsageType::Title)) continue;
        // GetItem is given the info too, so titles that are not owned get an entry as well; the
        // amount tells them apart. Both progress numbers are taken before any filter.
        itemList.add(ClientData::instance->GetItem(info->id, info));
        owned += itemList.back()->amount > 0;
    }
    titleProgress_now->text(owned);
    titleProgress_total->text(itemList.count());
}

void ItemSelector_title::RefreshOtherUI() {
    ItemSelector::RefreshOtherUI();
    const auto& player = ClientData::instance->myProfile;
    if (const auto card = ClientData::instance->GetMainCard(nullptr))
        CoRoutineHub::GetInstance()->startTask(Face->Setup_big(card->GetSkinInfo(), player));
    playerName->text(player->name);
    title_origin->RefreshUI();
    // Runs in Initialize but not in SortNFilterCB, so sorting or filtering keeps the player's
    // choice while reopening goes back to the worn title.
    chosen = player->titleID;
}

// Replaces the base rows, so fillTile, SetupItem and ClickItemCB play no part on this page.
void ItemSelector_title::ShowRows() {
    scrollView->CreateRecycle<UITitle>(shownItems, On(this, [this](const auto& titles, int i, UITitle& row, auto) {
                                           setupRow(i, titles[size_t(i)], row);
                                       }));
}

void ItemSelector_title::setupRow(int index, const Shared<Item>& title, UITitle& row) {
    row.PreSetup(title, index, On(this, [this](const Ref<UIItem>& row) { choose(row->itemID); }));
    if (UIButton* const button = row.object().get<UIButton>()) {
        // The id must be set before RegisterID, which takes no argument. Rows are used again for
        // other titles, so both are repeated at each filling.
        button->buttonID = toText(title->id);
        button->RegisterID();
    }
    row.ShowGain();
    row.worn->active(title->id == ClientData::instance->myProfile->titleID);
    row.SetSelected(title->id == chosen);
}

// An id of 0 or less means no title. With 7 worn and an unowned 9 chosen, the submit button is
// shown but off, the hint appears and the worn title stands beside the choice. Choosing 7 itself
// hides both the submit button and that second title.
void ItemSelector_title::choose(int id) {
    chosen = id;
    for (const auto& title : scrollView->rows<UIItem>()) title->SetSelected(title->itemID == id);
    const bool isChosen = id > 0, isOwned = isChosen && ClientData::instance->GetItemAmount(id) > 0;
    submitBtn->SetStateCustom(isOwned);
    cannotOKHint->active(isChosen && !isOwned);
    empty_selected->active(!isChosen);
    const int worn = ClientData::instance->myProfile->titleID;
    removeBtn->SetStateCustom(worn > 0);
    originRoot->active(worn > 0 && worn != id);
    submitBtn->object().active(!isChosen || worn != id);
    // PreSetup runs only for a real choice, and its result decides whether the preview is shown.
    title_selected->object().active(isChosen && title_selected->PreSetup(id, nullptr));
}

void ItemSelector_title::SubmitItem() { pick(ClientData::instance->GetItem(chosen)); }
