#include "startup/avatar_mode.h"

#include "core/caption.h"
#include "core/my_scene_manager.h"
#include "core/project_config.h"
#include "engine/records/json.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_response_object.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(AvatarMode)

Ref<AvatarMode> AvatarMode::instance;

void AvatarMode::onCreated() {
    if (!instance) instance = this;
}

void AvatarMode::Show() {
    isDone = isCreateAvatarSuccess = false;
    const DateTime today = ServerUtil::serverTime();
    avatar = New<UserInfo>("Player", today.month(), today.day(), Gender::FEMALE, ProjectConfig::CHAR_HAIR.FEMALE[0],
                           ProjectConfig::CHAR_FACE.FEMALE[0]);
    CreateAvatar();
}

void AvatarMode::CreateAvatar() {
    const ServerAPI::Parameters looks{{"birthMonth", avatar->birthMonth},
                                      {"birthDay", avatar->birthDay},
                                      {"gender", int(avatar->gender)},
                                      {"hairID", avatar->hairID},
                                      {"faceID", avatar->faceID}};
    ServerAPI::CreateAvatar(looks, avatar->name,
                            On(this, [this](ServerAPI::Response response) { CreateAvatarCB(response); }));
}

void AvatarMode::CreateAvatarCB(const ServerAPI::Response& response) {
    const auto fail = [this](std::string_view title, const std::string& message) {
        UIPopUp_::Open(Caption::Get(title), message, On(this, [this] { CloseWin(); }));
    };
    const std::string failed = Caption::Get("1_avatar_createAvatar_failed");
    if (response->IsFailed || response->IsDisconnect)
        return fail("uipop_system", Caption::Get("0_title_useTransferID") + Caption::Get("error_connect"));
    if (response->Result.empty())
        return fail("uipop_system", Caption::Get("0_title_useTransferID") + Caption::Get("error_resultEmpty"));
    Shared<APIData::LoginResult> result;
    if (!json::tryRead(response->Result, result) || !result) return fail("uipop_creating", failed);
    if (result->errorCode < 0)
        return UIPopUp_::Open(Caption::Get("uipop_system"),
                              failed + "\n" + result->result + "\n" + Caption::Get("uipop_returnTitle"),
                              [] { MySceneManager::SwitchScene(MySceneManager::TITLE); });
    ClientData::instance->myProfile = result->avatarData;
    isCreateAvatarSuccess = true;
    CloseWin();
}
