#pragma once
#include "engine/scene/slot.h"

class UIWidget;

// A part of the player's icon that belongs to one hair or face ("Hair2", "Face1"); without a tag it is always shown.
class CharIconHelperTag : public Component {
    COMPONENT(CharIconHelperTag, Component)
public:
    FIELD(Text, Tag) = "";
    SLOT(UIWidget, widget);  // of its own object, if there is no other

    void SetDepth(int baseDepth);

protected:
    void onCreated() override;

private:
    int origDepth = 0;
};

// The icon of the player's own character, with the chosen hair and face.
class CharIconHelper : public Component {
    COMPONENT(CharIconHelper, Component)
public:
    // A base depth other than 0 is added to the parts' own.
    void Setup(int hair, int face, int baseDepth);
};
