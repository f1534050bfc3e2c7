#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"

// Names the panel that is put together anew when pictures in texts have changed.
class refreshForEmoji : public Component {
    COMPONENT(refreshForEmoji, Component)
public:
    SLOT(UIRoot, uIRoot);
    SLOT(UIPanel, uIPanel);
    static Ref<refreshForEmoji> instance;

    static void Refresh();

protected:
    void onFirstFrame() override { instance = this; }
};
