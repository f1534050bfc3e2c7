/*
 * Setup picks the kind of reset, onEnabled works out when it comes by the server's clock, and draw
 * shows what is left. onFixedStep repeats draw at the pace that draw itself has set.
 */
#include "ui/counters/ui_reciprocal.h"

#include "engine/frame/game_clock.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "ui/counters/rest_text.h"

DEFINE_COMPONENT(UIReciprocal)

void UIReciprocal::Setup(EndTimeType type) {
    timeType = type;
    endTime = {};
    if (type == EndTimeType::None) return;
    // An object that is already active would not be enabled again, so the new end is worked out
    // here.
    if (object().isActiveInScene()) return onEnabled();
    object().active(true);
}

// The server's clock comes with its replies.
void UIReciprocal::onCreated() {
    ClientData::whenChanged(*this, [this] {
        if (isOn() && !endTime.isUnset()) draw();
    });
}

void UIReciprocal::onEnabled() {
    if (timeType == EndTimeType::None) return object().active(false);
    if (endTime.isUnset()) endTime = nextReset(timeType, ServerClock::serverTime());
    draw();
}

void UIReciprocal::draw() {
    TimeSpan left = endTime - ServerClock::serverTime();
    if (left < TimeSpan()) {
        // The first end that passes is replaced by the next reset; a later one hides the object.
        if (std::exchange(wasRenewed_, true)) return object().active(false);
        endTime = nextReset(timeType, ServerClock::serverTime());
        left = endTime - ServerClock::serverTime();
    }
    update_second = left.totalHours() < 1 ? 1 : 60;
    timeLabel->text(restText(left));
}

void UIReciprocal::onFixedStep() {
    timer_second += GameClock::kFixedStep;
    if (timer_second < update_second) return;
    timer_second = 0;
    draw();
}
