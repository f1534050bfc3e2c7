/*
 * Scrolls content by moving its object one way and the panel's clip offset the other, so that the
 * window stands still. Finger, momentum, bars and reveal() all go through moveRelative(), which
 * then updates the bars and the soft edges. A drag runs from press() over drag() to release();
 * meanwhile onMotion() measures the finger's speed, and afterwards it lets the content coast.
 * overshoot() gives the way back from beyond an end, and restrictToBounds() goes it, by a spring
 * or at once.
 */
#include "engine/toolkit/ui_scroll_view.h"

#include <cmath>

#include "engine/frame/game_clock.h"
#include "engine/scene/world.h"
#include "engine/toolkit/bounds.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_center_on_child.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_spring.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(UIScrollView)

namespace {
// Inside the bounds one second leaves exp(-3), about a twentieth: a momentum of 1000 falls to
// about 50.
constexpr float kDamping = 3, kDampingOutside = 25;  // share of the momentum that a second takes, as an exponent
constexpr float kSlowest = 10;
constexpr float kStandsAlmost = 100;     // what is slower can be tapped on
constexpr float kFingerSeconds = 0.08f;  // its speed is that of its last way; resting for so long ends it
constexpr float kBackStrength = 13;

// What brings a content from `low` to `high` back into the window; one that fits stands at its start.
float wayBack(float low, float high, float windowLow, float windowHigh, float pivot) {
    // For a window from 0 to 100, content from 20 to 60 has a room of 60: pivot 0 gives -20, pivot
    // 1 gives 40. Content from -150 to 50 is too long to fit and ends early, so it gets 50.
    const float room = (windowHigh - windowLow) - (high - low);
    if (room >= 0) return windowLow + room * pivot - low;
    if (low > windowLow) return windowLow - low;
    return high < windowHigh ? windowHigh - high : 0;
}
}  // namespace

UIPanel& UIScrollView::panel() const { return object().getOrAdd<UIPanel>(); }

const Rect& UIScrollView::bounds() const {
    Layout::runEarly();
    // Measured bounds are kept until something inside changes, while wholeContent is asked each
    // time. The result refers to bounds_, which a later call may overwrite.
    if (!wholeContent && boundsKnownAt_ == object().changesInside()) return bounds_;
    const std::optional<Rect> all = wholeContent ? wholeContent() : boundsInside(object());
    // An empty view remembers where its content started.
    const Vec2 start{bounds_.x + bounds_.width * contentPivot.x, bounds_.y + bounds_.height * contentPivot.y};
    bounds_ = all.value_or(Rect::between(start, start));
    hadContent_ |= all.has_value();
    boundsKnownAt_ = object().changesInside();
    return bounds_;
}

bool UIScrollView::shouldMoveHorizontally() const {
    // Half a unit of tolerance keeps rounding from making content that just fits scrollable.
    return canMoveHorizontally() && bounds().width > panel().clipSize().x + 0.5f;
}
bool UIScrollView::shouldMoveVertically() const {
    return canMoveVertically() && bounds().height > panel().clipSize().y + 0.5f;
}

Vec2 UIScrollView::allowed(Vec2 way) const {
    return {canMoveHorizontally() ? way.x : 0, canMoveVertically() ? way.y : 0};
}

// --- Places

Vec3 UIScrollView::firstCell(Vec2 cell, int perLine) const {
    // The middle of the first cell at the upper left, with the line centred across the window. For
    // a vertical view of 600 x 400 around 0, with four cells of 100 x 100 per line, it is (-150,
    // 150).
    const Vec2 window = panel().clipSize(), middle = panel().clipCenter();
    const float others = float(std::max(perLine, 1) - 1);
    if (movement == Movement::Horizontal) return {middle.x - (window.x - cell.x) / 2, middle.y + others * cell.y / 2};
    return {middle.x - others * cell.x / 2, middle.y + (window.y - cell.y) / 2};
}

int UIScrollView::cellsPerLine(Vec2 cell) const {
    const Vec2 window = panel().clipSize();
    const float count = movement == Movement::Horizontal ? window.y / cell.y : window.x / cell.x;
    return std::max(1, int(count));
}

void UIScrollView::moveRelative(Vec2 way) {
    if (way == Vec2()) return;
    UIPanel& p = panel();
    const Vec3 place = object().position();
    object().position(place + way);
    // Seen from the content only the window has moved: a way of +10 lowers its edges by 10.
    p.clipOffset(p.clipOffset() - way);
    showAmount(bounds());
}

// The result is the way back, not the excess, so its sign is opposite to the pull. It is zero
// until there has once been content, and in an endless view.
Vec2 UIScrollView::overshoot() const {
    const Rect b = bounds(), window = panel().clipArea();
    if (!hadContent_ || endless) return {};
    return allowed({wayBack(b.x, b.right(), window.x, window.right(), contentPivot.x),
                    wayBack(b.y, b.top(), window.y, window.top(), contentPivot.y)});
}

