#pragma once
#include "social/guild/ui_knight_flag_icon.h"
#include "ui/lists/base_scroll_view.h"

// Offers all that a flag can be made of and marks what is chosen. The piece `flageditor` is one, for a flag beside it.
class UIKnightFlagEditor : public Component {
    COMPONENT(UIKnightFlagEditor, Component)
public:
    SLOT(UIKnightFlagIcon, flag);
    SLOTS(BaseScrollView, lists);  // in the order of UIKnightFlagIcon::Choice
    OPERATION(Restore)

    // As it was when the editor opened.
    void Restore() { flag->Setup(before); }

protected:
    void onEnabled() override;

private:
    void markChosen();
    Shared<KnightInfo::Flag> before;
};

// One cloth, emblem or colour.
class UIKnightFlagTile : public BaseScrollViewObject {
    COMPONENT(UIKnightFlagTile, BaseScrollViewObject)
public:
    SLOT(UISprite, picture);
    OPERATION(Choose)

    void Setup(UIKnightFlagIcon& flag, UIKnightFlagIcon::Choice kind, int place, int id);
    void Choose() { flag->choose(kind, id); }

private:
    Ref<UIKnightFlagIcon> flag;
    UIKnightFlagIcon::Choice kind{};
    int id = 0;
};
