#pragma once
#include "engine/base/text.h"

// The player's account on the publishing platform, as the login sends it.
struct ThirdPartyData {
    static Text velnor_user_uuid;
    static Text velnor_user_token;
    static Text velnor_user_token_secret;
    static Text velnor_user_shakeToken;

    // Takes it from the platform's sign-in.
    static void InitializeData();
};
