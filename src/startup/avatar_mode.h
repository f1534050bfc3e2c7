#pragma once
#include "engine/scene/component.h"
#include "net/server_callbacks.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

class EventMode;
class UIPopUpInput;
struct UserInfo;

// Makes the main character of a new player, in the download scene: the prologue asks for the name and goes on with it.
class AvatarMode : public Component {
    COMPONENT(AvatarMode, Component)
public:
    static Ref<AvatarMode> instance;

    SLOT(UIPopUpNoReply, MsgNoReply);

    bool isDone = false;  // either way
    bool isCreateAvatarSuccess = false;

    void Show();
    // Asks until the server accepts a name; then the story goes on.
    void AskName(const Text& question);
    // Empty, or why it cannot be the name.
    std::string SetName(const Text& name);
    const Shared<UserInfo>& GetAvatar() const { return avatar; }  // as far as it is known
    // Some answers of the prologue tell who the player is.
    void TakeGender(std::string_view tag);
    static int nameSize();  // the most letters that a name has, wherever it is typed

protected:
    void onCreated() override;

private:
    Routine play();
    void InputYes(const Text& name);
    void refuse(const std::string& why);
    void CreateAvatar();
    void CreateAvatarCB(const ServerCallbacks::Response& response);
    void ChangeProfile();
    void goOn();
    void CloseWin() { isDone = true; }

    Shared<UserInfo> avatar;
    Text question;
    Ref<EventMode> em;
    Ref<UIPopUpInput> InputMsgBox;
};
