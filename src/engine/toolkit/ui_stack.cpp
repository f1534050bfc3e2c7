/*
 * Arranges child widgets in a row or column: it picks those that count, lays their widths, then
 * their heights, then sets positions. Widths must come first, because the height of wrapped text
 * depends on them. The results are kept in the children's own laid lengths, which measuring the
 * stack's height also writes. A run is skipped while the count of changes inside stays the same.
 */
#include "engine/toolkit/ui_stack.h"

#include <algorithm>
#include <cmath>

#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(UIStack)

namespace {
// Three lengths of 30 with a gap of 10 take 90 + 20 = 110. The count is held at one or more, so an
// empty run has no negative gap.
struct Lengths {
    int sum = 0, largest = 0, count = 0;
    void add(int length) { sum += length, largest = std::max(largest, length), count++; }
    int withGaps(float gap) const { return sum + int(gap * float(std::max(count, 1) - 1)); }
};

// With 40 left over, the start is 0, 20 or 40. Where room is short it turns negative: -40 centred
// starts at -20, so the overflow spreads to both sides.
float startOf(UIStack::Align align, float room) {
    return align == UIStack::Align::Start ? 0 : align == UIStack::Align::Center ? room / 2 : room;
}
}  // namespace

UIStack::Widgets UIStack::inside() const {
    Widgets all;
    for (const Object* child : object().children()) {
        if (!child->active() || child->isLeaving()) continue;
        UIWidget* const w = child->get<UIWidget>();
        if (!w || !w->enabled() || w->anchor_) continue;
        // isEmpty() calls inside() of the nested stack in turn, so a stack that holds only empty
        // stacks drops out too and leaves no gap.
        if (const auto* const stack = w->as<UIStack>(); !stack || !stack->isEmpty()) all.push_back(w);
    }
    return all;
}

// One after another, as far as a row that wraps has room for them.
std::vector<UIStack::Widgets> UIStack::lines(const Widgets& all) const {
    // This gives one line even when there are no widgets, whereas a wrapping row without widgets
    // gives no line.
    if (flow == Flow::Column || !wraps) return {all};
    std::vector<Widgets> lines;
    Lengths line;
    for (UIWidget* w : all) {
        // The widget is added before the test. With room for 100, a gap of 10 and widths 40, 40
        // and 30, the third would make 130 and so opens a second line. A widget that is too wide
        // for any line still gets one.
        line.add(w->width());
        if (lines.empty() || line.withGaps(gap) > width() - int(2 * padding.x)) {
            lines.emplace_back();
            line = Lengths();
            line.add(w->width());
        }
        lines.back().push_back(w);
    }
    return lines;
}

int UIStack::naturalWidth() const {
    Lengths widths;
    // Own widths are used because the laid ones derive from this stack's width and would feed back
    // into it. A wrapping row thus asks for the width of a single line.
    for (const UIWidget* w : inside()) widths.add(w->ownWidth());
    return int(2 * padding.x) + (flow == Flow::Row ? widths.withGaps(gap) : widths.largest);
}

int UIStack::naturalHeight() const {
    const auto all = inside();
    layWidths(all);  // texts wrap
    Lengths sum;
    for (const Widgets& line : lines(all)) {
        Lengths heights;
        for (const UIWidget* w : line) heights.add(w->ownHeight());
        // A column is one line that counts all its heights; each line of a row counts only its
        // tallest widget.
        sum.add(flow == Flow::Column ? heights.withGaps(gap) : heights.largest);
    }
    return int(2 * padding.y) + sum.withGaps(gap);
}

// Names do, and the rows and columns around them.
bool UIStack::givesWay(UIWidget& w) {
    if (const auto* const label = w.as<UILabel>()) return label->ellipsis();
    const auto* const stack = w.as<UIStack>();
    return stack && !stack->wraps && w.width_.given < 0 &&
           std::ranges::any_of(stack->inside(), [](UIWidget* part) { return givesWay(*part); });
}

