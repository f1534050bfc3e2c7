#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

class UIScrollView;

// Brings one of its children to the middle of the scroll view around it: the nearest one after each drag, or a given
// one.
class UICenterOnChild : public Component {
    COMPONENT(UICenterOnChild, Component)
public:
    FIELD(float, springStrength) = 8;
    FIELD(float, nextPageThreshold) = 0;  // a longer drag goes on to the next child, however near the old one is

    Callback<Ref<Object>> onCenter;  // may get none
    Callback<> onFinished;           // when the view has arrived

    void recenter();
    void centerOn(Ref<Object> child);
    const Ref<Object>& centeredObject() const { return centered_; }

protected:
    void onEnabled() override;
    void onDisabled() override;

    // Where the child is brought to, in the view's own space.
    virtual Vec2 focus(const UIScrollView& view) const;
    // Which place of the content can be brought there, instead of the one that is wanted.
    virtual Vec2 reachable(const UIScrollView& view, Vec2 place) const { return place; }

private:
    UIScrollView* view() const;
    Ref<Object> neighbour(const UIScrollView& view, const std::vector<Ref<Object>>& shown, size_t nearest) const;
    Ref<Object> centered_;
};
