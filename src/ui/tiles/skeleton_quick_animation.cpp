/*
 * Skin and animations are applied once, on the first frame, so fields changed before then still
 * count.
 */
#include "ui/tiles/skeleton_quick_animation.h"

#include "engine/figure/figure.h"

DEFINE_COMPONENT(SkeletonQuickAnimation)

void SkeletonQuickAnimation::onFirstFrame() {
    Figure* const figure = target ? target.get() : object().get<Figure>();
    if (!figure) return;
    if (!skinName.empty()) figure->skin(skinName);
    const List<Text> names = animationName.copy();
    // Tracks are numbered after the empty names are gone: "", "a", "b" puts a on track 0.
    names.removeIf([](const Text& name) { return name.empty(); });
    if (names.count() > 1) {
        figure->mix(names[0], names[1], 1);
        figure->mix(names[1], names[0], 1);
    }
    for (int i = 0; i < names.count(); i++) figure->play(i, names[size_t(i)], true);
}
