#pragma once
#include "engine/toolkit/ui_label.h"

// What was said last in the world chat, for the hall.
class WorldChatLine : public Component {
    COMPONENT(WorldChatLine, Component)
public:
    SLOT(UILabel, speaker);
    SLOT(UILabel, words);

protected:
    void onCreated() override;

private:
    void show();
};
