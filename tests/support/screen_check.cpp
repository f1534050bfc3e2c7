/*
 * Measures the texts and controls of the current screen and describes each fault in a line of
 * text. A Screenshot holds the common measures, and unitsOf brings every rectangle into the same
 * units, counted from the screen's lower left corner, so that they can be compared. First topPage
 * finds the frontmost page that fills the screen; checkTexts and checkControls then pass over what
 * lies behind it and add to one list. Nothing is moved or clicked, so the layout must have settled
 * before.
 */
#include "tests/support/screen_check.h"

#include <algorithm>
#include <optional>

#include "engine/camera/camera.h"
#include "engine/camera/drawable.h"
#include "engine/device/device.h"
#include "engine/draw/screen.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/text/format.h"
#include "engine/toolkit/bounds.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

constexpr float kThumb = 72;  // units of the interface
constexpr float kSmallestText = 20;
constexpr float kTolerance = 6;  // outlines and rounding

// A text that is at least partly in sight, kept to be compared with the others for overlaps.
struct Seen {
    const Object* object;
    Rect area;  // in units, from the screen's lower left corner
};

// The members are initialized in this order, and the later ones read root, so it has to stay
// first. A UIRoot must exist. The notch comes in pixels: 90 of them at 1.5 pixels per unit make 60
// units.
struct Screenshot {
    const UIRoot& root = *UIRoot::first();
    const Rect screen{0, 0, root.screenSize().x, root.screenSize().y};
    const float notch = float(device().notch) / root.pixelsPerUnit();

    Rect unitsOf(const Object& o, const Rect& area) const {
        // All four corners are converted and the box around them is returned, because a turned or
        // mirrored object no longer has its low corner at the lower left. A square of 100 turned
        // by 45 degrees gives a box of about 141.
        const Affine world = o.worldMatrix().flat();
        const auto at = [&](Vec2 p) {
            return root.camera().toPixel(Vec3(world.point(p), 0)) * (1 / root.pixelsPerUnit());
        };
        const Vec2 a = at(area.low()), b = at(area.high()), c = at({area.x, area.top()}),
                   d = at({area.right(), area.y});
        return Rect::between({std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})},
                             {std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})});
    }
    Vec2 pixelOf(const Rect& units) const { return units.center() * root.pixelsPerUnit(); }
    // What a list carries past the notch comes out again.
    bool isBehindNotch(const Object& o, const Rect& area) const {
        const UIScrollView* const list = o.getInParents<UIScrollView>();
        if (list && list->canMoveHorizontally()) return false;
        // The notch is kept free on both sides, as the device may be held either way round. With a
        // notch of 60 units, an area that starts at 50 is behind it and one at 55 is not.
        return area.x < notch - kTolerance || area.right() > screen.right() - notch + kTolerance;
    }
};

std::string pathOf(const Object& o) {
    std::string path = o.name();
    // Climbs until the path has 60 characters, which is enough to find the object; parents without
    // a name are left out.
    for (const Object* up = o.parent(); up && path.size() < 60; up = up->parent())
        if (!up->name().empty()) path = up->name() + "/" + path;
    return path;
}

Rect shared(const Rect& a, const Rect& b) {
    const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)},
        high{std::min(a.right(), b.right()), std::min(a.top(), b.top())};
    // Rectangles that do not meet give a size of zero, not a negative one: for 0 to 10 and 20 to
    // 30, low is 20 and high is raised from 10 to 20.
    return Rect::between(low, {std::max(low.x, high.x), std::max(low.y, high.y)});
}

bool holds(const Rect& whole, const Rect& part) {
    // A part may stick out by less than the tolerance on each side: 5 units pass, 6 do not.
    return part.x > whole.x - kTolerance && part.y > whole.y - kTolerance &&
           part.right() < whole.right() + kTolerance && part.top() < whole.top() + kTolerance;
}

// The clip belongs to the nearest Drawable and is in its coordinates, hence the conversion with
// that object. None means that nothing cuts the object off.
std::optional<Rect> windowOf(const Screenshot& s, const Object& o) {
    const Drawable* const d = o.getInParents<Drawable>();
    const auto clip = d ? d->shownClip() : std::nullopt;
    return clip ? std::optional(s.unitsOf(d->object(), *clip)) : std::nullopt;
}

