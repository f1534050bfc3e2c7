#pragma once
#include "engine/records/record.h"

// What ties this device to the player's account; ClientData keeps it in memory and in a file.
struct LocalDataCacheObject {
    RECORD(LocalDataCacheObject)
    FIELD(Text, seqID);     // the account; empty on a device that has none yet
    FIELD(Text, deviceID);  // this device, or another name that the server gave it
    FIELD(Text, publicID);  // what other players see of the account

    static bool isAccount(const Text& seqID);
    static Text account();  // whose device it is now; empty while it has none

    // Why nobody can tell which account the device has; then the player has to hear of it before a new one is begun.
    enum class Trouble { None, Unreadable, Damaged };
    static Trouble trouble();
};
