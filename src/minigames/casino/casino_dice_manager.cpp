/*
 * Runs the dice page: fills in the rates, plays a throw, and lowers the cup again. ShowResult
 * raises the cup and sets isCupUp, Ready starts it down, and until the flag is cleared Refresh
 * keeps the bet button off.
 */
#include "minigames/casino/casino_dice_manager.h"

#include <algorithm>

#include "core/system_sfx.h"
#include "engine/text/format.h"
#include "net/server_request.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(CasinoDiceManager)

static constexpr double kCupSeconds = 1.4;  // it takes to rise, and to come down again
static constexpr int kMostChips = 10;

List<Ref<CasinoBetArea>> CasinoDiceManager::BetAreas() const {
    List<Ref<CasinoBetArea>> all = kEmpty;
    for (const auto& area : areas) all.add(area);
    return all;
}

// A setting of 25 gives 10, one of 5 stays 5.
int CasinoDiceManager::Limit() const { return std::min(settings()->limit, kMostChips); }

void CasinoDiceManager::ReadTable(const ServerReply& reply) {
    const auto table = reply.read<APIData::GetCasinoData_dice>()->casinoData;
    // Matched by position. Where the two lists differ in length the rest is left alone, so an area
    // beyond the table keeps its old rate.
    for (int i = 0; i < std::min(table.count(), areas.count()); i++)
        areas[size_t(i)]->Rate->text(format("×{0}", table[size_t(i)]->pay));
}

void CasinoDiceManager::SetDice(int a, int b) {
    Dice1->spriteName(format("0{0}", a));
    Dice2->spriteName(format("0{0}", b));
    sum->text(format("{0} + {1} = {2}", a, b, a + b));
}

Routine CasinoDiceManager::ShowResult(Shared<CasinoResult> won) {
    // Set before the cup rises, so the new dice are there when it opens.
    SetDice(won->dice1, won->dice2);
    isCupUp = true;
    DiceAnimation->crossFade("dice_open", 0.1f);
    SystemSFX::GetInstance()->Play("dice");
    co_await Wait::seconds(kCupSeconds);
    const Text total = toText(won->dice1 + won->dice2);
    // The ID is compared as text: 3 and 4 light the area "7", and the others are marked lost
    // whether or not they hold a chip.
    for (const auto& area : areas) area->ID == total ? area->Win() : area->Lose();
    const bool hasWon = won->amount > 0;
    hasWon ? host->Cheer() : host->Comfort();
    Speak(hasWon ? win : lose);
    SystemSFX::GetInstance()->Play(hasWon ? "reward" : "down");
    co_await Wait::seconds(1);
    ShowPrize(won->id, won->amount);
    co_await Wait::seconds(2);
}

void CasinoDiceManager::Reset() {
    isCupUp = false;
    CasinoTable::Reset();
    DiceAnimation->play("dice_idle");
}

void CasinoDiceManager::Refresh() {
    CasinoTable::Refresh();
    // After the base, whose own state for the button this overrides.
    if (isCupUp) BetButton->SetStateCustom(false);
}

void CasinoDiceManager::Ready() {
    CasinoTable::Ready();
    DiceAnimation->crossFade("dice_idle", 0.2f);
    // The cup is still down when the table has just come or a request failed, and then there is
    // nothing to wait for.
    if (!isCupUp) return;
    // The flag outlasts the call by the 1.4 seconds of the way down; the second Refresh then no
    // longer holds the button.
    callLater("cup", kCupSeconds, On(this, [this] {
                  isCupUp = false;
                  Refresh();
              }));
    Refresh();
}
