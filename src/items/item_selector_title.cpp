#include "items/item_selector_title.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/user_info.h"
#include "social/friends/ui_player_title.h"
#include "ui/lists/display_type_data.h"
#include "ui/tiles/ui_item.h"

DEFINE_COMPONENT(ItemSelector_title)

Ref<ItemSelector_title> ItemSelector_title::Open() {
    return LobbyMode::OpenUIByConfig<ItemSelector_title>("2_lobby_titleSelector", false, false);
}

void ItemSelector_title::InitializeSelector(Callback<Shared<Item>> select) {
    selectCB = std::move(select);
    object().active(true);
}

void ItemSelector_title::onEnabled() {
    const auto& player = ClientData::instance->myProfile;
    if (const auto card = ClientData::instance->GetMainCard(nullptr))
        CoRoutineHub::GetInstance()->startTask(Face->Setup_big(card->GetSkinInfo(), player));
    playerName->text(player->name);
    title_origin->RefreshUI();
    removeBtn->SetStateCustom(player->titleID > 0);
    sfoHint->Initialize(DisplayTypeData::ITEM_TITLE, On(this, [this] { ShowList(); }));
    choose(player->titleID);
    ShowList();
}

void ItemSelector_title::ShowList() {
    List<Shared<Item>> titles = kEmpty;
    int all = 0, owned = 0;
    for (const auto& info : ItemData::GetInstance()->GetAllDataInfo()) {
        if (info->usage != int(ItemData::UsageType::Title)) continue;
        const auto title = ClientData::instance->GetItem(info->id, info);
        all++, owned += title->amount > 0;
        if (title->CanDisplay(sfoHint->filterList, true, info, sfoHint->isIntersection)) titles.add(title);
    }
    titleProgress_now->text(owned);
    titleProgress_total->text(all);
    scrollView->SetEmptyHint(titles.count());
    scrollView->CreateRecycle<UIItem>(titles, On(this, [this](const auto& titles, int i, UIItem& row, auto) {
                                          setupRow(i, titles[size_t(i)], row);
                                      }));
}

void ItemSelector_title::setupRow(int index, const Shared<Item>& title, UIItem& row) {
    row.PreSetup(title, index, On(this, [this](const Ref<UIItem>& row) { choose(row->itemID); }));
    row.SetSelected(title->id == chosen);
}

void ItemSelector_title::choose(int id) {
    chosen = id;
    for (const auto& row : scrollView->GetObjects())
        if (UIItem* const title = row ? row->object().get<UIItem>() : nullptr) title->SetSelected(title->itemID == id);
    const bool isChosen = id > 0, isOwned = isChosen && ClientData::instance->GetItemAmount(id) > 0;
    submitBtn->SetStateCustom(isOwned);
    cannotOKHint->active(isChosen && !isOwned);
    empty_selected->active(!isChosen);
    title_selected->object().active(isChosen && title_selected->PreSetup(id, nullptr));
}

// --- Ending the choice

void ItemSelector_title::SubmitItem() {
    Close();
    selectCB(ClientData::instance->GetItem(chosen));
}

void ItemSelector_title::RemoveItem() {
    Close();
    selectCB(nullptr);
}
