/*
 * Shows one tile for each character and, behind it, the cards bound to that character. onEnabled
 * collects the characters and sets the tile callback before refresh fills the grid, through
 * showFew or the endless wrap. A tap leads to L2_ShowList, which remembers the character so that
 * refresh can build the same list again while it is open.
 */
#include "cards/library/ui_card_library_root.h"

#include "cards/library/chara_profile_library.h"
#include "cards/library/ui_card_library.h"
#include "cards/ui_card.h"
#include "engine/scene/component_of.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UICardLibraryRoot)

constexpr int kScreen = 18;
constexpr int kTiles = 30;  // fill the window and as much again, so that none is missed at its edge

void UICardLibraryRoot::onCreated() {
    UIViewFlow::onCreated();
    // The first child is the template for the copies, so the layout must supply at least one.
    Object& grid = l1_wrap->object();
    while (grid.childCount() < kTiles) grid.child(0).copy(&grid);
    keepFresh(*this, [this] { refresh(); });
}

void UICardLibraryRoot::onEnabled() {
    // Only a row bound to its own id stands for a character. Once filled, the list is kept for
    // later openings.
    if (characters_.empty())
        for (const auto& row : CardData::GetInstance()->GetPlayerCardDatas())
            if (row->originIDBind == row->id) characters_.add(row);
    l1_wrap->onItem = On(this, [this](Ref<Object> item, int, int entry) { L1_SetupCard(*item, entry); });
    // The flag is used up here: a reopened page keeps the view it had, and the next ordinary
    // opening starts with the characters again.
    if (!std::exchange(isReOpen, false)) show(false);
    refresh();
}

// Somebody may have been met since.
void UICardLibraryRoot::refresh() {
    // 18 characters still go into the plain list; 19 need the endless grid.
    const bool areFew = characters_.count() <= kScreen && l1_few;
    l1_endless->active(!areFew);
    l1_few->object().active(areFew);
    if (areFew)
        showFew();
    else
        l1_wrap->refresh();
    if (l2_view->active()) L2_ShowList(character_);
}

void UICardLibraryRoot::showFew() {
    l1_few->CreateRecycle<UICardLibrary>(
        characters_, On(this, [this](const auto& characters, int i, UICardLibrary& row, auto) {
            const Shared<Card> card = UICardLibrary::CardOf(*characters[size_t(i)]);
            row.Setup(card, !card->assetID.empty(), On(this, [this](int id) { L2_ShowList(id); }));
        }));
}

void UICardLibraryRoot::show(bool cards) {
    l1_view->active(!cards);
    l2_view->active(cards);
}

void UICardLibraryRoot::BackL1() { show(false); }

void UICardLibraryRoot::L1_SetupCard(Object& item, int entry) {
    const int count = characters_.count();
    // Without characters the tile is hidden, which also keeps the remainder below from dividing by
    // zero.
    if (count == 0) return item.active(false);
    // Entries may be negative, and % keeps their sign, hence the added count. With 20 characters,
    // entry -3 gives 17 and entry 43 gives 3.
    const auto& character = characters_[size_t(((entry % count) + count) % count)];
    const Shared<Card> card = UICardLibrary::CardOf(*character);
    componentOf<UICardLibrary>(item).Setup(card, !card->assetID.empty(), On(this, [this](int id) { L2_ShowList(id); }));
}

void UICardLibraryRoot::L2_ShowList(int character) {
    character_ = character;
    // This has to be asked before show(true) makes the view active. A refresh finds it active
    // already and skips the reset.
    if (!l2_view->active()) l2_scrollView->about(nullptr);
    show(true);
    List<Shared<Card>> cards = kEmpty;
    List<int> ids = kEmpty;
    for (const auto& row : CardData::GetInstance()->GetPlayerCardDatas())
        if (row->originIDBind == character) cards.add(UICardLibrary::CardOf(*row)), ids.add(row->id);
    // The lambda is called after this method has returned, so it holds its own copy of the ids.
    const auto open = [ids](int id) {
        const auto page = LobbyMode::GetCharaProfileLibraryUI();
        if (!page) return;
        page->InitialData(id, ids, false, true);
        page->Open();
    };
    l2_scrollView->about(toText(character));
    l2_scrollView->CreateRecycle<UICardLibrary>(
        cards, [open](const List<Shared<Card>>& cards, int i, UICardLibrary& row, auto) {
            row.Setup(cards[size_t(i)], !cards[size_t(i)]->assetID.empty(), open);
        });
    l2_selectUnit->Setup(0, New<Card>("", character, 0, 0, 0, 0), nullptr, nullptr, "");
}
