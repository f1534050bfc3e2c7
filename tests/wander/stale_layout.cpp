/*
 * Finds widgets whose place or size changes when the whole layout is done anew. The places are
 * noted once after an ordinary run, then every widget is marked as changed and they are noted
 * again. The first widget found to differ is returned as a sentence with its path and both
 * rectangles.
 */
#include "tests/wander/stale_layout.h"

#include <cmath>
#include <unordered_map>

#include "engine/text/format.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"

namespace {

template <class F>
void eachShown(F f) {
    for (Drawable* d : Drawable::all())
        if (auto* const panel = d->as<UIPanel>())
            for (UIWidget* w : panel->widgets()) f(*w);
}

std::unordered_map<const UIWidget*, Rect> places() {
    // Finishes pending changes first; otherwise a widget that was merely waiting for its layout
    // would count as stale.
    Layout::run();
    std::unordered_map<const UIWidget*, Rect> all;
    eachShown([&](const UIWidget& w) {
        const Vec3 place = w.object().position();
        all[&w] = {place.x, place.y, float(w.width()), float(w.height())};
    });
    return all;
}

bool isSame(const Rect& a, const Rect& b) {
    constexpr float kRounding = 1;
    // Each of the four values may differ by up to 1: from 100 to 101 is the same, to 101.5 is not.
    return std::fabs(a.x - b.x) <= kRounding && std::fabs(a.y - b.y) <= kRounding &&
           std::fabs(a.width - b.width) <= kRounding && std::fabs(a.height - b.height) <= kRounding;
}

}  // namespace

std::string staleLayout() {
    const auto before = places();
    eachShown([](UIWidget& w) { w.markChanged(); });
    for (const auto& [widget, now] : places()) {
        const auto was = before.find(widget);
        // A widget that appears only in the second look has no old place to compare.
        if (was == before.end() || isSame(was->second, now)) continue;
        std::string path;
        // Goes from the widget up to the root and puts each name in front, so the path reads from
        // the root down.
        for (const Object* o = &widget->object(); o; o = o->parent()) path = "/" + o->name() + path;
        const Rect& old = was->second;
        return format(
            "the layout did not follow: {0} was at {1}, {2} with {3} x {4} and belongs at {5}, {6} with {7} x {8}",
            path, old.x, old.y, old.width, old.height, now.x, now.y, now.width, now.height);
    }
    return "";
}
