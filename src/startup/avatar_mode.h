#pragma once
#include "engine/scene/component.h"
#include "net/server_api.h"

// Makes the main character of a new player, in the download scene. Until the prologue asks for a name, it has one.
class AvatarMode : public Component {
    COMPONENT(AvatarMode, Component)
public:
    static Ref<AvatarMode> instance;

    bool isDone = false;  // either way
    bool isCreateAvatarSuccess = false;

    void Show();

protected:
    void onCreated() override;

private:
    void CreateAvatar();
    void CreateAvatarCB(const ServerAPI::Response& response);
    void CloseWin() { isDone = true; }

    Shared<UserInfo> avatar;
};
