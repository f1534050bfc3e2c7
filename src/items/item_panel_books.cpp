// Experience books are read by a companion: first the player chooses who, then how many.
#include "cards/card_selector.h"
#include "items/item_consumer_for_card_exp.h"
#include "items/item_panel.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/use_item_cache.h"

// A null result means there is no use from here, and callers show or hide their buttons by it. The
// callback ignores which book was tapped, because the later dialog offers all books for the card.
Callback<Shared<ItemData::Information>> ItemPanel::useOf(const ItemData::Information& info) {
    const bool isBook =
        info.usage == int(ItemData::UsageType::Consumables) && info.param1 == ItemParam_Consumable::ADD_CARD_EXP;
    if (!isBook) return nullptr;
    return On(this, [this](const auto&) { chooseReader(); });
}

// Compares the card's highest level now with the one it would have at the full limit from its
// master data. If those were 40 and 60, the answer is true; for a card already at that limit both
// are equal and it is false. The limit is raised on a clone, so the player's own card stays as it
// is.
static bool gainsLevelsFromLimits(const Shared<Card>& card) {
    const CardData& cards = *CardData::GetInstance();
    const auto info = cards.GetDataInfo(card->id);
    if (!info) return false;
    const auto unlimited = card->Clone().as<Card>();
    unlimited->limit = info->limit;
    return cards.GetMaxLevel(unlimited, false) > cards.GetMaxLevel(card, false);
}

// Offers only unit cards below their present highest level. The callback reads chosen[0], so it
// relies on the picker reporting at least one card.
void ItemPanel::chooseReader() {
    const auto picker = LobbyMode::GetCardSelectorUI();
    if (!picker) return;
    List<Text> readers = kEmpty;  // those who can still learn
    for (const auto& card : ClientData::instance->myCards)
        if (card->cardType == int(CardData::Type::Unit) &&
            card->GetLevel() < CardData::GetInstance()->GetMaxLevel(card, false))
            readers.add(card->assetID);
    picker->Setup(CardSelector::Type::OTHER, readers, kEmpty, 1, false, "2_lobby_item_selectCard_cardExp",
                  On(this, [this](const List<Text>& chosen) { chooseBooks(chosen[0]); }), nullptr);
    // The "done" hint is set only when raising limits would not help a single card; otherwise an
    // empty list keeps the hint it has.
    if (!ClientData::instance->myCards.any(gainsLevelsFromLimits))
        picker->SetEmptyHint("2_lobby_item_selectCard_cardExp_done");
    picker->Open();
}

void ItemPanel::chooseBooks(const Text& cardID) {
    const auto chosen = [this, cardID](const List<Shared<Stuff>>& books) { read(cardID, books); };
    // Kept so that read can hide the dialog later; each further round replaces it.
    reading_ = ItemConsumerForCardExp::OpenItemConsume_CardExp(cardID, On(this, chosen), nullptr, true);
}

// The dialog stays for the next ones, unless nobody knows what the server has done.
void ItemPanel::read(const Text& cardID, const List<Shared<Stuff>>& books) {
    // The request below is passed neither the card nor the books, so they are left in
    // UseItemCache. Clearing comes first, or books of an earlier round would be added to these.
    // Books with amount 0 were offered but not chosen.
    UseItemCache::Clear();
    UseItemCache::assetID = cardID;
    for (const auto& book : books)
        if (book->amount > 0) UseItemCache::stuffs.add(book);
    const auto stop = On(this, [this] {
        if (reading_) reading_->object().active(false);
        SortNFilterCB();
    });
    // The list is refreshed first, then the dialog is opened anew for the same card.
    const auto goOn = On(this, [this, cardID] {
        SortNFilterCB();
        chooseBooks(cardID);
    });
    // When ShowReplyPage returns true, the dialog is hidden and goOn has been handed to that page;
    // otherwise the next round starts at once.
    const bool isSent = ServerRequest::run(
        this, {.failedCaption = "2_lobby_closeNotify", .action = "2_lobby_closeNotify", .close = stop},
        [](const auto& reply) { return ServerAPI::UseItem(UseItemType::USE, reply); },
        [stop, goOn](const ServerReply& reply) { LobbyMode::ShowReplyPage(reply, goOn) ? stop() : goOn(); }, goOn);
    if (!isSent) goOn();
}
