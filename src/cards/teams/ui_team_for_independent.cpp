/*
 * Leaves a team in its owner's hands: the base draws from the lists given to Setup, changes go
 * back into those lists, and changedCB then tells the owner.
 */
#include "cards/teams/ui_team_for_independent.h"

DEFINE_COMPONENT(UITeamForIndependent)

void UITeamForIndependent::Setup(const List<Text>& member, const List<Text>& memories, int memMax, OfferOne one,
                                 OfferAll all) {
    memberList = member == nullptr ? kEmpty : member;
    memoryCardList = memories == nullptr ? kEmpty : memories;
    memMax_ = memMax == -1 ? Members.count() : memMax;
    overwriteGetExchangeOne = std::move(one), overwriteGetExchangeAll = std::move(all);
    // While the page is off nothing is drawn here; onEnabled does it later.
    if (isOn()) UpdateTeamList();
}

void UITeamForIndependent::changeTeam(const TeamPlaces& changed) {
    // The contents are replaced, not the lists, so the owner sees the new team by the time
    // changedCB runs.
    memberList.items() = changed.members.items();
    memoryCardList.items() = changed.memoryCards.items();
    UpdateTeamList();
    changedCB();
}

List<Text> UITeamForIndependent::GetExchangeOneForOverride(const Shared<Card>& inPlace) const {
    return overwriteGetExchangeOne ? overwriteGetExchangeOne(inPlace, memberList)
                                   : UITeam::GetExchangeOneForOverride(inPlace);
}

List<Text> UITeamForIndependent::GetExchangeAllForOverride() const {
    return overwriteGetExchangeAll ? overwriteGetExchangeAll() : UITeam::GetExchangeAllForOverride();
}
