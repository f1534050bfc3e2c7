/*
 * Holds the signed-in user's id and tokens in static members, which InitializeData fills from the
 * platform's bridge and a ResetStep empties.
 */
#include "startup/third_party_data.h"

#include "engine/base/reset.h"
#include "startup/velnor_sdk_bridge.h"

Text ThirdPartyData::velnor_user_uuid;
Text ThirdPartyData::velnor_user_token;
Text ThirdPartyData::velnor_user_token_secret;
Text ThirdPartyData::velnor_user_shakeToken;
static const ResetStep reset([] {
    ThirdPartyData::velnor_user_uuid = ThirdPartyData::velnor_user_token = nullptr;
    ThirdPartyData::velnor_user_token_secret = ThirdPartyData::velnor_user_shakeToken = nullptr;
});

// Takes what the bridge holds at this moment, so it must run after the sign-in has filled those
// fields.
void ThirdPartyData::InitializeData() {
    const VelnorSDK_Bridge& platform = *VelnorSDK_Bridge::Instance();
    velnor_user_uuid = platform.UserUUID;
    velnor_user_token = platform.AccessToken;
    velnor_user_token_secret = platform.AccessTokenSecret;
    velnor_user_shakeToken = platform.shakeToken;
}
