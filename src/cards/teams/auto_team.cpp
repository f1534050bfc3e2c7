/*
 * Fills a team from the player's own cards by a greedy choice. Open keeps the page and its cost
 * limit; OK reads the toggles, lets bestCards rank the cards, lets best take from that ranking
 * within count and cost, and spreads the ids over the places before the page's SelectCardCB gets
 * them. Open has to come first, since without a page OK merely closes the dialog. ForExpedition is
 * a separate choice that goes by level, tags and experience.
 */
#include "cards/teams/auto_team.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "cards/teams/ui_team.h"
#include "core/caption.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_COMPONENT(AutoTeam)

void AutoTeam::Open(UITeam& page, int costMax) {
    Team = &page, teamCostMax = costMax;
    costHint->text(costMax == -1 ? "" : Caption::Get("2_lobby_teamAuto_cost", costMax));
    object().active(true);
}

void AutoTeam::OK() {
    Close();
    if (!Team) return;
    const auto priority = UIToggleMagic->value()    ? Priority::Magic
                          : UIToggleAttack->value() ? Priority::Attack
                                                    : Priority::Balance;
    const List<Shared<Card>> cards = bestCards(priority);
    const auto chosen = std::ranges::find_if(elementToggles.items(), [](const auto& t) { return t && t->value(); });
    // With no toggle on, find_if gives the end, so the index equals the count and anyElement
    // holds.
    const int element = int(chosen - elementToggles.items().begin());
    const bool anyElement = element == elementToggles.count();
    const auto isOfElement = [=](const Card& card) {
        return anyElement || CardData::GetInstance()->GetDataInfo(card.id)->elem == element;
    };
    // Prefers memories whose own cost is within the team's limit; their sum is held down by
    // memoryCardCostMax instead.
    const auto isCheap = [this](const Card& card) { return teamCostMax == -1 || card.GetCost() <= teamCostMax; };
    const List<Text> members = best(cards, CardData::Type::Unit, Team->memberMax(), teamCostMax, isOfElement);
    const auto spread = [this](const List<Text>& ids) { return spreadOver(Team->battles(), ids); };
    if (!Team->hasMemoryCard()) return Team->SelectCardCB(spread(members));
    // No more memories than members, and both lists go through the same spread, so the n-th memory
    // lands beside the n-th member.
    const auto memories = best(cards, CardData::Type::MemoryCard, members.count(), memoryCardCostMax, isCheap);
    Team->SelectCardCB(spread(members), spread(memories));
}

List<Text> AutoTeam::spreadOver(const List<int>& battles, const List<Text>& ids) {
    std::map<int, int> taken;
    std::vector<std::pair<int, int>> places;  // how many stand there already, and the place
    // Counts up within a battle: for battles {0,0,1,1} the pairs are (0,0), (1,1), (0,2), (1,3).
    // Sorted, they give the places 0, 2, 1, 3, so the two best ids lead the two battles. There
    // must be no more ids than places.
    for (int i = 0; i < battles.count(); i++) places.emplace_back(taken[battles[size_t(i)]]++, i);
    std::ranges::sort(places);
    const TeamPlaces team(kEmpty, kEmpty, battles.count());
    for (size_t i = 0; i < ids.size(); i++) team.members[size_t(places[i].second)] = ids[i];
    return team.members;
}

// Each character and memory once, the preferred ones before the others. Who is too expensive is left out, and somebody
// cheaper may still fit.
List<Text> AutoTeam::best(const List<Shared<Card>>& cards, CardData::Type kind, int most, int costMax,
                          const std::function<bool(const Card&)>& isPreferred) {
    List<Text> taken = kEmpty;
    List<int> known = kEmpty;
    int cost = 0;
    for (const bool preferred : {true, false}) {
        for (const auto& card : cards) {
            if (taken.count() == most) return taken;
            if (!isOfKind(*card, kind) || known.contains(card->id) || isPreferred(*card) != preferred) continue;
            // With a limit of 10 and costs of 6, 5 and 4 the first is taken, the second would make
            // 11 and is passed over, the third fits.
            if (costMax != -1 && cost + card->GetCost() > costMax) continue;
            cost += card->GetCost();
            known.add(card->id), taken.add(card->assetID);
        }
    }
    return taken;
}

List<Shared<Card>> AutoTeam::bestCards(Priority priority) {
    struct Rated {
        Shared<Card> card;
        double first;  // what the player asks for
        int power;
    };
    std::vector<Rated> rated;
    for (const auto& card : ClientData::instance->myCards) {
        const auto info = CardData::GetInstance()->GetDataInfo(card->id);
        if (!info) continue;
        const AbilityStatus::ForDouble stats = info->GetStatus_all(card);
        // For balance this is 0 for everybody, so power decides.
        const double first = priority == Priority::Attack ? stats.atk : priority == Priority::Magic ? stats.mag : 0;
        rated.push_back({card, first, AbilityStatus::GetBP_Int(AbilityStatus::ParseToInt(stats))});
    }
    std::ranges::sort(rated, [](const Rated& a, const Rated& b) {
        // The swapped sides put higher values first; the asset id stays ascending and settles
        // ties, so equal cards keep a fixed order.
        return std::tie(b.first, b.power, a.card->assetID) < std::tie(a.first, a.power, b.card->assetID);
    });
    List<Shared<Card>> best = kEmpty;
    for (const Rated& r : rated) best.add(r.card);
    return best;
}

List<Text> AutoTeam::ForExpedition(const ExpeditionData::Information& expedition, const List<Text>& offered,
                                   int memberMax) {
    std::vector<Shared<Card>> cards;
    for (const Text& id : offered)
        if (const Shared<Card> card = ownedCard(id); card && card->GetLevel() >= expedition.level)
            cards.push_back(card);
    // Stable, so equal experience keeps the order in which they were offered.
    std::ranges::stable_sort(cards, std::greater(), [](const Shared<Card>& card) { return card->experience; });
    const auto fits = [](const Card& card, int tag) {
        const auto info = CardData::GetInstance()->GetDataInfo(card.id);
        return tag == -1 || (info && info->tag().contains(tag));
    };
    List<Text> members = kEmpty;
    for (size_t place = 0; int(place) < memberMax; place++) {
        const int tag = place < expedition.limitTag.size() ? expedition.limitTag[place] : -1;
        const auto found = std::ranges::find_if(cards, [&](const Shared<Card>& card) { return fits(*card, tag); });
        // Stops at the first place that nobody fits rather than leaving a gap, so the n-th id
        // belongs to the n-th place.
        if (found == cards.end()) break;
        members.add((*found)->assetID);
        cards.erase(found);
    }
    return members;
}
