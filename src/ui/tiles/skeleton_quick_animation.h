#pragma once
#include "engine/scene/slot.h"

class Figure;

// Dresses a figure and lets it move, each animation on a track of its own.
class SkeletonQuickAnimation : public Component {
    COMPONENT(SkeletonQuickAnimation, Component)
public:
    SLOT(Figure, target);  // none: the one beside it
    FIELD(Text, skinName) = "";
    FIELD(List<Text>, animationName) = kEmpty;

protected:
    void onFirstFrame() override;
};
