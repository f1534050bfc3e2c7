/*
 * Rolls the reels, puts the server's signs on them and celebrates a win, and can go on playing by
 * itself. After a shown play GoOn starts the next while isAuto holds. Refresh drops isAuto when
 * the player cannot pay, and Reset and Ready drop it in any case.
 */
#include "minigames/casino/casio_slot_manager.h"

#include <algorithm>

#include "core/caption.h"
#include "core/system_sfx.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "net/server_request.h"
#include "ui/controls/ui_button.h"
#include "ui/movers/tween_shake.h"

DEFINE_COMPONENT(CasinoSlotWheel)
DEFINE_COMPONENT(CasioSlotManager)

static constexpr int kSigns = 7;
static constexpr float kShake = 10, kRollSeconds = 2.7f;

void CasinoSlotWheel::Show(int payLine) {
    // The signs off the pay line are random and say nothing about the result.
    for (int i = 0; i < Slots.count(); i++)
        Slots[i]->spriteName(toText(i == kPayLine ? payLine : Random::range(1, kSigns + 1)));
}

void CasioSlotManager::refresh(int a, int b, int c) {
    // One sign for each reel, so wheel may hold three at most.
    const int signs[] = {a, b, c};
    for (int i = 0; i < wheel.count(); i++) wheel[i]->Show(signs[i]);
}

void CasioSlotManager::Reset() {
    isAuto = false;
    refresh(1, 1, 1);
    ShowLights(false);
    Ani->play("reels_rolling", kRollSeconds);  // a page that was left while they turned
    CasinoSpinGame::Reset();
}

void CasioSlotManager::ReadTable(const ServerReply& reply) {
    const auto table = reply.read<APIData::GetCasinoData_slot>()->casinoData;
    // The shorter of table and labels sets the end, and a line that pays 0 leaves its label as it
    // was.
    for (int i = 0; i < std::min(table.count(), items.count()); i++)
        if (table[i]->pay != 0) items[i]->text(format("{0:#,0}", table[i]->pay));
}

void CasioSlotManager::ShowLights(bool hasWon) {
    NormalLight->active(!hasWon);
    JPLight->active(hasWon);
    // Closed even for a win: ShowResult opens it half a second after the lights, once the amount
    // is in.
    WinPanel->active(false);
}

Routine CasioSlotManager::ShowResult(Shared<CasinoResult> won) {
    HandelAni->play("handle_start");
    TweenShake::Begin(*Machine, 3, kShake, 1);
    Ani->play("reels_rolling");
    SystemSFX::GetInstance()->Play("lever");
    SystemSFX::GetInstance()->Play("reels");
    co_await Wait::seconds(1);
    HandelAni->crossFade("handle_normal", 0.3f);
    co_await Wait::seconds(0.5);
    // The signs change 1.5 seconds into the roll, while the reels turn. The 1.2 seconds that
    // follow complete the 2.7 of kRollSeconds before a win is shown.
    refresh(won->symbol[0], won->symbol[1], won->symbol[2]);
    co_await Wait::seconds(1.2);
    if (won->amount > 0) {
        TweenShake::Begin(*Machine, 1, kShake, 1);
        ShowLights(true);
        co_await Wait::seconds(0.5);
        WinLabel->text(format("{0:#,0}", won->amount));
        WinPanel->active(true);
        SystemSFX::GetInstance()->Play("coins");
        Speak(win);
        co_await Wait::seconds(1);
    }
    // This can end the automatic play before GoOn asks for it, as it checks whether another play
    // can be paid.
    Refresh();
    co_await Wait::seconds(1);
    ShowLights(false);
}

// --- Playing by itself

void CasioSlotManager::Auto() {
    isAuto = !isAuto;
    ShowAuto();  // and nothing else: the reels may still turn
    // Spin does nothing while a play is running; GoOn then starts the next one.
    if (isAuto) Spin();
}

void CasioSlotManager::ShowAuto() {
    AutoLabel->text(Caption::Get(isAuto ? "2_lobby_casino_autoOn" : "2_lobby_casino_autoOff"));
}

void CasioSlotManager::Refresh() {
    CasinoSpinGame::Refresh();
    // Before ShowAuto, so that the label tells the new state.
    isAuto = isAuto && CanPay();
    AutoButton->SetStateCustom(CanPay());
    ShowAuto();
}

// Not after a failure: it would only fail again.
void CasioSlotManager::Ready() {
    isAuto = false;
    CasinoSpinGame::Ready();
}

void CasioSlotManager::GoOn() {
    // The base class's Ready, because the one above would switch the automatic play off.
    CasinoSpinGame::Ready();
    if (isAuto) Spin();
}