bool isVisible(const UIWidget& w) {
    const Drawable* const d = w.object().getInParents<Drawable>();
    // What has nearly faded out counts as hidden, whether the widget itself or its Drawable is
    // faded.
    return w.object().isActiveInScene() && w.enabled() && w.alpha() > 0.1f && (!d || d->shownAlpha() > 0.1f);
}

// The page that a finger in the middle of the screen or of a control would touch.
const Drawable* topPage(const Screenshot& s) {
    const Drawable* top = nullptr;
    for (const TouchArea* area : TouchArea::all()) {
        const Object& o = area->object();
        const Rect units = s.unitsOf(o, area->area());
        // A page is recognized by a touch area as large as the screen, give or take a unit.
        // Without one there is no top page, and isOnTop then accepts everything.
        if (units.width < s.screen.width - 1 || units.height < s.screen.height - 1) continue;
        const Drawable* const page = Drawable::pageOf(o);
        if (page && (!top || Drawable::isBehind(*top, *page))) top = page;
    }
    return top;
}

bool isOnTop(const Object& o, const Drawable* top) {
    if (!top) return true;
    const Drawable* const mine = o.getInParents<Drawable>();
    // Besides the page's own objects, those drawn in front of it count, even if they live
    // elsewhere in the tree.
    return o.isInside(top->object()) || (mine && Drawable::isBehind(*top, *mine));
}

// The same text in two looks, one over the other.
bool areTwins(const Object& a, const Object& b) {
    const UILabel &one = *a.get<UILabel>(), &other = *b.get<UILabel>();
    // The link may be set on either of the two. Both objects must have a UILabel.
    return one.twin.get() == &other || other.twin.get() == &one;
}

// True also outside of lists.
bool isInsideRow(const Screenshot& s, const Object& o, const Rect& area) {
    const auto* const row = o.getInParents<BaseScrollViewObject>();
    return !row || holds(s.unitsOf(row->object(), row->object().get<UIWidget>()->area()), area);
}

// What stands in place of a text that no language has: its key, "2_lobby_news".
bool isBareKey(const Text& text) {
    // The underscore and the missing space tell a key from a quoted word or sentence: "Hello" in
    // quotes passes.
    return text.size() > 2 && text.starts_with('"') && text.ends_with('"') && text.find(' ') == Text::npos &&
           text.find('_') != Text::npos;
}

void checkTexts(const Screenshot& s, const Drawable* top, std::vector<std::string>& faults) {
    std::vector<Seen> texts;
    for (Drawable* const d : Drawable::all()) {
        // Labels are reached through the panels that draw them; other Drawables are skipped.
        UIPanel* const panel = dynamic_cast<UIPanel*>(d);
        if (!panel) continue;
        for (UIWidget* const w : panel->widgets()) {
            const UILabel* const label = dynamic_cast<UILabel*>(w);
            if (!label || label->text().empty() || !isVisible(*label) || !isOnTop(label->object(), top)) continue;
            const TextLayout& text = label->layout();
            const Vec2 corner = label->textOrigin();
            // Starts with the edges swapped, so that the lines can only widen the span. If no line
            // has items, right does not exceed left and the label is skipped below.
            float left = label->area().right(), right = label->area().x;
            for (const TextLayout::Line& line : text.lines())
                if (line.endItem > line.firstItem) {
                    left = std::min(left, corner.x + text.items()[line.firstItem].x);
                    right = std::max(right, corner.x + text.items()[line.firstItem].x + line.width);
                }
            if (right <= left) continue;
            // The text as laid out, not the label's box. The origin is its upper left corner, so
            // the height is subtracted.
            const Rect own = Rect::between({left, corner.y - text.size().y}, {right, corner.y});
            Rect area = s.unitsOf(label->object(), own);
            const std::string what = "\"" + label->text().substr(0, 40) + "\" (" + pathOf(label->object()) + ")";
            if (isBareKey(label->text())) faults.push_back(what + " is a key without a text");
            const bool scrolls = label->object().getInParents<UIScrollView>();
            if (const auto window = windowOf(s, label->object())) {
                if (!scrolls && !holds(*window, area)) faults.push_back(what + " is cut off by its window");
                // From here on only the part inside the window counts, so hidden text cannot
                // overlap anything.
                area = shared(area, *window);
            }
            if (area.width < 2 || area.height < 2) continue;
            if (!scrolls && !holds(s.screen, area)) faults.push_back(what + " hangs out of the screen");
            if (s.isBehindNotch(label->object(), area)) faults.push_back(what + " lies behind the notch");
            // Both rectangles are in the label's own coordinates, so its scale plays no part.
            if (!holds(label->area(), own)) faults.push_back(what + " does not fit its label");
            // Single words do so on purpose, such as signs on its edge.
            if (text.lines().size() > 1 && !isInsideRow(s, label->object(), area))
                faults.push_back(what + " leaves its row");
            // The size as it appears: a font of 30 on a label at half the root's scale is 15 units
            // and too small.
            const float size = text.fontSize() * label->object().worldScale().y / s.root.object().worldScale().y;
            if (!scrolls && size < kSmallestText) faults.push_back(what + format(" is set in {0:0} units", size));
            texts.push_back({&label->object(), area});
        }
    }
    for (size_t i = 0; i < texts.size(); i++)
        for (size_t k = i + 1; k < texts.size(); k++) {
            const Seen &a = texts[i], &b = texts[k];
            // Texts on different pages may cover each other, as a dialog does with what is below
            // it.
            if (Drawable::pageOf(*a.object) != Drawable::pageOf(*b.object) || areTwins(*a.object, *b.object)) continue;
            const Rect both = shared(a.area, b.area);
            // Touching edges are tolerated: for heights of 20 and 40 units, the shared part must
            // be wider than 6 and higher than 6.
            if (both.width > kTolerance && both.height > 0.3f * std::min(a.area.height, b.area.height))
                faults.push_back("texts overlap: " + pathOf(*a.object) + " and " + pathOf(*b.object));
        }
}

