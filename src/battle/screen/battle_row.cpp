#include "battle/screen/battle_row.h"

#include <algorithm>
#include <cmath>

#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(BattleRow)

void BattleRow::onCreated() {
    place_ = object().parent()->position().x;
    size_ = object().parent()->scale().x;
}

// They close up first, until their names nearly touch; only then they get smaller.
void BattleRow::arrange(const List<Ref<Object>>& children) {
    constexpr float kRoom = 900, kEdge = 950;  // the latter from the middle of the screen
    UIGrid::arrange(children);
    if (children.empty()) return;
    const UIWidget* const unit = children[0]->get<UIWidget>();
    const float count = float(children.count()), name = unit ? 1.12f * float(unit->width()) : cellWidth;
    const float cell = std::clamp(kRoom / size_ / count, std::min(name, cellWidth), cellWidth);
    for (const Ref<Object>& child : children) {
        const Vec3 place = child->position();
        child->position({place.x * cell / cellWidth, place.y, place.z});
    }
    const float all = cell * count * size_, width = std::min(all, kRoom);
    Object& side = *object().parent();
    side.scale(size_ * width / all);
    side.position({std::copysign(std::min(std::fabs(place_), kEdge - width / 2), place_), side.position().y, 0});
}
