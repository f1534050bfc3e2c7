#pragma once
#include "engine/base/text.h"

// The player's account on the publishing platform, filled by its sign-in.
struct ThirdPartyData {
    static Text velnor_user_uuid;
    static Text velnor_user_token;
    static Text velnor_user_token_secret;
    static Text velnor_user_shakeToken;
};
