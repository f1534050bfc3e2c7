#include "startup/third_party_data.h"

#include "engine/base/reset.h"

Text ThirdPartyData::velnor_user_uuid;
Text ThirdPartyData::velnor_user_token;
Text ThirdPartyData::velnor_user_token_secret;
Text ThirdPartyData::velnor_user_shakeToken;
static const ResetStep reset([] {
    ThirdPartyData::velnor_user_uuid = ThirdPartyData::velnor_user_token = nullptr;
    ThirdPartyData::velnor_user_token_secret = ThirdPartyData::velnor_user_shakeToken = nullptr;
});
