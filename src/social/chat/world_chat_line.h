#pragma once
#include "engine/toolkit/ui_label.h"

// What was said last in the world chat, for the hall. It is away while the chat itself is open.
class WorldChatLine : public Component {
    COMPONENT(WorldChatLine, Component)
public:
    SLOT(UILabel, speaker);
    SLOT(UILabel, words);
    OPERATION(Leave)
    OPERATION(Return)

    void Leave() { object().active(false); }
    void Return() { object().active(true); }

protected:
    void onCreated() override;

private:
    void show();
};
