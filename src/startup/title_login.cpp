/*
 * Logs the player in and starts the way out of the title. StartGame() checks for room,
 * CheckUserTreaty() sends the login, and _LoginCB_CheckUserTreaty() turns the reply into either an
 * error text or an identity. An error is told and brings the start button back. An identity is put
 * into memory, saved, and followed by the fade to the next scene.
 */
#include "core/caption.h"
#include "core/language_loader.h"
#include "engine/records/json.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "startup/download_mode.h"
#include "startup/title_mode.h"

void TitleMode::StartGame() {
    // Keeps a second login from being started during this one. The error paths give the button
    // back through backToStart().
    CanLoginNow(false);
    // The server would make an account that the next start knows nothing of.
    const bool isNew = ClientData::instance->myLocalDataCache->seqID.empty();
    // Only a device without a seqID is held up; a known account can log in without this room.
    if (isNew && !hasRoomForAccount()) return tell(Caption::Get("error_storage"), backToStart());
    showStatus("0_title_login_checkUserTreaty");
    startTask(CheckUserTreaty());
}

void TitleMode::OpenUserTreatyPanel() {
    CanLoginNow(false);
    // Accepting goes straight on to the login. Closing brings the start button back only if the
    // data are ready, since the panel may be left while they still load.
    UserTreatyUI->Open(On(this, [this](Object&) { StartGame(); }), On(this, [this](Object&) {
                           CanLoginNow(isPreparseStartFinished);
                           UILabelMessage->text("");
                       }));
}

Routine TitleMode::CheckUserTreaty() {
    co_await Wait::seconds(0.25);
    MsgBox->Msg(Caption::Get("uipop_system"), Caption::Get("0_title_login_callingServer"));
    co_await Wait::seconds(0.25);
    ServerAPI::Login("", On(this, [this](ServerAPI::Response response) {
                         if (!response->reLoginRuns()) startTask(_LoginCB_CheckUserTreaty(response));
                     }));
}

// Null stands for a reply that cannot be used. A negative errorCode is passed on even without
// userDataCache, because its text is to be shown: -5 without an account is returned, 0 without one
// becomes null.
static Shared<APIData::LoginResult> readLogin(const Text& json) {
    Shared<APIData::LoginResult> result;
    json::tryRead(json, result);
    // To keep an identity without an account would lose the one that the device has.
    const bool isLost = result && result->errorCode >= 0 &&
                        (!result->userDataCache || !LocalDataCacheObject::isAccount(result->userDataCache->seqID));
    return isLost ? nullptr : result;
}

Routine TitleMode::_LoginCB_CheckUserTreaty(ServerAPI::Response response) {
    ClientData& data = *ClientData::instance;
    // Copied before UpdateLocalDataCache() replaces it, for the comparison further down.
    const Text accountBefore = data.myLocalDataCache->seqID;
    const auto result = readLogin(response->Result);
    // Shared because describeSDKFailure() fills it in a routine of its own. As long as it is
    // empty, the login counts as good.
    const auto error = New<std::string>();
    // The order matters: `result` may be null until the third check has passed, and the later ones
    // read its errorCode. BACK_TITLE outside maintenance gets the longer description with a case
    // number.
    if (response->IsFailed || response->IsDisconnect)
        *error = Caption::Get("0_title_login") + Caption::Get("error_connect");
    else if (response->Result.empty())
        *error = Caption::Get("0_title_login") + Caption::Get("error_resultEmpty");
    else if (!result)
        *error = Caption::Get("0_title_login_failed");
    else if (result->errorCode == ServerAPI::BACK_TITLE && !ServerUtil::IsInMaintenance(result->result))
        co_await describeSDKFailure(error);
    else if (result->errorCode < 0)
        *error = Caption::Get("0_title_login_failed") + "\n" + LanguageLoader::ProcessString(result->result);
    if (!error->empty()) co_return tell(*error, backToStart());

    const auto& identity = *result->userDataCache;
    data.UpdateLocalDataCache(identity.seqID, identity.publicID, identity.deviceID);
    co_await Wait::frame();
    data.myProfile = result->avatarData;

    // A missing profile counts like one without an avatar. Only a player who has an avatar can set
    // transferAccountBySDK, and only when the seqID differs from the one before the login.
    DownloadMode::isOpenAvatar = !data.myProfile || !data.myProfile->HasAvatar();
    if (DownloadMode::isOpenAvatar)
        UIPopUp_::Close();
    else if (data.myLocalDataCache->seqID != accountBefore)
        transferAccountBySDK = true;
    // The scene is left once the account is saved or the player has declined another attempt.
    saveAccount(On(this, [this] { LoginCB_ToNextScene(); }));
}

// The platform refused the player; the server opens a case that the support can find.
Routine TitleMode::describeSDKFailure(Shared<std::string> description) {
    // Turns the callback into something that can be awaited: the holder starts out null, the
    // callback fills it, and the wait below ends when it is no longer null.
    const auto reply = New<ServerAPI::Response>();
    ServerAPI::SDKFailedWarning("Login", nullptr, [reply](ServerAPI::Response response) { *reply = response; });
    co_await Wait::until([reply] { return *reply != nullptr; });
    *description = Caption::Get("0_title_login_failed");
    Shared<APIData::SDKFailedWarningResult> result;
    // Without a case number the general failure text set above is all that the player sees.
    if ((*reply)->IsFailed || !json::tryRead((*reply)->Result, result) || !result || result->case_number.empty())
        co_return;
    // A device that has no public ID yet shows the "x_none" caption in its place.
    const Text& publicID = ClientData::instance->myLocalDataCache->publicID;
    *description += Caption::Get("0_title_login_warningLoginFailed_SDK", result->case_number,
                                 publicID.empty() ? Text(Caption::Get("x_none")) : publicID);
}

void TitleMode::LoginCB_ToNextScene() { FadeInGO->active(true); }
