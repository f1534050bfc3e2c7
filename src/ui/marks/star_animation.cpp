#include "ui/marks/star_animation.h"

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

void StarAnimation::AutoInitializeList(const Ref<UIContainer>& grid, const List<Slot<StarAnimation>>& list, int max,
                                       int starSize, int origSize) {
    for (int i = 0; i < list.count(); i++) {
        if (!list[i]) continue;
        list[i]->Setup(i < starSize, i >= origSize);
        list[i]->object().active(i < max);
    }
    if (grid) grid->requestLayout();
}

void StarAnimation::onEnabled() {
    if (!reach) object().active(false);
}
