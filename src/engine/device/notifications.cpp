/*
 * Keeps the channels and a list of reminders sorted by time, at most kMost of them. schedule moves
 * an overdue repeating reminder into the future before it looks for its place. A reset empties
 * both lists.
 */
#include "engine/device/notifications.h"

#include <algorithm>

#include "engine/base/reset.h"

namespace {
std::vector<Notifications::Channel> known;
std::vector<Notification> waiting;
const ResetStep reset([] {
    known.clear();
    waiting.clear();
});
}  // namespace

const std::vector<Notifications::Channel>& Notifications::channels() { return known; }
void Notifications::registerChannel(Channel channel) {
    // An id occurs once: registering it again replaces the old channel and puts the new one last.
    deleteChannel(channel.id);
    known.push_back(std::move(channel));
}
void Notifications::deleteChannel(std::string id) {
    std::erase_if(known, [&](const Channel& channel) { return channel.id == id; });
}

bool Notifications::schedule(Notification notification) {
    const TimeSpan late = DateTime::now() - notification.time, repeat = notification.repeat;
    if (late > TimeSpan()) {
        if (repeat <= TimeSpan()) return false;
        // Goes to the first repeat after now. 25 minutes late with a repeat of 10 gives (2 + 1) *
        // 10 = 30, so it is due in 5 minutes.
        notification.time += TimeSpan::ofTicks((late.ticks() / repeat.ticks() + 1) * repeat.ticks());
    }
    // Reminders of the same time keep the order in which they were scheduled.
    const auto place = std::ranges::upper_bound(waiting, notification.time, {}, &Notification::time);
    if (place == waiting.end() && waiting.size() >= kMost) return false;
    waiting.insert(place, std::move(notification));
    // The list was full and the new one is earlier than the last, so the last gives way.
    if (waiting.size() > kMost) waiting.pop_back();
    return true;
}
void Notifications::cancelAll() { waiting.clear(); }
const std::vector<Notification>& Notifications::scheduled() { return waiting; }
