#pragma once
#include "masterdata/card_data.h"

// The places of a team: asset ids of the members, and at the same positions of the memories that go along with them.
// An empty id is a free place.
struct TeamPlaces {
    List<Text> members, memoryCards;

    // Copies that have at least so many places.
    TeamPlaces(const List<Text>& members, const List<Text>& memoryCards, int size);

    // Who stands elsewhere already changes places, and takes the memory along. None leaves the place free.
    void put(CardData::Type kind, int place, const Text& assetID);
    // All of them anew. No list of memories: who stays keeps his own, and who replaces somebody takes over the other's.
    void replace(const List<Text>& newMembers, const List<Text>& newMemories);
    // Somebody always leads: the rest of the first wave moves up, or else whoever comes next takes the lead.
    void fillLead(int waveSize);
    void trim(int size);

    bool isEmpty() const { return !members.any(isTaken); }
    static bool isTaken(const Text& assetID) { return !assetID.empty(); }
};

// The owned cards that may take a place. `inPlace` is the one that stands there, `taken` all of that kind. A limit of
// the members' cost leaves out who is too expensive; -1: there is none.
List<Text> offersForPlace(CardData::Type kind, const Shared<Card>& inPlace, const List<Text>& taken, int costMax);

Text idAt(const List<Text>& assetIDs, int place);  // empty beyond the end
Shared<Card> ownedCard(const Text& assetID);
std::string ownedNames(const List<Text>& assetIDs);  // "Pip, Nori"
bool isOfKind(const Card& card, CardData::Type kind);
