/*
 * Gathers quads into few runs without changing how the picture looks. add asks placeFor for a run,
 * which searches backwards until something would be covered, and then notes the new area there.
 * runs_ and areas_ must keep the same length and order, as one index serves both.
 */
#include "engine/draw/draw_list.h"

#include <algorithm>
#include <cmath>

namespace {
// Smoothed edges and rounded glyphs reach this far over a neighbour without being seen there.
constexpr float kFringe = 1;

// They must overlap by more than the fringe both ways: spans 0 to 10 and 9 to 20 do not count, 0
// to 10 and 8 to 20 do.
bool covers(const Rect& a, const Rect& b) {
    return a.x + kFringe < b.right() && b.x + kFringe < a.right() && a.y + kFringe < b.top() && b.y + kFringe < a.top();
}
}  // namespace

// Each rectangle stands in all bands that it touches, so that a long list asks few of its rows.
template <class F>
void DrawList::Areas::eachBand(const Rect& area, F f) {
    static constexpr float kHeight = 64, kFurthest = 1e5f;  // what lies further out shares the last band
    // Heights 100 to 200 fall into bands 1 to 3. The clamp also bounds the loop for huge areas.
    const auto bandAt = [](float y) { return int(std::floor(std::clamp(y, -kFurthest, kFurthest) / kHeight)); };
    for (int band = bandAt(area.y), last = bandAt(area.top()); band <= last; band++) f(band);
}

void DrawList::Areas::add(const Rect& area) {
    eachBand(area, [&](int band) { bands_[band].push_back(area); });
}

bool DrawList::Areas::touch(const Rect& area) const {
    bool found = false;
    eachBand(area, [&](int band) {
        const auto rects = bands_.find(band);
        found = found || (rects != bands_.end() &&
                          std::ranges::any_of(rects->second, [&](const Rect& r) { return covers(r, area); }));
    });
    return found;
}

void DrawList::makeOwn() {
    // Whoever took runs() keeps the old state; the copy is changed instead.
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
        // Starts with the area itself, so that joining it below changes nothing.
        runs_->back().bounds = area;
        areas_.emplace_back();
    }
    DrawRun& run = (*runs_)[place];
    run.corners.insert(run.corners.end(), quads.corners.begin(), quads.corners.end());
    run.bounds = run.bounds.joined(area);
    areas_[place].add(area);
}

size_t DrawList::placeFor(const DrawRun& key, const Rect& area) const {
    size_t lowest = runs_->size();
    for (size_t i = runs_->size(); i-- > 0;) {
        const DrawRun& run = (*runs_)[i];
        // Comes before the test for covering: quads that join a run go to its end and so lie over
        // what it has. The search continues after a match, since an earlier run may fit too.
        if (run.matches(key)) lowest = i;
        if (covers(run.bounds, area) && areas_[i].touch(area)) break;
    }
    return lowest;
}
