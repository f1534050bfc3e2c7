#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// One line of what happened in the battle. It fades in its last second.
class LogObject : public Component {
    COMPONENT(LogObject, Component)

public:
    static List<Ref<LogObject>> Logs;  // the lines that are shown, the oldest first

    FIELD(float, LifeTime) = 200;
    SLOT(UISprite, Back);
    SLOT(UILabel, Text);

    void Remove();

protected:
    void onFirstFrame() override {
        if (!Logs.contains(this)) Logs.add(this);
    }
    void onFrame() override;
    void onDestroyed() override { Logs.remove(this); }
};
