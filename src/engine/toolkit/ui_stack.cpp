#include "engine/toolkit/ui_stack.h"

#include <algorithm>
#include <cmath>

#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(UIStack)

namespace {
struct Lengths {
    int sum = 0, largest = 0, count = 0;
    void add(int length) { sum += length, largest = std::max(largest, length), count++; }
    int withGaps(float gap) const { return sum + int(gap * float(std::max(count, 1) - 1)); }
};

float startOf(UIStack::Align align, float room) {
    return align == UIStack::Align::Start ? 0 : align == UIStack::Align::Center ? room / 2 : room;
}
}  // namespace

std::vector<UIWidget*> UIStack::inside() const {
    std::vector<UIWidget*> all;
    for (const Object* child : object().children()) {
        if (!child->active() || child->isLeaving()) continue;
        UIWidget* const w = child->get<UIWidget>();
        if (!w || !w->enabled() || w->anchor_) continue;
        if (const auto* const stack = dynamic_cast<UIStack*>(w); !stack || !stack->isEmpty()) all.push_back(w);
    }
    return all;
}

int UIStack::naturalWidth() const {
    Lengths widths;
    for (const UIWidget* w : inside()) widths.add(w->ownWidth());
    return int(2 * padding.x) + (flow == Flow::Row ? widths.withGaps(gap) : widths.largest);
}

int UIStack::naturalHeight() const {
    const auto all = inside();
    layWidths(all);  // texts wrap
    Lengths heights;
    for (const UIWidget* w : all) heights.add(w->ownHeight());
    return int(2 * padding.y) + (flow == Flow::Column ? heights.withGaps(gap) : heights.largest);
}

// What stretches along the flow shares the room that the others leave.
void UIStack::layWidths(const std::vector<UIWidget*>& all) const {
    const int inner = width() - int(2 * padding.x);
    Lengths fixed;
    float shares = 0;
    for (const UIWidget* w : all) fixed.add(w->stretch_ > 0 ? 0 : w->ownWidth()), shares += w->stretch_;
    const float room = float(std::max(0, inner - fixed.withGaps(gap)));
    for (UIWidget* w : all) {
        if (flow == Flow::Column)
            w->lay(w->width_, w->fillsColumn() ? inner : kNone);
        else
            w->lay(w->width_, w->stretch_ > 0 ? int(room * w->stretch_ / shares) : kNone);
    }
}

void UIStack::layHeights(const std::vector<UIWidget*>& all) const {
    Lengths fixed;
    float shares = 0;
    for (const UIWidget* w : all) fixed.add(w->stretch_ > 0 ? 0 : w->ownHeight()), shares += w->stretch_;
    const float room = float(std::max(0, height() - int(2 * padding.y) - fixed.withGaps(gap)));
    for (UIWidget* w : all)
        w->lay(w->height_, flow == Flow::Column && w->stretch_ > 0 ? int(room * w->stretch_ / shares) : kNone);
}

void UIStack::arrange() {
    const auto all = inside();
    layWidths(all);
    layHeights(all);
    Lengths lengths;
    for (const UIWidget* w : all) lengths.add(flow == Flow::Row ? w->width() : w->height());

    const Rect a = area();
    const Rect inner{a.x + padding.x, a.y + padding.y, a.width - 2 * padding.x, a.height - 2 * padding.y};
    float at = startOf(pack, (flow == Flow::Row ? inner.width : inner.height) - float(lengths.withGaps(gap)));
    for (UIWidget* w : all) {
        const float width = float(w->width()), height = float(w->height());
        // From the upper left corner.
        const float x = flow == Flow::Row ? at : startOf(align, inner.width - width);
        const float y = flow == Flow::Row ? startOf(align, inner.height - height) : at;
        at += (flow == Flow::Row ? width : height) + gap;
        const Vec2 place{inner.x + x + w->pivot_.x * width, inner.top() - y - (1 - w->pivot_.y) * height};
        w->object().position(Vec3(place + UIPanel::scrolledWay(w->object()), w->object().position().z));
    }
}
