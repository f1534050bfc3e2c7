/*
 * Keeps the chips within the rules and the player's coins, and turns them into a play. The places
 * hold the counts, and each sum is taken from them anew.
 */
#include "minigames/casino/casino_table.h"

#include "core/caption.h"
#include "minigames/casino/casino_bet_area.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(CasinoTable)

int CasinoTable::chips() const {
    int sum = 0;
    for (const auto& area : BetAreas()) sum += area->betCount();
    return sum;
}

bool CasinoTable::TakesBet(const CasinoBetArea& area) const {
    if (!canPlay || area.betCount() >= Limit()) return false;
    // Includes the chip about to be laid: with 4 down at 100 each, 499 coins do not pay for a
    // fifth.
    const bool canPay = (chips() + 1) * OneBetCoin() <= coins();
    if (!canPay) TellFewCoins();
    return canPay;
}

void CasinoTable::Bet() {
    if (!canPlay || chips() == 0) return;
    // Places without chips are left out of what is sent.
    Map<Text, int> bets = kEmpty;
    for (const auto& area : BetAreas())
        if (area->betCount() > 0) bets.set(area->ID, area->betCount());
    Play(bets);
}

void CasinoTable::ClearAll() {
    for (const auto& area : BetAreas()) area->Clear();
    Refresh();
}

void CasinoTable::Ready() {
    // The chips of the last play go first, so the next begins with an empty table.
    ClearAll();
    CasinoGame::Ready();
}

void CasinoTable::Refresh() {
    CasinoGame::Refresh();
    const int total = chips() * OneBetCoin();
    for (const auto& label : BetTotal) label->text(Caption::Get("2_lobby_casino_race_bet", total));
    limits->text(Caption::Get("2_lobby_casino_limits", OneBetCoin(), Limit()));
    for (const auto& button : {BetButton, UnBetButton}) button->SetStateCustom(canPlay && total > 0);
}
