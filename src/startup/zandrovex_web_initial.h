#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"

// The initial scene of the second platform's edition for browsers: on to the title at once.
class ZandrovexWebInitial : public Component {
    COMPONENT(ZandrovexWebInitial, Component)
public:
    SLOT(UILabel, message);
    void ShowMessage(Text text) { message->text(std::move(text)); }

protected:
    void onFirstFrame() override;
};