// What stretches along the flow shares the room that the others leave; where there is too little, names give way.
void UIStack::layWidths(const Widgets& all) const {
    const int inner = width() - int(2 * padding.x);
    if (flow == Flow::Column) {
        // Passing kNone clears what an earlier pass laid, so the widget returns to its own width.
        for (UIWidget* w : all) w->lay(w->width_, w->fillsColumn() ? inner : kNone);
        return;
    }
    Lengths fixed, giving;
    float shares = 0;
    // Stretching widgets add no width here but still count for the gaps. With 300 inside, a gap of
    // 10, a fixed 80 and stretches of 1 and 2, the room is 200 and the shares are 66 and 133.
    for (const UIWidget* w : all) fixed.add(w->stretch_ > 0 ? 0 : w->ownWidth()), shares += w->stretch_;
    const int room = inner - fixed.withGaps(gap);
    const auto gives = [&](UIWidget* w) { return room < 0 && !wraps && w->stretch_ <= 0 && givesWay(*w); };
    for (UIWidget* w : all)
        if (gives(w)) giving.add(w->ownWidth());
    // Where room is short, names lose in proportion to their own widths. With 200 inside, no gap,
    // a fixed 60 and names of 150 and 50, the room is -60, so they shrink by 45 and 15.
    for (UIWidget* w : all) {
        if (w->stretch_ > 0)
            w->lay(w->width_, int(float(std::max(0, room)) * w->stretch_ / shares), true);
        else if (gives(w))
            w->lay(w->width_, std::max(0, w->ownWidth() + room * w->ownWidth() / std::max(1, giving.sum)));
        else
            w->lay(w->width_, kNone);
    }
}

// Only a column shares out height; in a row each laid height is cleared.
void UIStack::layHeights(const Widgets& all) const {
    Lengths fixed;
    float shares = 0;
    for (const UIWidget* w : all) fixed.add(w->stretch_ > 0 ? 0 : w->ownHeight()), shares += w->stretch_;
    const float room = float(std::max(0, height() - int(2 * padding.y) - fixed.withGaps(gap)));
    for (UIWidget* w : all) {
        const bool isShare = flow == Flow::Column && w->stretch_ > 0;
        w->lay(w->height_, isShare ? int(room * w->stretch_ / shares) : kNone, isShare);
    }
}

void UIStack::showBackground(bool on) const {
    bool holdsOthers = false;
    for (const Object* child : object().children())
        if (const UIWidget* const w = child->get<UIWidget>()) holdsOthers |= !w->anchor_;
    for (const Object* child : object().children())
        if (UIWidget* const w = child->get<UIWidget>(); w && w->anchor_) w->change(w->isBare_, holdsOthers && !on);
}

// The count is stored before the work, so whatever the work itself adds to it makes the next call
// run again.
void UIStack::arrange() {
    // What changed nothing the last time would change nothing now.
    if (std::exchange(arrangedAt_, object().changesInside()) == object().changesInside()) return;
    const Widgets all = inside();
    showBackground(!all.empty());
    layWidths(all);
    layHeights(all);
    const Rect a = area();
    Rect room{a.x + padding.x, a.y + padding.y, a.width - 2 * padding.x, a.height - 2 * padding.y};
    const auto lines = this->lines(all);
    if (lines.size() == 1) return place(lines.front(), room);

    // Several lines are aligned as one block first. In a room 100 high, lines of 30 and 20 with a
    // gap of 10 take 60; centred, they start 20 and 60 below the top.
    float top = room.top() - startOf(align, room.height - float(naturalHeight() - int(2 * padding.y)));
    for (const Widgets& line : lines) {
        room.height = 0;
        for (const UIWidget* w : line) room.height = std::max(room.height, float(w->height()));
        room.y = top - room.height;
        place(line, room);
        top = room.y - gap;
    }
}

void UIStack::place(const Widgets& line, const Rect& room) const {
    Lengths lengths;
    for (const UIWidget* w : line) lengths.add(flow == Flow::Row ? w->width() : w->height());
    float at = startOf(pack, (flow == Flow::Row ? room.width : room.height) - float(lengths.withGaps(gap)));
    for (UIWidget* w : line) {
        const float width = float(w->width()), height = float(w->height());
        // From the upper left corner.
        const float x = flow == Flow::Row ? at : startOf(align, room.width - width);
        const float y = flow == Flow::Row ? startOf(align, room.height - height) : at;
        at += (flow == Flow::Row ? width : height) + gap;
        // Offsets run down from the top while y runs up, hence the subtraction. A widget of 100 by
        // 40 with a centred pivot lands 50 right of its upper left corner and 20 below it.
        const Vec2 place{room.x + x + w->pivot_.x * width, room.top() - y - (1 - w->pivot_.y) * height};
        // Without the shift, a widget in motion would jump back to its plain place at each layout.
        const Vec2 beside = w->shift_ + UIPanel::scrolledWay(w->object());
        w->object().position(Vec3(place + beside, w->object().position().z));
    }
}
