#pragma once
#include "engine/scene/slot.h"

class Pager;

// The panel that shows the pages of help of a topic, or a picture of its own in the player's language.
class TutorialPage : public Component {
    COMPONENT(TutorialPage, Component)
public:
    SLOT(Pager, root);
    OPERATION(OnClk)
    OPERATION(Close)

    void Open(const Text& flag);
    void SetPassiveFlag(Text flag) { this->flag = std::move(flag); }  // what a click opens
    void OnClk();
    void Close() { object().active(false); }

private:
    Text flag = "";
};
