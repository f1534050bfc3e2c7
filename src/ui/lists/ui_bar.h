#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"

class UIRecycleGrid;

// The scroll bar of a long list: its thumb shows where the list stands, and can be dragged.
class UIBar : public Component {
    COMPONENT(UIBar, Component)
public:
    // The axis of the thumb, then that of the list where it is another one (on a turned track).
    enum class Movement { Horizontal, Vertical, VHorizontal, HVertical };
    FIELD(Movement, movement) = Movement::Vertical;
    SLOT(Object, bar);         // the thumb; as long as the track, unless the widget beside this is the track
    FIELD(int, barSize) = 50;  // its smallest length

    void Setup(Ref<UIScrollView> scrollView);
    // Back to the start, with the list.
    void ResetBar();
    // The clip offset along the list, to come back to it later; -1 without a list.
    float GetLastPosition() const;
    void GoPosition(float position);

    Ref<UIScrollView> ScrollView;
    bool Pressed = false;

protected:
    void onFrame() override;
    void onDisabled() override { Pressed = false; }  // the release never reaches what is hidden

private:
    void OnPressed(bool isDown);
    void OnDrag();
    void scrollTo(float share);
    void showThumb(float share);
    void thumbLength(int length);

    bool isThumbUpright() const { return movement == Movement::Vertical || movement == Movement::VHorizontal; }
    bool isListUpright() const { return movement == Movement::Vertical || movement == Movement::HVertical; }
    float alongTrack(Vec3 place) const { return isThumbUpright() ? place.y : place.x; }
    float fingerPlace() const;
    float clipOffset() const;

    int OriginBarSize = 0;
    float grip = 0;        // from the finger to the thumb's middle
    float top = 0;         // the thumb's place at the start; at the end it is -top
    float listLength = 0;  // how far the list can be scrolled
    float topScrollViewPanelClipOffset = 0;
};
