/*
 * Open and Close change the counter of their version, then Trigger makes the overlay match both
 * counters. The counters are static and go on without an overlay, so a wait counted before there
 * is one shows at the first Trigger after it exists. Open creates the overlay on demand, in the
 * lobby only.
 */
#include "ui/dialogs/ui_loading.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/effect/dissolve.h"
#include "engine/frame/game_clock.h"
#include "engine/text/format.h"
#include "engine/tween/tween_color.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"

DEFINE_COMPONENT(UILoading)

Ref<UILoading> UILoading::ins;
int UILoading::counterV0 = 0;
int UILoading::counterV1 = 0;
static int64_t hiddenAt = -1;
static const ResetStep reset([] { UILoading::counterV0 = UILoading::counterV1 = 0, hiddenAt = -1; });

void UILoading::Open(int ver) {
    count(ver, 1);
    Initialize();
    if (ins) ins->Trigger();
}

void UILoading::Close(int ver) {
    count(ver, -1);
    if (ins) ins->Trigger();
}

void UILoading::count(int ver, int by) {
    // Every version other than 1 counts as version 0.
    int& counter = ver == 1 ? counterV1 : counterV0;
    counter = std::max(0, counter + by);  // a late close, after ResetAll, must not swallow the next open
    if (ins) ins->TraceLog(ver, by > 0, counter);
}

void UILoading::ResetAll() {
    if (counterV0 > 0) {
        counterV0 = 0;
        // Doesn't touch hiddenAt, since this is no wait that another one continues.
        if (ins) ins->brighten(), ins->uiVer0->active(false);
    }
    if (counterV1 > 0) {
        counterV1 = 0;
        if (ins) ins->CloseV1();
    }
}

void UILoading::Initialize() {
    if (ins || !LobbyMode::IsInLobby()) return;
    const auto* const config = ConfigStringData::GetInstance();
    const Ref<Object> page = LobbyMode::OpenUI(config->GetConfig("x_loading_uiBundle"),
                                               config->GetConfig("x_loading_uiAsset"), false, false);
    // The page's onCreated sets ins, which Open reads next; without a page the wait is merely
    // counted.
    if (page) page->active(true);
}

void UILoading::TraceLog(int ver, bool isOpen, int counter) const {
    if (tracingCounter) logWarning(format("ver:{0} {1}= {2}", ver, isOpen ? "+" : "-", counter));
}

void UILoading::Trigger() {
    // wasOpen has to be read before the object is switched below. A close in frame 120 sets
    // hiddenAt to 120: an open in that frame lets the darkness go on, one in frame 121 restarts
    // it.
    const bool isOpen = counterV0 > 0, wasOpen = uiVer0->active();
    // What follows another wait in the same frame goes on with it: two dark moments in a row would flicker.
    if (isOpen && !wasOpen && hiddenAt != GameClock::frame()) darkness->restart();
    if (wasOpen && !isOpen) hiddenAt = GameClock::frame(), brighten();
    uiVer0->active(isOpen);
    if (!uiVer1) return;
    uiVer1->object().active(counterV1 > 0);
    if (counterV1 == 0) CloseV1();
    // At a count of 2 or more neither branch runs, so a further open doesn't disturb the fade.
    if (counterV1 == 1) OpenV1();
}

// What comes after a long wait doesn't flash up.
void UILoading::brighten() const {
    if (darkness->value() > 0) Dissolve::begin();
}

void UILoading::OpenV1() {
    // Only a fully visible sprite starts from nothing; a fade still under way goes on from the
    // alpha it has reached.
    if (uiVer1->alpha() == 1) uiVer1->alpha(0);
    TweenAlpha::Begin(uiVer1->object(), uiVer1_speed, 1);
}

void UILoading::CloseV1() {
    if (uiVer1->alpha() == 0) uiVer1->alpha(1);
    TweenAlpha::Begin(uiVer1->object(), uiVer1_speed, 0);
}
