/*
 * Lets the player pick one card or several from a given list and hands the result to a callback. A
 * Setup() call fills in the rules of the pick through begin(); enabling the dialog then starts
 * ShowList(), which filters the cards and fills the tiles. Clicks change selectList, and the marks
 * and the OK button are brought up to date from it. SelectOne(), Ok() or Cancel() ends the pick.
 */
#include "cards/card_selector.h"

#include "cards/listed_cards.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/title_step.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(CardSelector)

CardData::Type CardSelector::targetCardType = CardData::Type::Unit;
// The type is static and outlives the dialog, so it is put back at the title.
static const TitleStep atTitle([] { CardSelector::targetCardType = CardData::Type::Unit; });

// --- Beginning a pick

void CardSelector::Setup(const List<Text>& displayList, bool canRemoveOrigin, const Text& uiHint, Callback<Text> okCB,
                         Callback<> noCB, CardData::Type cardType) {
    begin(displayList, kEmpty, 1, uiHint, std::move(noCB), cardType);
    removeOneBtn->active(canRemoveOrigin);
    // One of the two callbacks is always null after a Setup(), and SelectOne() goes by that.
    closeOneCB = std::move(okCB), closeCB = nullptr;
}

void CardSelector::Setup(Type pick, const List<Text>& displayList, const List<Text>& defaultSelect, int limit,
                         bool canEmpty, const Text& uiHintKey, Callback<List<Text>> okCB, Callback<> noCB) {
    // Must come before begin(), whose last step reads canSelectEmpty to set the OK button.
    purpose = pick, canSelectEmpty = canEmpty;
    // Copied because clicks write into selectList, and the caller's own list should not change
    // with them.
    begin(displayList, defaultSelect.copy(), limit, uiHintKey, std::move(noCB), CardData::Type::Unit);
    removeOneBtn->active(false);
    closeCB = std::move(okCB), closeOneCB = nullptr;
}

void CardSelector::begin(const List<Text>& displayList, const List<Text>& selected, int limit, const Text& hint,
                         Callback<> noCB, CardData::Type cardType) {
    targetCardType = cardType;
    specifyDisplayList = displayList, selectList = selected, multiChooseLimit = limit;
    // begin() clears updateCB here and the two ids below, so values for them have to be set after
    // Setup().
    cancelCB = std::move(noCB), updateCB = nullptr;
    areaID = questID = -1;
    titleLabel->text(Caption::Get(hint + "_title"));
    hintLabel->text(Caption::Get(hint + "_hint"));
    emptyHint = Caption::Get(hint + "_empty");
    const bool isMulti = limit > 1;
    // Choosing all is offered only if the limit is exactly the number of cards, for instance 5 of
    // 5.
    selectAllBtn->active(isMulti && limit == displayList.count());
    for (const auto& part : {okBtn, deSelectAllBtn}) part->active(isMulti);
    selectorHintLabel->object().active(isMulti);
    UpdateOkBtnState();
}

// Has to follow Setup(), since begin() writes the hint anew.
void CardSelector::SetEmptyHint(std::string_view caption) { emptyHint = Caption::Get(caption); }

void CardSelector::onCreated() {
    keepFresh(*this, [this] { startTask(ShowList()); });
}

void CardSelector::onEnabled() {
    // Relies on the type set by Setup(), so that has to run before the dialog is enabled.
    const auto list =
        targetCardType == CardData::Type::Unit ? DisplayTypeData::CARD_SELECTOR : DisplayTypeData::MEMORY_CARD_SELECTOR;
    sfoHint->Initialize(list, On(this, [this] { startTask(ShowList()); }));
    scrollView->about(nullptr);
    startTask(ShowList());
}

// --- The offered cards

