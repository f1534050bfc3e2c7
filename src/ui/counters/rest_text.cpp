/*
 * Chooses the caption by the largest unit that is above zero, so seconds appear only below an
 * hour.
 */
#include "ui/counters/rest_text.h"

#include "core/caption.h"

std::string restText(TimeSpan rest) {
    if (rest.days() > 0) return Caption::Get("ui_rest_days", rest.days(), rest.hours());
    if (rest.hours() > 0) return Caption::Get("ui_rest_hours", rest.hours(), rest.minutes());
    return Caption::Get("ui_rest_minutes", rest.minutes(), rest.seconds());
}
