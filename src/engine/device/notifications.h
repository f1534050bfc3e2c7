#pragma once
#include <string>
#include <vector>

#include "engine/draw/color.h"
#include "engine/time/date_time.h"

// A reminder that the device shows by itself, also when the program has ended.
struct Notification {
    std::string title, text;
    DateTime time;
    TimeSpan repeat;  // none: shown once
    std::string smallIcon, largeIcon;
    Color color;
    std::string channel;
};

// Reminders on a device that has no service for them: they are kept in order and shown by nobody.
class Notifications {
public:
    struct Channel {
        std::string id, name, description;
    };
    static const std::vector<Channel>& channels();
    static void registerChannel(Channel channel);
    static void deleteChannel(std::string id);

    // One that repeats goes on with its next time. False: it was dropped, since its time has passed or since as many
    // earlier ones are waiting as a device takes.
    static bool schedule(Notification notification);
    static void cancelAll();
    static const std::vector<Notification>& scheduled();  // the next one first

    static constexpr size_t kMost = 500;
};