Vec2 UIScrollView::dragAmount() const { return amountIn(bounds()); }

// 0 is the left or upper end, 1 the right or lower one; beyond an end it leaves that range.
// Content from 0 to 1000 under a window from 350 to 650 gives 350 / 700 = 0.5. The pivot counts
// from below but the amount from above, hence 1 - contentPivot.y.
Vec2 UIScrollView::amountIn(const Rect& b) const {
    const Rect window = panel().clipArea();
    const auto share = [](float hidden, float all, float start) { return all > 0 ? hidden / all : start; };
    return {share(window.x - b.x, b.width - window.width, contentPivot.x),
            share(b.top() - window.top(), b.height - window.height, 1 - contentPivot.y)};
}

void UIScrollView::dragAmount(Vec2 amount) {
    stopSpring();
    stopMomentum();
    const Rect b = bounds(), window = panel().clipArea();
    const Vec2 hidden{b.width - window.width, b.height - window.height};
    const Vec2 back = overshoot();
    // The inverse of amountIn(): with 700 hidden and the window at 350, amount 1 gives a way of
    // -350, which takes the window to 700. Where nothing is hidden an amount has no meaning, and
    // the content goes to its start.
    moveRelative(allowed({hidden.x > 0 ? window.x - b.x - hidden.x * amount.x : back.x,
                          hidden.y > 0 ? window.top() - b.top() + hidden.y * amount.y : back.y}));
}

void UIScrollView::resetPosition() { dragAmount({contentPivot.x, 1 - contentPivot.y}); }

void UIScrollView::reveal(const Object& inside) {
    const auto around = boundsOf(inside, object());
    if (!around) return;
    const Rect window = panel().clipArea();
    // The shortest way that shows the object. One too large for the window gets its low edge at
    // the window's: from 50 to 250 in a window from 0 to 100 it moves by -50, not by -150.
    const auto way = [](float low, float high, float windowLow, float windowHigh) {
        if (low < windowLow) return windowLow - low;
        return high > windowHigh ? std::max(windowHigh - high, windowLow - low) : 0;
    };
    stopSpring();
    stopMomentum();
    moveRelative(allowed({way(around->x, around->right(), window.x, window.right()),
                          way(around->y, around->top(), window.y, window.top())}));
}

// --- Bars

void UIScrollView::onCreated() {
    horizontalBar->onChange.add(On(this, [this] { followBars(); }));
    verticalBar->onChange.add(On(this, [this] { followBars(); }));
}

void UIScrollView::showAmount(const Rect& b) {
    // Set before the bars, because show() can run followBars() at once, which compares the bars
    // with it.
    amount_ = amountIn(b);
    const Vec2 window = panel().clipSize();
    horizontalBar->show(amount_.x, window.x / b.width);
    verticalBar->show(amount_.y, window.y / b.height);
    showEnds(b);
}

// Where there is more to see, the content fades out; not a page that fills the view.
void UIScrollView::showEnds(const Rect& b) {
    const auto fade = [this](bool moves, float hidden) {
        constexpr float kFade = 44;
        // The fade is as wide as what is hidden, up to kFade, so it vanishes gradually as the end
        // comes near.
        return moves && !endless && !centering_ ? std::clamp(hidden, 0.f, kFade) : 0;
    };
    const bool sideways = canMoveHorizontally(), upright = canMoveVertically();
    const Rect window = panel().clipArea();
    panel().clipFade({.left = fade(sideways, window.x - b.x),
                      .right = fade(sideways, b.right() - window.right()),
                      .bottom = fade(upright, window.y - b.y),
                      .top = fade(upright, b.top() - window.top())});
}

// Only what somebody else made of a bar's value moves the view.
void UIScrollView::followBars() {
    const auto wanted = [](const Slot<UIScrollBar>& bar, float now) {
        // A bar holds only 0 to 1. If the content is pulled to 1.2, the bar's 1 is compared with
        // the clamped 1 and the 1.2 stays; otherwise the bar would pull the content back during
        // the drag.
        return bar && std::fabs(bar->value() - std::clamp(now, 0.f, 1.f)) > 1e-4f ? bar->value() : now;
    };
    const Vec2 to{wanted(horizontalBar, amount_.x), wanted(verticalBar, amount_.y)};
    if (to != amount_) dragAmount(to);
}

void UIScrollView::restrictToBounds(bool atOnce) {
    const Vec2 way = overshoot();
    if (way.length() < 0.1f) return;
    // Momentum would go on moving the content against the spring.
    stopMomentum();
    if (atOnce)
        moveRelative(way);
    else
        UISpring::begin(object(), object().position() + way, kBackStrength);
}

void UIScrollView::stopSpring() {
    if (UISpring* s = object().get<UISpring>()) s->stop();
}

// --- Drags

