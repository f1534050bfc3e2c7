/*
 * Counts the chips on one area and draws them. RaiseBet asks the table above it first, and a
 * refusal changes nothing.
 */
#include "minigames/casino/casino_bet_area.h"

#include "core/system_sfx.h"
#include "minigames/casino/casino_table.h"

DEFINE_COMPONENT(CasinoBetArea)

void CasinoBetArea::RaiseBet() {
    CasinoTable* const table = object().getInParents<CasinoTable>();
    if (!table || !table->TakesBet(*this)) return;
    betCount_++;
    SystemSFX::GetInstance()->Play("chip");
    Display();
    table->Refresh();
}

void CasinoBetArea::Clear() {
    betCount_ = 0;
    WinObject->active(false), LostObject->active(false);
    Display();
}

void CasinoBetArea::Display() const {
    // With 5 icons and 7 chips all 5 are on, while the amount below still counts 7.
    for (int i = 0; i < BetsIcons.count(); i++) BetsIcons[i]->active(i < betCount_);
    Chosen->active(betCount_ > 0);
    Empty->active(betCount_ == 0);
    const CasinoTable* const table = object().getInParents<CasinoTable>();
    amount->object().active(betCount_ > 0);
    // Three chips at 100 coins show 300.
    amount->text(table ? betCount_ * table->OneBetCoin() : 0);
}
