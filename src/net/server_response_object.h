#pragma once
#include "engine/frame/stamp.h"
#include "net/server_util.h"

// The outcome of one call to the game server.
struct ServerResponseObject {
    Text Result = "";  // the reply's JSON, or the server's error text
    bool IsFailed = true;
    Shared<ServerUtil::RESTResponse> Status;
    bool IsDisconnect = false;
    // The forced re-login already runs: whoever finds one of these set does nothing further.
    bool IsDuplicateLogin = false;
    bool IsPassDay = false;
    int64_t askedAt = newStamp();

    void Init();
    bool reLoginRuns() const { return IsDuplicateLogin || IsPassDay; }
};