void UIScrollView::press(int finger, bool isDown) {
    // The latest finger to press takes over, and the lifting of another one is ignored.
    if (!isDown && finger != finger_) return;
    finger_ = finger;
    isPressed_ = isDown;
    if (!isDown) return release();
    const UISpring* const spring = object().get<UISpring>();
    // Must be read before both are stopped: a tap may halt the view beyond an end, and release()
    // then has to bring it back even without a drag.
    wasMoving_ = momentum_ != Vec2() || (spring && spring->enabled());
    stopSpring();
    stopMomentum();
    lately_.clear();
    dragged_ = {};
}

bool UIScrollView::coastsAround(const Ref<Object>& object) {
    for (const Object* o = object.get(); o; o = o->parent())
        if (const UIScrollView* const v = o->get<UIScrollView>(); v && v->momentum_.length() > kStandsAlmost)
            return true;
    return false;
}

void UIScrollView::drag(int finger, Vec2 movement) {
    if (finger != finger_ || !isMovable()) return;
    // What was measured while the finger rested before its first movement would make the drag seem
    // too slow.
    if (!std::exchange(isDragged_, true)) lately_.clear();
    // The movement comes in world space, but the object's position counts in its parent's.
    const Matrix here = object().parent() ? object().parent()->worldMatrix().inverse() : Matrix();
    Vec2 way = allowed(here.direction(movement).xy());
    // Beyond an end the content follows the finger half the way, and less the further it is pulled. What is centred may
    // rest there.
    const auto pulled = [this](float by, float outside, float window) {
        // A negative product means pulling further out. With a window of 400 and 100 outside, the
        // factor is 0.5 - 0.25, so 10 become 2.5; at half a window nothing moves any more.
        if (outside * by >= 0) return by;
        return by * (centering_ ? 0.5f : std::max(0.f, 0.5f - std::fabs(outside) / window));
    };
    const Vec2 outside = overshoot(), window = panel().clipSize();
    way = {pulled(way.x, outside.x, window.x), pulled(way.y, outside.y, window.y)};
    dragged_ += way;
    moveRelative(way);
}

void UIScrollView::release() {
    const bool wasDragged = std::exchange(isDragged_, false);
    if (!wasDragged && !wasMoving_) return;
    if (dragged_ != Vec2()) measureFinger(GameClock::smoothFrameTime());  // it went on until the end
    if (wasDragged) onDragFinished();
    if (centering_)
        centering_->recenter();
    else if (momentum_ == Vec2())
        restrictToBounds(false);
}

void UIScrollView::onDisabled() {
    // Must come before the state is cleared; the next onMotion() then puts the content right at
    // once.
    wasCutOff_ |= isDragged_ || momentum_ != Vec2();
    isPressed_ = isDragged_ = false;
    stopMomentum();
}

// Adds up the newest steps until they cover kFingerSeconds: at 0.03 seconds a frame three steps of
// 9 units give 27 / 0.09 = 300 units per second. Older steps are dropped, so a resting finger soon
// leaves only empty ones and a momentum of zero.
void UIScrollView::measureFinger(float time) {
    lately_.push_back({time, std::exchange(dragged_, {})});
    Step sum{};
    size_t known = lately_.size();
    while (known > 0 && sum.time < kFingerSeconds) sum.time += lately_[--known].time, sum.way += lately_[known].way;
    lately_.erase(lately_.begin(), lately_.begin() + long(known));
    momentum_ = sum.time > 0 ? sum.way / sum.time : Vec2();
}

// The sum of a speed that decays by exp(-3t): 900 units per second coast about 300 units, if no
// end comes in between.
Vec2 UIScrollView::coastingWay() const { return momentum_ / kDamping; }

void UIScrollView::onMotion() {
    if (barsShowMoves_ != World::changes() || barsShowChanges_ != UIWidget::changes()) {
        showAmount(bounds());
        // Counted after showAmount(), so that changes it makes itself do not call for another
        // update.
        barsShowMoves_ = World::changes();
        barsShowChanges_ = UIWidget::changes();
    }
    // It was hidden while it moved, maybe beyond an end.
    if (std::exchange(wasCutOff_, false)) centering_ ? centering_->recenter() : restrictToBounds(true);
    const float time = GameClock::smoothFrameTime();
    if (time <= 0) return;
    if (isPressed_) {
        measureFinger(time);
        return;
    }
    if (momentum_ == Vec2()) return;
    const float damping = overshoot() == Vec2() ? kDamping : kDampingOutside;
    const float kept = std::exp(-damping * time);
    // The exact way under this decay, so that it hardly depends on the frame rate. In 0.1 seconds
    // a momentum of 1000 moves the content by about 86 and falls to about 741.
    const Vec2 way = momentum_ * ((1 - kept) / damping);
    momentum_ = momentum_ * kept;
    moveRelative(way);
    onMomentum();
    // Decay alone would never reach zero, so a slow rest is cut off, and only then may the spring
    // take over.
    if (momentum_.length() > kSlowest) return;
    stopMomentum();
    restrictToBounds(false);
}
