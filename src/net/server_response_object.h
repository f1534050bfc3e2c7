#pragma once
#include "engine/frame/stamp.h"
#include "net/server_util.h"

// The outcome of one call to the game server.
struct ServerResponseObject {
    Text Result = "";  // the reply's JSON, or the server's error text
    bool IsFailed = true;
    Shared<ServerUtil::RESTResponse> Status;
    bool IsDisconnect = false;
    bool IsDuplicateLogin = false;
    int64_t askedAt = newStamp();

    void Init();
    // Whoever finds it so does nothing further.
    bool reLoginRuns() const { return IsDuplicateLogin; }
};
