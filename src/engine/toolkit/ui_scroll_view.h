#pragma once
#include "engine/base/callback.h"
#include "engine/records/value_types.h"
#include "engine/toolkit/ui_scroll_bar.h"

class UICenterOnChild;
class UIPanel;

// Scrolls what is inside of its object, which carries the clipping panel. Drags reach it through UIDragScroll.
class UIScrollView : public Component {
    COMPONENT(UIScrollView, Component)
public:
    enum class Movement { Horizontal, Vertical, Both };
    FIELD(Movement, movement) = Movement::Vertical;
    FIELD(Vec2, contentPivot) { 0, 1 };    // the corner at which the content starts
    FIELD(bool, staysWhenFitting) = true;  // no dragging when there is nothing to scroll
    FIELD(bool, endless) = false;          // its content has no ends to come back to

    SLOT(UIScrollBar, horizontalBar);
    SLOT(UIScrollBar, verticalBar);

    Callback<> onDragFinished;
    Callback<> onMomentum;  // with each step that it coasts on after a drag

    UIPanel& panel() const;
    // Tells the bounds where only a part of the content exists at a time.
    std::function<Rect()> wholeContent;
    // Around the content, in the object's own space.
    const Rect& bounds() const;

    bool canMoveHorizontally() const { return movement != Movement::Vertical; }
    bool canMoveVertically() const { return movement != Movement::Horizontal; }
    // Whether there is more content than fits.
    bool shouldMoveHorizontally() const;
    bool shouldMoveVertically() const;
    bool shouldMove() const { return shouldMoveHorizontally() || shouldMoveVertically(); }
    // Whether it takes drags.
    bool isMovable() const { return !staysWhenFitting || shouldMove(); }

    // Where the first cell of a grid stands when the content is at its start, with so many cells side by side.
    Vec3 firstCell(Vec2 cellSize, int perLine) const;
    // How many cells fit side by side; at least one.
    int cellsPerLine(Vec2 cellSize) const;

    // How far it is scrolled: 0 is left and top, 1 right and bottom. Content that fits stays at its start.
    Vec2 dragAmount() const;
    void dragAmount(Vec2 amount);
    // What it was when the view last moved, whatever has become of the content since.
    Vec2 lastDragAmount() const { return amount_; }
    void resetPosition();
    // Scrolls at once, no further than needed, until something inside is within the window.
    void reveal(const Object& inside);
    void moveRelative(Vec2 way);
    // Brings the content back to where it fills the window, with a spring or at once.
    void restrictToBounds(bool atOnce);

    bool isDragged() const { return isDragged_; }
    Vec2 momentum() const { return momentum_; }  // units a second
    Vec2 coastingWay() const;                    // how far it will go on by itself
    void stopMomentum() { momentum_ = {}; }
    // Whether a finger that goes down on the object stops a view around it.
    static bool coastsAround(const Ref<Object>& object);
    void stopSpring();

    // From whatever forwards the fingers. The view follows the one that came last.
    void press(int finger, bool isDown);
    void drag(int finger, Vec2 worldMovement);

protected:
    void onCreated() override;
    void onDisabled() override;
    void onMotion() override;

private:
    friend class UICenterOnChild;
    Vec2 overshoot() const;
    Vec2 amountIn(const Rect& bounds) const;
    void showAmount(const Rect& bounds);
    void showEnds(const Rect& bounds);
    void followBars();
    Vec2 allowed(Vec2 way) const;
    void release();
    void measureFinger(float time);

    struct Step {
        float time;
        Vec2 way;
    };
    std::vector<Step> lately_;  // how the finger went, frame by frame
    Vec2 momentum_, dragged_, amount_;
    int finger_ = 0;
    bool isPressed_ = false, isDragged_ = false, wasMoving_ = false, wasCutOff_ = false;
    Ref<UICenterOnChild> centering_;
    mutable Rect bounds_;
    mutable bool hadContent_ = false;
    mutable uint32_t boundsKnownAt_ = 0;
    uint64_t barsShowMoves_ = 0, barsShowChanges_ = 0;
};
