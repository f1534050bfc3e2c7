#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "net/user_info.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/pages/ui_view_flow.h"

class ChooseDate;

// The page where the player changes how the main character looks, is called, and when it was born. What is changed
// shows at once, and counts when it is saved.
class ChangeAvatar : public UIViewFlow {
    COMPONENT(ChangeAvatar, UIViewFlow)
public:
    SLOT(UILabel, myName);
    SLOT(UILabel, birthday);
    SLOT(UILabel, faceHint);
    SLOT(UILabel, hairHint);
    SLOT(UIToggle, female);
    SLOT(UIToggle, male);
    SLOT(UIScrollView, info_view);
    SLOT(UILabel, info);
    SLOT(MyUnitSprite, skeleton);
    SLOT(Object, birthChoose_transform);
    SLOT(UIButton, saveBtn);
    OPERATION(ChangeName)
    OPERATION(ChangeBirth)
    OPERATION(ChangeFace_next)
    OPERATION(ChangeFace_last)
    OPERATION(ChangeHair_next)
    OPERATION(ChangeHair_last)
    OPERATION(ChangeGender)
    OPERATION(ChangeAvatarOk)

    void ChangeName();
    void ChangeBirth();
    void ChangeFace_next() { step(&UserInfo::faceID, 1); }
    void ChangeFace_last() { step(&UserInfo::faceID, -1); }
    void ChangeHair_next() { step(&UserInfo::hairID, 1); }
    void ChangeHair_last() { step(&UserInfo::hairID, -1); }
    void ChangeGender();
    void ChangeAvatarOk();
    void Close() override;

protected:
    void onEnabled() override;

private:
    void step(int UserInfo::* look, int by);
    void refresh();
    Routine showStory();
    bool isChanged() const;

    Shared<UserInfo> changeInfo;  // as the player wants it; none while the page is closed
    Ref<ChooseDate> birthChoose_panel;
};
