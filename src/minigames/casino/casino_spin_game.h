#pragma once
#include "minigames/casino/casino_game.h"

class UIButton;

// A game that one starts without bets, some times a day for nothing.
class CasinoSpinGame : public CasinoGame {
    COMPONENT(CasinoSpinGame, CasinoGame)
public:
    SLOT(UITemplateCard, coin_consume);
    SLOT(Object, freeDice);
    SLOT(UILabel, freeDiceTimes);
    SLOT(UIButton, SpinBtn);
    OPERATION(Spin)

    void Spin();

protected:
    bool HasFreePlay() const { return settings()->RestDailyTimes() > 0; }
    bool CanPay() const { return HasFreePlay() || coins() >= settings()->consume; }
    void Refresh() override;
};
