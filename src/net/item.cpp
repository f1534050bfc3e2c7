/*
 * Turns the end times that stacks and passes carry as text into values when first asked, and keeps
 * them. The text therefore has to be final before the first call.
 */
#include "net/item.h"

#include "core/time_period.h"
#include "net/server_clock.h"

DEFINE_RECORD(Item)
DEFINE_RECORD(Qualify)

DateTime Item::GetEndTime() const {
    // A lasting stack has no text to parse, so its time stays unset on each call.
    if (endTime_.isUnset() && !endTime.empty()) DateTime::parse(endTime, endTime_);
    return endTime_;
}

bool Item::CanDisplay(const List<Text>& filterList, bool isDisplayZero, const Shared<ItemData::Information>& info,
                      bool isIntersection) const {
    // A stack of 0 gets past this only with isDisplayZero; without its master data nothing is
    // shown.
    if (!info || (!isDisplayZero && amount <= 0)) return false;
    // The filter takes a Shared, so it gets a copy of this stack.
    return info->CanDisplay(filterList, New<Item>(*this), isIntersection);
}

Shared<TimePeriod> Qualify::GetTime() const {
    if (!time_) time_ = New<TimePeriod>("", endTime, nullptr, 0, 0, 0);
    return time_;
}
DateTime Qualify::GetEndTime() const { return GetTime()->GetEndTime(); }
// At the very moment of its end a pass no longer counts.
bool Qualify::HasQualify() const { return GetEndTime() > ServerClock::serverTime(); }
