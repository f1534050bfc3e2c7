#pragma once
#include "minigames/casino/casino_game.h"

class CasinoBetArea;
class UIButton;

// A game on whose places the player puts chips. They cannot be more than the rules and the player's coins allow.
class CasinoTable : public CasinoGame {
    COMPONENT(CasinoTable, CasinoGame)
public:
    SLOTS(UILabel, BetTotal);
    SLOT(UILabel, limits);  // what a chip costs, and how many may lie on one place
    SLOT(UIButton, BetButton);
    SLOT(UIButton, UnBetButton);
    OPERATION(Bet)
    OPERATION(ClearAll)

    void Bet();
    void ClearAll();
    bool TakesBet(const CasinoBetArea& area) const;  // one chip more; tells when the player has none left
    int OneBetCoin() const { return settings()->consume; }
    void Refresh() override;

protected:
    virtual List<Ref<CasinoBetArea>> BetAreas() const = 0;
    virtual int Limit() const = 0;  // chips on one place
    void Reset() override { ClearAll(); }
    void Ready() override;

private:
    int chips() const;
};
