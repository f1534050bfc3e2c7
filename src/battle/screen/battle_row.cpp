/*
 * Lays out one side's units and moves them from their old places to the new ones. The grid gives
 * the usual places, which are then drawn together to fit the room; what is still too wide is made
 * up for by scaling the object around the row.
 */
#include "battle/screen/battle_row.h"

#include <algorithm>
#include <cmath>

#include "battle/screen/in_battle_time.h"
#include "battle/ui_battle_unit.h"
#include "engine/toolkit/ui_widget.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(BattleRow)

static constexpr float kSeconds = 0.25f;  // until the others have closed up

void BattleRow::onCreated() {
    place_ = object().parent()->position().x;
    size_ = object().parent()->scale().x;
}

// They close up first, until their names nearly touch; only then they get smaller.
void BattleRow::arrange(const List<Ref<Object>>& children) {
    constexpr float kRoom = 900, kEdge = 920;  // the latter from the middle of the screen
    constexpr float kFew = 4;                  // whose plates have room side by side
    std::vector<Vec3> before;
    for (const Ref<Object>& child : children) before.push_back(child->position());
    UIGrid::arrange(children);
    if (children.empty()) return;
    const UIWidget* const unit = children[0]->get<UIWidget>();
    const float count = float(children.count()), name = unit ? 1.12f * float(unit->width()) : cellWidth;
    // With a size of 1, cells of 200 and a name of 168, five units get 180 each. Six would get 150
    // but are held at 168, take 1008, and so the whole side is scaled by 900 / 1008, about 0.89.
    const float cell = std::clamp(kRoom / size_ / count, std::min(name, cellWidth), cellWidth);
    float seconds = 0;
    for (size_t i = 0; i < before.size(); i++) {
        Object& child = *children[i];
        const Vec3 place = child.position();
        const float own = standing_.contains(child) ? kSeconds : 0;
        // The grid has already moved the child, so it is put back where it stood before its move
        // begins.
        child.position(before[i]);
        inBattleTime(TweenPosition::Begin(child, own, {place.x * cell / cellWidth, place.y, place.z}));
        seconds = std::max(seconds, own);
    }
    standing_ = children;
    const float all = cell * count * size_, width = std::min(all, kRoom);
    if (count > kFew)
        for (const Ref<Object>& child : children)
            if (UIBattleUnit* const one = child->get<UIBattleUnit>()) one->closeUp(size_ * width / all);
    Object& side = *object().parent();
    // A full row of 900 leaves 920 - 450 = 470, so a side whose place is farther out is drawn in
    // to that, left or right as before.
    const float x = std::copysign(std::min(std::fabs(place_), kEdge - width / 2), place_);
    inBattleTime(TweenPosition::Begin(side, seconds, {x, side.position().y, 0}));
    inBattleTime(TweenScale::Begin(side, seconds, Vec3(1, 1, 1) * (size_ * width / all)));
}
