#include "engine/draw/draw_list.h"

#include <algorithm>

namespace {
// Smoothed edges and rounded glyphs reach this far over a neighbour without being seen there.
constexpr float kFringe = 1;

bool covers(const Rect& a, const Rect& b) {
    return a.x + kFringe < b.right() && b.x + kFringe < a.right() && a.y + kFringe < b.top() && b.y + kFringe < a.top();
}
}  // namespace

void DrawList::makeOwn() {
    if (runs_.use_count() > 1) runs_ = std::make_shared<Runs>(*runs_);
}

void DrawList::clear() {
    if (runs_.use_count() > 1)
        runs_ = std::make_shared<Runs>();
    else
        runs_->clear();
    areas_.clear();
}

void DrawList::add(const Shared<Texture>& texture, const Shared<Material>& material, const Quads& quads) {
    if (quads.empty()) return;
    makeOwn();
    const DrawRun key{texture, material, {}, {}};
    const Rect area = boundsOf(quads.corners.data(), quads.corners.size());
    const size_t place = placeFor(key, area);
    if (place == runs_->size()) {
        runs_->push_back(key);
        runs_->back().bounds = area;
        areas_.emplace_back();
    }
    DrawRun& run = (*runs_)[place];
    run.corners.insert(run.corners.end(), quads.corners.begin(), quads.corners.end());
    run.bounds = run.bounds.joined(area);
    areas_[place].push_back(area);
}

size_t DrawList::placeFor(const DrawRun& key, const Rect& area) const {
    for (size_t i = runs_->size(); i-- > 0;) {
        const DrawRun& run = (*runs_)[i];
        if (run.matches(key)) return i;
        if (covers(run.bounds, area) && std::ranges::any_of(areas_[i], [&](const Rect& r) { return covers(r, area); }))
            break;
    }
    return runs_->size();
}
