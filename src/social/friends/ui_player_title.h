#pragma once
#include "engine/scene/slot.h"

class UIItem;

// The title that a player wears; the piece `tag` `worn` has one.
class UIPlayerTitle : public Component {
    COMPONENT(UIPlayerTitle, Component)
public:
    SLOT(UIItem, ui);
    SLOT(Object, empty);  // shown without a title

    // Empty: one's own. Of others the profile must have been fetched.
    void SetUID(Text uid);
    void RefreshUI();

protected:
    void onEnabled() override { RefreshUI(); }

private:
    Text UID = "";
};
