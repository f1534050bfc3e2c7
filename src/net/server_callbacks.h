#pragma once
#include "engine/base/callback.h"
#include "engine/records/json_value.h"

struct ServerResponseObject;

// What calls to the game server are given and come back with. ServerAPI has all of it; this is for headers of screens,
// which then need none of its endpoints.
struct ServerCallbacks {
    using Parameters = JsonValue::Object;
    using Response = Shared<ServerResponseObject>;

    using callback = Callback<>;
    using callback_json = Callback<Text>;
    using callback_sro = Callback<Response>;

    enum ERROR : int {
        NO_ERROR = 0,
        WARNING = -1,
        BACK_LOBBY = -2,
        BACK_TITLE = -3,
        BIND_GUEST_FAILED = -5,
        BIND_GUEST_SDK_FAILED = -6,
        CONNECT = -10,
        RESULT_EMPTY = -11,
        NOT_ENOUGH_DEF_POINT = -20,
        CREATE_AVATAR_NAME_ERROR = -110,
    };

    struct MopupInfomation;          // a quest to sweep and how often
    struct MopupInfomationPassData;  // the same as it is sent
};
