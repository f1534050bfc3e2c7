/*
 * Keeps the cards that pass the filters and sorts them by a text key that GetSortUID makes for
 * each.
 */
#include "cards/listed_cards.h"

#include <algorithm>

#include "engine/text/compare.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

List<ListedCard> listedCards(const List<Shared<Card>>& cards, const UISortNFilterHint& sorting) {
    std::vector<ListedCard> listed;
    for (int i = 0; i < cards.count(); i++) {
        const Shared<Card>& card = cards[size_t(i)];
        const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
        // Null cards and ids without a row are dropped before the filters are asked.
        if (!info || !info->CanDisplay(sorting.filterList, card, sorting.isIntersection)) continue;
        ListedCard& row = listed.emplace_back();
        row.card = card;
        row.uid = info->GetSortUID(sorting.sortType, i, card, row.value);
    }
    const bool isAscending = sorting.order == SortOrder::ASCENDING;
    // The sort is not stable, so cards with equal keys have no fixed order among themselves.
    std::ranges::sort(listed, [&](const ListedCard& a, const ListedCard& b) {
        const int order = compareText(a.uid, b.uid);
        return isAscending ? order < 0 : order > 0;
    });
    return List(std::move(listed));
}