Routine CardSelector::ShowList() {
    const UILoading::Scope loading;
    // The fields are read a frame later, so values set right after the dialog is enabled still
    // count.
    co_await Wait::frame();
    List<Shared<Card>> offered = kEmpty;
    for (const auto& card : ClientData::instance->myCards)
        if (specifyDisplayList.contains(card->assetID)) offered.add(card);
    const List<ListedCard> cards = listedCards(offered, *sfoHint);
    scrollView->SetEmptyHint(cards.count(), emptyHint);
    // Gets both the filtered count and whether anything was offered at all, which tells a strict
    // filter from an empty list.
    sfoHint->ShowEmpty(*scrollView, cards.count(), !offered.empty());
    scrollView->about(sfoHint->choice());
    scrollView->CreateRecycle<UICard>(cards, On(this, [this](const List<ListedCard>& cards, int i, UICard& tile, auto) {
                                          setupRow(i, cards[size_t(i)].thing, tile);
                                      }));
}

void CardSelector::setupRow(int index, const Shared<Asset>& card, UICard& tile) {
    tile.SetAreaQuestIDForBonus(areaID, questID);
    tile.updateSkinCB = updateCB;
    tile.Setup(index, card, On(this, [this](auto tile, auto asset) { ClickCardCB(tile, asset); }), "");
    if (multiChooseLimit > 1) tile.UpdateCorrectTeamHint(-1);  // their numbers tell the new order
    // Comes after Setup(), because mark() goes by the asset that the tile holds.
    mark(tile);
}

// --- Choosing

void CardSelector::ClickCardCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset) {
    if (!asset) return;
    const Text& id = asset->assetID;
    if (multiChooseLimit == 1) return SelectOne(id);
    // In a team each place has a meaning, so a removed card leaves an empty text. Taking B from A,
    // B, C leaves A, empty, C, and D then fills the gap. Other picks close up and add D at the
    // end.
    const bool hasPlaces = purpose == Type::TEAM;
    const int place = selectList.indexOf(id);
    const int free = hasPlaces ? selectList.indexOf("") : -1;
    if (place >= 0 && hasPlaces)
        selectList[size_t(place)] = "";
    else if (place >= 0)
        selectList.removeAt(size_t(place));
    else if (SelectingCounter() >= multiChooseLimit)
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_choose_team_max_msg", multiChooseLimit));
    else if (free >= 0)
        selectList[size_t(free)] = id;
    else if (selectList.count() < multiChooseLimit)
        selectList.add(id);
    markAll();
    UpdateOkBtnState();
}

void CardSelector::select(List<Text> all) {
    selectList = std::move(all);
    markAll();
    UpdateOkBtnState();
}

void CardSelector::mark(UITemplateCard& tile) const {
    const int place = tile.thisAsset ? selectList.indexOf(tile.thisAsset->assetID) : -1;
    // The place counts from 0 and includes gaps, so a team card keeps its number when one before
    // it is removed. A pick of one card shows no number and passes -1.
    tile.SetSelector(place >= 0, multiChooseLimit < 2 ? -1 : place);
}

void CardSelector::markAll() const {
    // Reaches the rows that the list has now; those filled later are marked by setupRow().
    for (const auto& tile : scrollView->rows<UITemplateCard>()) mark(*tile);
}

int CardSelector::SelectingCounter() const {
    // Gaps in a team are not choices, so the length of selectList would be too high.
    return int(std::ranges::count_if(selectList.items(), [](const Text& id) { return !id.empty(); }));
}

void CardSelector::UpdateOkBtnState() const {
    const int count = SelectingCounter();
    if (UIButton* const ok = okBtn->get<UIButton>()) ok->SetStateCustom(canSelectEmpty || count > 0);
    const bool isMemory = targetCardType == CardData::Type::MemoryCard;
    selectorHintLabel->text(
        Caption::Get(isMemory ? "2_lobby_choose_memoryCard_anyone" : "2_lobby_choose_anyone", count, multiChooseLimit));
}

// --- Ending the pick. The dialog is hidden first: callers may set it up again at once.

void CardSelector::SelectOne(const Text& assetID) {
    // With several-card rules and a limit of 1, a click also ends here, and closeCB gets a list
    // with that one card.
    object().active(false);
    if (closeOneCB)
        closeOneCB(assetID);
    else
        closeCB({assetID});
}

void CardSelector::Ok() {
    object().active(false);
    // For a team the list may hold empty texts, which the receiver has to read as free places.
    closeCB(selectList);
}

void CardSelector::Cancel() {
    object().active(false);
    cancelCB();
}
