/*
 * Starts plays that need no bets, and shows whether the next one is free or costs coins.
 */
#include "minigames/casino/casino_spin_game.h"

#include "core/caption.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(CasinoSpinGame)

void CasinoSpinGame::Spin() {
    // While no play can begin, a press is ignored, without a word about coins.
    if (canPlay) CanPay() ? Play() : TellFewCoins();
}

void CasinoSpinGame::Refresh() {
    CasinoGame::Refresh();
    const CampaignInfo::Casino& rules = *settings();
    coin_consume->Setup(0, New<Stuff>(coinID(), rules.consume), nullptr, "");
    // Price and free sign exclude each other: just one of them is visible.
    coin_consume->object().active(!HasFreePlay());
    freeDice->active(HasFreePlay());
    if (rules.HasDailyLimit(true))
        freeDiceTimes->text(Caption::Get(format("x_playForFree_{0}", int(rules.playLogType)), rules.RestDailyTimes()));
    SpinBtn->SetStateCustom(canPlay);
}
