#pragma once
#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

class UISortNFilterHint;
struct Card;

// A card as a list shows it.
struct ListedCard {
    Shared<Card> card;
    Text uid;           // of its row: lists that sort by it keep the order
    double value = -1;  // the number that it is sorted by, to be shown beside it; -1: none
};

// What every list of cards shows: those that pass the player's filters, in the player's order.
//
//   list->CreateRecycle<UICard>(listedCards(ClientData::instance->myCards, *sorting), ...);
List<ListedCard> listedCards(const List<Shared<Card>>& cards, const UISortNFilterHint& sorting);
