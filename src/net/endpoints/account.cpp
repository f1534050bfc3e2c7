/*
 * Builds the parameters for the requests about the player's account, from login and device binding
 * to the first avatar, and passes them with the callback to the shared send methods. Values the
 * caller does not supply are read from ClientData, ThirdPartyData or the local account at the time
 * the parameters are built. Where sendLater is used, that happens in a function given to it
 * instead of before the call.
 */
#include "engine/device/device.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/user_info.h"
#include "startup/third_party_data.h"

namespace {
// Goes through the instance at each call, so a replaced cache is picked up by the next request.
const Shared<LocalDataCacheObject>& identity() { return ClientData::instance->myLocalDataCache; }
}  // namespace

void ServerAPI::DownloadClientInfo(callback_sro cb) {
    sendLater("GetClientInfo", [] { return Parameters(); }, cb, Ending::Always);
}

// The platform's values travel in a dictionary of their own, apart from the game's userCache and
// loginCode.
void ServerAPI::Login(Text loginCode, callback_sro cb) {
    const Parameters platformAccount{{"user_uuid", ThirdPartyData::velnor_user_uuid},
                                     {"user_token", ThirdPartyData::velnor_user_token},
                                     {"user_token_secret", ThirdPartyData::velnor_user_token_secret},
                                     {"user_shakeToken", ThirdPartyData::velnor_user_shakeToken}};
    send("Login", {{"userCache", identity()}, {"loginCode", loginCode}, {"thirdPartyData_Velnor", platformAccount}}, cb,
         Ending::Always);
}

// The two fixed keys win over extraParam: an extra "userCache" is dropped, while an extra "code"
// is added.
void ServerAPI::SDKFailedWarning(Text failedAPI, Parameters extraParam, callback_sro cb) {
    Parameters param{{"failedAPI", failedAPI}, {"userCache", identity()}};
    for (const auto& [key, value] : extraParam)
        if (!param.contains(key)) param.set(key, value);
    send("SDKFailedWarning", param, cb, Ending::Always);
}

void ServerAPI::SetTransferPassword(Text transferID, Text transferPassword, callback_sro cb) {
    send("SetTransferPassword", {{"transferID", transferID}, {"password", transferPassword}}, cb);
}

// A null deviceID stands for this device; a given one is sent unchanged. The account in use at the
// call goes along as originSeqID.
void ServerAPI::UseTransferID(Text transferID, callback_sro cb, Text deviceID, Text transferPassword) {
    send("UseTransferID",
         {{"originSeqID", LocalDataCacheObject::account()},
          {"transferID", transferID},
          {"deviceID", deviceID == nullptr ? Text(device().id) : deviceID},
          {"password", transferPassword}},
         cb);
}

void ServerAPI::GetTransferID(callback_sro cb) { send("GetTransferID", {}, cb); }
bool ServerAPI::UseCoupon(Text coupon, callback_sro cb) { return sendGuarded("UseCoupon", {{"code", coupon}}, cb); }

// The lambda holds copies of avatar and name because it may run after this method has returned.
// The account is read inside it, so UID is the one valid when the parameters are built.
void ServerAPI::CreateAvatar(Parameters avatar, Text name, callback_sro cb) {
    const auto param = [avatar, name] {
        return Parameters{{"UID", LocalDataCacheObject::account()}, {"name", name}, {"avatar", avatar}};
    };
    sendLater("CreateAvatar", param, cb, Ending::Standard);
}

void ServerAPI::ChangeProfile(Shared<UserInfo> userdata, callback_sro cb) {
    send("ChangeProfile", {{"userdata", userdata}}, cb);
}

void ServerAPI::BindDeviceID(Text deviceID_old, Text deviceID_new, callback_sro cb) {
    send("BindDeviceID", {{"deviceID_old", deviceID_old}, {"deviceID_new", deviceID_new}}, cb);
}

void ServerAPI::CheckCaptcha(Text captcha, callback_sro cb) { send("CheckCaptcha", {{"captcha", captcha}}, cb); }
