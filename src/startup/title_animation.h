#pragma once
#include "engine/figure/figure.h"
#include "engine/scene/slot.h"

// After a while the title's character does something else.
class TitleAnimation : public Component {
    COMPONENT(TitleAnimation, Component)
public:
    SLOT(Figure, sa);

protected:
    void onFrame() override;

private:
    float t = 0;
};
