/*
 * Keeps the members of a team and their memories in two lists that match by position, and works
 * out which owned cards may take a place. Moving a member moves the memory at the same index with
 * him. Copies of a List share their storage, which is why sized makes a real copy, and why
 * fillLead and trim can change both lists through a loop over copies of them. ownedCard turns an
 * id into a card, or null if the player does not own it.
 */
#include "cards/teams/team_places.h"

#include "core/caption.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"

namespace {

List<Text> sized(const List<Text>& ids, int size) {
    List<Text> places(ids.copy().items());
    while (places.count() < size) places.add("");
    return places;
}

// A newcomer inherits the memory of the place only if its former member has left. From A/x, B/y to
// A, C, the newcomer C gets y; to B, C, B keeps y and C gets none.
Text memoryFor(const Text& member, int place, const TeamPlaces& before, const List<Text>& members) {
    const int own = before.members.indexOf(member);
    if (own >= 0) return idAt(before.memoryCards, own);
    return members.contains(idAt(before.members, place)) ? Text("") : idAt(before.memoryCards, place);
}

}  // namespace

// The memories get at least as many places as the members even where that list is longer than
// size, so one index serves both.
TeamPlaces::TeamPlaces(const List<Text>& members, const List<Text>& memoryCards, int size)
    : members(sized(members, size)), memoryCards(sized(memoryCards, std::max(size, members.count()))) {}

void TeamPlaces::put(CardData::Type kind, int place, const Text& assetID) {
    const bool isMember = kind == CardData::Type::Unit;
    const List<Text>& ids = isMember ? members : memoryCards;
    const size_t to = size_t(place);
    // An empty id is not searched for, as it would match some free place and swap with that.
    const int from = isTaken(assetID) ? ids.indexOf(assetID) : -1;
    if (from >= 0) {
        std::swap(ids[to], ids[size_t(from)]);
        if (isMember) std::swap(memoryCards[to], memoryCards[size_t(from)]);
        return;
    }
    ids[to] = assetID;
    // A newcomer keeps the memory that lies at the place; a freed place loses it.
    if (isMember && !isTaken(assetID)) memoryCards[to] = "";
}

void TeamPlaces::replace(const List<Text>& newMembers, const List<Text>& newMemories) {
    // Holds the old lists: the assignments below bring new ones instead of writing into these.
    const TeamPlaces before = *this;
    members = sized(newMembers, members.count());
    memoryCards = sized(newMemories, members.count());
    for (int i = 0; i < members.count(); i++) {
        const Text& member = members[size_t(i)];
        Text& memory = memoryCards[size_t(i)];
        if (!isTaken(member))
            memory = "";
        else if (newMemories == nullptr)
            memory = memoryFor(member, i, before, members);
    }
}

void TeamPlaces::fillLead(int waveSize) {
    const auto next = std::ranges::find_if(members.items(), isTaken) - members.items().begin();
    waveSize = std::min(waveSize, members.count());
    if (next == members.count()) return;
    for (const auto& ids : {members, memoryCards}) {
        const auto lead = ids.items().begin();
        // Within the first wave the places turn: free, A, B becomes A, B, free. Further back, the
        // first taken place and place 0 are swapped and the rest stays.
        next < waveSize ? void(std::rotate(lead, lead + next, lead + waveSize)) : std::swap(lead[0], lead[next]);
    }
}

void TeamPlaces::trim(int size) {
    for (const auto& ids : {members, memoryCards})
        if (ids.count() > size) ids.items().resize(size_t(size));
}

Text idAt(const List<Text>& ids, int place) { return place < ids.count() ? ids[size_t(place)] : Text(); }

Shared<Card> ownedCard(const Text& assetID) {
    if (assetID.empty()) return nullptr;
    return ClientData::instance->myCards.find([&](const auto& card) { return card->assetID == assetID; });
}

std::string ownedNames(const List<Text>& assetIDs) {
    std::string names;
    for (const Text& id : assetIDs) {
        const Shared<Card> card = ownedCard(id);
        const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
        if (info) names += (names.empty() ? "" : Caption::Get("ability_link_symbol")) + info->GetName();
    }
    return names;
}

bool isOfKind(const Card& card, CardData::Type kind) {
    const auto info = CardData::GetInstance()->GetDataInfo(card.id);
    // Whatever is not a unit counts as a memory; a card without master data is neither.
    return info && (info->cardType == int(CardData::Type::Unit)) == (kind == CardData::Type::Unit);
}

List<Text> offersForPlace(CardData::Type kind, const Shared<Card>& inPlace, const List<Text>& taken, int costMax) {
    List<Shared<Card>> cards = kEmpty;
    for (const auto& card : ClientData::instance->myCards)
        if (isOfKind(*card, kind)) cards.add(card);

    List<int> characters = kEmpty;  // no team has two of them
    int costLeft = costMax;
    for (const auto& card : cards) {
        if (!taken.contains(card->assetID)) continue;
        characters.add(card->id);
        // Who leaves gives his cost back: with a limit of 20 and members of 6, 5 and 7, replacing
        // the 5 leaves 7 to spend.
        if (card != inPlace) costLeft -= card->GetCost();
    }
    const auto isOffered = [&](const Shared<Card>& card) {
        const bool isTaken = taken.contains(card->assetID);
        if (inPlace && inPlace->id == card->id)  // another copy, or the only memory that there is
            return card != inPlace || (kind == CardData::Type::MemoryCard && cards.count() == 1);
        if (!inPlace && isTaken && kind == CardData::Type::Unit && taken.front() == card->assetID)
            return false;  // the leader leaves no empty place behind
        // Somebody already in the team may change places, whatever the cost left; another copy of
        // him may not join.
        if (characters.contains(card->id)) return isTaken;
        return costMax == -1 || card->GetCost() <= costLeft;
    };
    List<Text> offers = kEmpty;
    for (const auto& card : cards)
        if (isOffered(card)) offers.add(card->assetID);
    return offers;
}
