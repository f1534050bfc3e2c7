/*
 * Collects the cards named by a campaign's benefits, sorts them by rate and keeps each card once.
 */
#include "quests/campaigns/bonus_cards.h"

#include <algorithm>

#include "net/benefit.h"
#include "net/campaign_info.h"
#include "net/client_data.h"

List<BonusCard> bonusCardsOf(const CampaignInfo& campaign) {
    std::vector<BonusCard> cards;
    for (const int id : campaign.benefits) {
        const auto benefit = ClientData::instance->GetBenefitByID(id);
        if (!benefit) continue;
        // Only the first item counts, and it applies to each card of the benefit.
        const int item = benefit->paramArray3.empty() ? 0 : benefit->paramArray3[0];
        for (const int card : benefit->paramArray4) cards.push_back({card, benefit->rate, item});
    }
    // Must come before the duplicates are dropped: a card with rates 1.2 and 1.5 keeps 1.5.
    std::ranges::stable_sort(cards, [](const BonusCard& a, const BonusCard& b) { return a.rate > b.rate; });
    List<BonusCard> once = kEmpty;  // by what favours them most
    for (const BonusCard& card : cards)
        if (!once.any([&](const BonusCard& other) { return other.id == card.id; })) once.add(card);
    return once;
}
