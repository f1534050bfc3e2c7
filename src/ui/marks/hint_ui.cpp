/*
 * Shows waiting things as a mark with a number, redrawn at each fixed step, and switches a second
 * kind of mark by date.
 */
#include "ui/marks/hint_ui.h"

#include "core/caption.h"
#include "net/client_data.h"
#include "net/server_clock.h"

DEFINE_COMPONENT(HintUI)
DEFINE_COMPONENT(HintUISetByKey)
DEFINE_COMPONENT(HintNewTimeUI)

void HintUI::RefreshUI() {
    const auto show = [this](const Ref<Object>& part) {
        if (part) part->active(count > 0);
    };
    show(ui);
    if (!countLabel) return;
    show(countLabel->object());
    // The text is set only when the number changed; shown_ starts at -1, so a first 0 is written
    // too. 9 is shown as such, 10 as the limit caption.
    if (std::exchange(shown_, count) != count)
        countLabel->text(count < 10 ? toText(count) : Caption::Get("2_lobby_hint_Over_Limit"));
}

void HintUISetByKey::RefreshUI() {
    if (!key.empty()) count = ClientData::instance->myHints.get(key);
    HintUI::RefreshUI();
}

void HintNewTimeUI::RefreshUI() {
    DateTime start;
    const bool isKnown = DateTime::parse(startTime, start);
    // With 8 days, a start exactly 8 days ago is too old; one in the future still shows.
    object().active(isKnown && ServerClock::serverTime() - start < TimeSpan::ofDays(timeSpanLessThanDay));
}
