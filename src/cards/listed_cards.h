#pragma once
#include "masterdata/card_information.h"
#include "net/card.h"
#include "ui/lists/listed.h"

using ListedCard = Listed<Card>;

// What every list of cards shows: those that pass the player's filters, in the player's order.
//
//   list->CreateRecycle<UICard>(listedCards(ClientData::instance->myCards, *sorting), ...);
inline List<ListedCard> listedCards(const List<Shared<Card>>& cards, UISortNFilterHint& sorting) {
    return listed(*CardData::GetInstance(), cards, sorting);
}