// By a tutorial that waits for something else.
bool isHeldBack(const Object& control) {
    const Text event = TutorialSystem::GetCurrentWaittingEventID();
    // The control must have TouchEvents; checkControls tests that before it asks.
    const std::string_view id = control.get<TouchEvents>()->controlId();
    return !event.empty() && !TutorialSystem::IsBelow(control) && !TutorialSystem::IsCurrentWaittingEvent(event, id);
}

void checkControls(const Screenshot& s, const Drawable* top, std::vector<std::string>& faults) {
    for (const TouchArea* const area : TouchArea::all()) {
        const Object& o = area->object();
        if (!o.get<TouchEvents>() || !isOnTop(o, top) || isHeldBack(o)) continue;
        const Rect whole = s.unitsOf(o, area->area());
        // The size is judged by the whole control, but its place by the part that is in sight.
        Rect seen = shared(whole, s.screen);
        if (const auto window = windowOf(s, o)) seen = shared(seen, *window);
        const bool scrolls = o.getInParents<UIScrollView>();
        if (seen.width < 2 || seen.height < 2) {
            if (!scrolls) faults.push_back(pathOf(o) + " is out of sight");
            continue;
        }
        // The shorter side decides, so a button of 300 x 60 is too small.
        if (std::min(whole.width, whole.height) < kThumb)
            faults.push_back(pathOf(o) + format(" is smaller than a thumb: {0:0} x {1:0}", whole.width, whole.height));
        // Something higher than half the screen is taken for a background, which may reach behind
        // the notch.
        const bool isGround = seen.height > s.screen.height / 2;
        if (!isGround && s.isBehindNotch(o, seen)) faults.push_back(pathOf(o) + " lies behind the notch");
        // A control that its list has scrolled partly away is not tested for what covers it.
        if (scrolls && !holds(seen, whole)) continue;
        if (dynamic_cast<const UIDragScroll*>(o.get<TouchEvents>()))
            continue;  // the ground of a list lies under its rows
        const Ref<Object> touched = TouchArea::topmost(s.pixelOf(seen)).object;
        const UIScrollView* const list = o.name() == "drag" ? o.getInParents<UIScrollView>() : nullptr;
        if (list && touched && touched->isInside(list->object())) continue;  // its rows move it too
        // Touching a child or a parent of the control is no fault; only an unrelated object on top
        // is.
        if (touched && !touched->isInside(o) && !o.isInside(*touched))
            faults.push_back(pathOf(o) + " lies under " + pathOf(*touched));
    }
}

}  // namespace

std::vector<std::string> faultsOfScreen() {
    const Screenshot s;
    const Drawable* const top = topPage(s);
    std::vector<std::string> faults;
    checkTexts(s, top, faults);
    checkControls(s, top, faults);
    // Has to come before unique, which removes equal neighbours only.
    std::ranges::sort(faults);
    faults.erase(std::ranges::unique(faults).begin(), faults.end());
    return faults;
}
