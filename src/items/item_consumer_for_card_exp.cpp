/*
 * Lets the player choose how many experience books a card reads, and previews the level, the stats
 * and the gold. The chosen numbers live in the amounts of the consumer list. A change in one row
 * goes through ChangeConsumerCB to showLimits, which sets new maximums for the rows, since the
 * books share the same room and gold, and then to showSum, which redraws the totals. Ok hands the
 * list with its amounts to the callback.
 */
#include "items/item_consumer_for_card_exp.h"

#include "cards/ui_card.h"
#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/counters/ui_change_experience.h"
#include "ui/counters/ui_change_stuff.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/texts/data_source.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(ItemConsumerForCardExp)

static int expOf(const Stuff& book) {
    // The experience of one book; an unknown item counts as 0, which GetAvailableItemMax() turns
    // into a maximum of 0.
    const auto info = ItemData::GetInstance()->GetDataInfo(book.id);
    return info ? info->param2 : 0;
}

Ref<ItemConsumer> ItemConsumerForCardExp::OpenItemConsume_CardExp(const Text& assetID, OkCallback okCB, Callback<> noCB,
                                                                  bool isUnitCard) {
    const char* const key = "2_lobby_itemConsume_cardExp";
    const auto dialog = LobbyMode::PrepareUI<ItemConsumerForCardExp>(key);
    if (!dialog) return logError(format("Cannot find script, bundle/asset key: {0}.", key)), nullptr;
    using Usage = ItemData::UsageType;
    const int usage = int(isUnitCard ? Usage::Consumables : Usage::MemoryCardExp);
    // The amounts start at 0, as they tell how many are chosen and not how many the player has.
    List<Shared<Stuff>> books = kEmpty;
    for (const auto& item : ItemData::GetInstance()->GetAllDataInfo())
        if (item->usage == usage && item->param1 == ItemParam_Consumable::ADD_CARD_EXP)
            books.add(New<Stuff>(item->id, 0));
    const ConfigIntData& config = *ConfigIntData::GetInstance();
    // Here the amount is the price of one point of experience, not a total.
    const auto gold = New<Stuff>(config.GetConfig("itemIDForGold"), config.GetConfig("goldValuePerCardExp"));
    dialog->Setup(Caption::Get("2_lobby_item_itemConsume_cardExp_title"), assetID, books, gold, std::move(okCB),
                  std::move(noCB));
    // Setup leaves the card null when it or its data is not found. The dialog then stays hidden,
    // though it is still returned.
    dialog->object().active(dialog->card != nullptr);
    return dialog;
}

void ItemConsumerForCardExp::Setup(const Text& title, const Text& assetID, const List<Shared<Stuff>>& books,
                                   const Shared<Stuff>& fixedConsume, OkCallback ok, Callback<> no) {
    // Kept for the comparison below: the flash plays when the open dialog gets the same card again
    // with more experience.
    const Shared<Card> before = card;
    card = cardOf(assetID);
    const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    if (!info) return void(card = nullptr);
    const bool isNext = object().isActiveInScene() && before && before->assetID == assetID;
    if (isNext && before->experience < card->experience) cheer();
    consumer = books, gold = fixedConsume, okCB_select = std::move(ok);
    cardUI->Setup(0, card, nullptr, nullptr, "");
    const int lvMax = CardData::GetInstance()->GetMaxLevel(card, false);
    expPreview->Setup(card->experience, info->expCurve, lvMax, false);
    // Needs the card and the gold set above, and has to be ready before the base Setup, which may
    // start filling the rows at once.
    expRealMax = mostExp();
    ItemConsumer::Setup({.AssetID = assetID, .noCB = std::move(no), .title = title});
}

int ItemConsumerForCardExp::mostExp() const {
    const int curve = CardData::GetInstance()->GetDataInfo(card->id)->expCurve;
    const int lvMax = CardData::GetInstance()->GetMaxLevel(card, false);
    const int most = ExpCurveData::GetInstance()->GetTotalExpByLevel(lvMax, curve) - 1;
    const int64_t price = gold->amount;  // 0: reading is free
    const int64_t payable = price > 0 ? (ClientData::instance->GetAmount(gold->id) + price - 1) / price : most;
    // The smaller of what the gold pays for and what the card can take. With 1000 gold at 5 a
    // point and room for 600 points the result is 200. A card already past the top gives 0 instead
    // of a negative number.
    return int(std::max<int64_t>(0, std::min<int64_t>(payable, most - card->experience)));
}

// The books that were chosen stay so.
void ItemConsumerForCardExp::showNews() {
    expRealMax = mostExp();
    for (const auto& row : scrollView->rows<UIChangeQuality>()) row->target->Setup();
    showLimits();
}

