#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_widget.h"

// Shows the player's language version of a picture: assetName + "_" + language. Without one the picture stays.
class Localizer2D : public Component {
    COMPONENT(Localizer2D, Component)
public:
    SLOT(UIWidget, target);
    FIELD(Text, bundleName);
    FIELD(Text, assetName);
    Text langTag;

    // Again, after the names have changed.
    void LoadLocalizer2D();

protected:
    void onCreated() override;
};
