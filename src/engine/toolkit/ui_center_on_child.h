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

    Callback<Ref<Object>> onCenter;  // may get none
    Callback<> onFinished;           // when the view has arrived

    void recenter();
    void centerOn(Ref<Object> child);
    const Ref<Object>& centeredObject() const { return centered_; }

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    UIScrollView* view() const;
    Ref<Object> centered_;
};
