#pragma once
#include "cards/teams/ui_team.h"

// A team whose owner keeps the lists and does the saving, such as that of an expedition.
//
//   prepareUI->Setup(expedition->member, kEmpty, 3, On(this, ...), On(this, ...));
class UITeamForIndependent : public UITeam {
    COMPONENT(UITeamForIndependent, UITeam)
public:
    using OfferOne = std::function<List<Text>(const Shared<Card>& inPlace, const List<Text>& teammates)>;
    using OfferAll = std::function<List<Text>()>;

    // Changes are written into these lists. -1: as many members as there are places. Without offers of its owner's, all
    // cards are offered.
    void Setup(const List<Text>& member, const List<Text>& memberMemoryCards, int memMax, OfferOne one = nullptr,
               OfferAll all = nullptr);

    Callback<> changedCB;  // after each change by the player

    List<Text> GetExchangeOneForOverride(const Shared<Card>& inPlace) const override;
    List<Text> GetExchangeAllForOverride() const override;
    int memberMax() const override { return memMax_; }

protected:
    void changeTeam(const TeamPlaces& changed) override;

private:
    OfferOne overwriteGetExchangeOne;
    OfferAll overwriteGetExchangeAll;
    int memMax_ = 0;
};