Routine ItemConsumerForCardExp::InitializeUI() {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList<UIChangeQuality>(
        consumer,
        On(this,
           [this](int i, const Shared<Stuff>& book, UIChangeQuality& row, bool&) {
               row.Setup(book, GetAvailableItemMax(i), On(this, [this](int id, int n) { ChangeConsumerCB(id, n); }));
           }),
        nullptr, 1);
    showSum();
    if (!TutorialSystem::InTutorial() || consumer.empty()) co_return;
    const int wanted = ConfigIntData::GetInstance()->GetConfig("2_tutorial_useExpAmount");
    // Waits for the rows above, since it needs the first one to exist.
    componentOf<UIChangeQuality>(scrollView->GetObject(0)->object()).ForceUpdateQuality(wanted);
}

// Leaving one book out gives the experience that the others already claim. With 2 books of 100 and
// 3 of 500 chosen, the sum is 1700, or 200 without the second kind.
int ItemConsumerForCardExp::chosenExp(int skipIdx) const {
    int sum = 0;
    for (int i = 0; i < consumer.count(); i++)
        if (i != skipIdx) sum += consumer[size_t(i)]->amount * expOf(*consumer[size_t(i)]);
    return sum;
}

// The last book may bring more than the card can take, but the gold must be there for all of it.
int ItemConsumerForCardExp::GetAvailableItemMax(int skipIdx) const {
    const Stuff& book = *consumer[size_t(skipIdx)];
    const int each = expOf(book), others = chosenExp(skipIdx), rest = std::max(0, expRealMax - others);
    // Also keeps the divisions below from dividing by zero.
    if (each <= 0) return 0;
    // Rounds up so that the last book may overshoot. With a limit of 950, 200 from other books and
    // 500 a book, 750 are left and 2 books are wanted, if the player has them.
    const int wanted = std::min((rest + each - 1) / each, ClientData::instance->GetAmount(book.id));
    const int64_t coins = ClientData::instance->GetAmount(gold->id);
    const int64_t cost = int64_t(gold->amount) * (others + each * wanted);
    // With a price of 0 the cost is 0 and this returns, so the division below does not meet a zero
    // price.
    if (coins >= cost) return wanted;
    // Continuing at 3 gold a point: 2 books and the others cost 3600. With 3000 coins, 600 go to
    // the others, and the remaining 2400 pay for 1 book at 1500.
    return int(std::max<int64_t>(0, coins - int64_t(others) * gold->amount) / (int64_t(each) * gold->amount));
}

void ItemConsumerForCardExp::ChangeConsumerCB(int id, int quality) {
    if (const auto book = consumer.find([id](const auto& b) { return b->id == id; })) book->amount = quality;
    showLimits();
}

void ItemConsumerForCardExp::showLimits() {
    const auto rows = scrollView->GetObjects();
    // Stops at the shorter list, as there may be fewer rows than books.
    for (int i = 0; i < std::min(consumer.count(), rows.count()); i++)
        componentOf<UIChangeQuality>(rows[size_t(i)]->object()).UpdateQualityMax(GetAvailableItemMax(i));
    showSum();
}

void ItemConsumerForCardExp::showSum() {
    // What overshoots is not shown as gained: books worth 1200 with a limit of 950 count as 950 in
    // the preview and in the gold displayed.
    const int add = std::min(expRealMax, chosenExp());
    goldRow->Setup(gold, add);
    showPayment(New<Stuff>(gold->id, add * gold->amount));
    expPreview->UpdateUI(add, true);
    const auto info = CardData::GetInstance()->GetDataInfo(card->id);
    const auto statsWith = [&](int experience) {
        // A clone, so that the player's own card keeps its experience. The present stats take the
        // same way with 0 added, so the two differ by the experience alone.
        const auto copy = card->Clone().as<Card>();
        copy->experience += experience;
        const CardData::Information::GetStatusInput input(copy, true);
        return AbilityStatus::ParseToInt(info->cardType == 0 ? info->GetStatus_all(input)
                                                             : info->GetStatus_base(input));
    };
    showChange(statsWith(0), statsWith(add));
    // The base Setup hides this, because the request carries no stats.
    changeAbility->object().active(true);
    showOk();
}

void ItemConsumerForCardExp::ClearAll() {
    for (const auto& book : consumer) book->amount = 0;
    // Builds the rows again with new maximums and ends in showSum(), so the totals follow.
    startTask(InitializeUI());
}

void ItemConsumerForCardExp::Ok() {
    // Setup passes no OK callback to the base class. It is put in here, just before spend() calls
    // it, and reads the list with the amounts chosen by then.
    request.okCB = [this] { okCB_select(consumer); };
    spend();
}
