#pragma once
#include "net/server_response_object.h"

// Creates sessions for calls that need one, one creation at a time.
struct SessionCreation {
    static Routine run(Text host, Shared<ServerResponseObject> output);
    // Also while the player still answers a captcha.
    static bool isRunning();
};
