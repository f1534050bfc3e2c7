/*
 * Shows stars as reached, new or hidden by switching objects on and off; the list routine sets up
 * the stars and then the grid that holds them.
 */
#include "ui/marks/star_animation.h"

#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_tally.h"

DEFINE_COMPONENT(StarAnimation)

void StarAnimation::Setup(bool isReach, bool isNew) {
    if (!reach) return;
    reach->object().active(isReach);
    object().active(true);
    if (reach_new) reach_new->object().active(isReach && isNew);
}

void StarAnimation::SetActive(bool isActive) {
    if (reach) reach->object().active(isActive);
    object().active(isActive);
}

void StarAnimation::AutoInitializeList(const Ref<Object>& grid, const List<Slot<StarAnimation>>& list, int max,
                                       int starSize, int origSize) {
    for (int i = 0; i < list.count(); i++) {
        if (!list[i]) continue;
        // With starSize 3 and origSize 2, stars 0 to 2 are reached and star 2 is new.
        list[i]->Setup(i < starSize, i >= origSize);
        // Comes after Setup, which switches the star's object on.
        list[i]->object().active(i < max);
    }
    if (!grid) return;
    if (UITally* const tally = grid->get<UITally>()) tally->count(starSize);
    if (UIContainer* const container = grid->get<UIContainer>()) container->requestLayout();
}

void StarAnimation::onEnabled() {
    if (!reach) object().active(false);
}
