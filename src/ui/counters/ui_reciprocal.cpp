#include "ui/counters/ui_reciprocal.h"

#include "engine/frame/game_clock.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "ui/counters/rest_text.h"

DEFINE_COMPONENT(UIReciprocal)

static constexpr Zone kServerZone = Zone::hours(8);

void UIReciprocal::Setup(EndTimeType type) {
    timeType = type;
    endTime = {};
    if (type == EndTimeType::None) return;
    if (object().isActiveInScene()) return onEnabled();
    object().active(true);
}

DateTime UIReciprocal::nextReset(EndTimeType type, DateTime now) {
    const DateParts today = now.parts(kServerZone);
    if (type == EndTimeType::NextMonth) return DateTime::of(today.year, today.month + 1, 1, 0, 0, 0, kServerZone);
    const int days = type == EndTimeType::NextDay || today.weekday == 0 ? 1 : 8 - today.weekday;
    return DateTime::of(today.year, today.month, today.day + days, 0, 0, 0, kServerZone);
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
