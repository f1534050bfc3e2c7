#include "ui/counters/rest_text.h"

#include "engine/text/format.h"

std::string restText(TimeSpan rest) {
    if (rest.days() > 0) return format("{0:0}d {1:00}h", rest.days(), rest.hours());
    if (rest.hours() > 0) return format("{0:0}h {1:00}m", rest.hours(), rest.minutes());
    return format("{0:0}m {1:00}s", rest.minutes(), rest.seconds());
}
