/*
 * Ties a draggable thumb to a scroll view that holds a recycling grid. Setup measures track, thumb
 * and list and registers the touch handlers; until then the frame update and the position calls
 * have no effect. From there control runs one of two ways: each frame the thumb is put where the
 * list stands, or, while Pressed, OnDrag places the thumb by the finger and scrolls the list after
 * it. Both use a share from 0 at the start to 1 at the end.
 */
#include "ui/lists/ui_bar.h"

#include <algorithm>
#include <cmath>

#include "engine/input/touch.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"
#include "ui/controls/ui_event_notify_helper.h"
#include "ui/lists/ui_recycle_grid.h"

DEFINE_COMPONENT(UIBar)

void UIBar::thumbLength(int length) {
    UIWidget* const thumb = bar->get<UIWidget>();
    if (!thumb) return;
    if (isThumbUpright())
        thumb->height(length);
    else
        thumb->width(length);
}

void UIBar::Setup(Ref<UIScrollView> scrollView) {
    const UIRecycleGrid* const grid = scrollView ? scrollView->object().getInChildren<UIRecycleGrid>() : nullptr;
    const UIWidget* const thumb = bar->get<UIWidget>();
    if (!grid || !thumb) return;
    ScrollView = scrollView;
    ScrollView->stopMomentum();
    const UIWidget* const track = object().get<UIWidget>();
    const UIWidget& whole = track ? *track : *thumb;
    // Without a track the thumb's first length counts as the track's. It is read once, since the
    // thumb is shortened below.
    if (track || !OriginBarSize) OriginBarSize = isThumbUpright() ? whole.height() : whole.width();

    const UIRecycleGrid::State& list = grid->state();
    const int perView = std::max(1, isThumbUpright() ? list.m_fillCount : list.m_floorFillCount);
    const int views = (list.m_dataArrangeNum + perView - 1) / perView;
    // A track of 400 with 23 lines, 5 to a view, makes 5 views and a thumb of 80; 100 lines would
    // give 20, so barSize applies.
    const int length = std::max(barSize, views ? OriginBarSize / views : 0);
    thumbLength(length);
    top = float(OriginBarSize - length) / 2 * (isThumbUpright() ? bar->scale().y : -bar->scale().x);

    const Vec2 view = ScrollView->panel().clipSize();
    const float cells = (isListUpright() ? grid->cellHeight : grid->cellWidth) * float(list.m_dataArrangeNum);
    listLength = std::max(0.f, cells - (isListUpright() ? view.y : view.x));
    const Rect all = ScrollView->bounds(), window = ScrollView->panel().clipArea();
    // The clip offset at which the content's start meets the window's edge, whatever the view's
    // present position.
    topScrollViewPanelClipOffset = clipOffset() + (isListUpright() ? all.top() - window.top() : all.x - window.x);
    // onFrame returns early while Pressed is set, so this is cleared first.
    Pressed = false;
    onFrame();
    UIEventNotifyHelper::RegistOnPress(*bar, On(this, [this](bool isDown) { OnPressed(isDown); }));
    UIEventNotifyHelper::RegistOnDrag(*bar, On(this, [this](Vec2) { OnDrag(); }));
}

float UIBar::clipOffset() const {
    const Vec2 offset = ScrollView->panel().clipOffset();
    return isListUpright() ? offset.y : offset.x;
}

float UIBar::GetLastPosition() const { return ScrollView ? clipOffset() : -1; }

void UIBar::GoPosition(float position) {
    if (!ScrollView) return;
    ScrollView->stopSpring();
    ScrollView->stopMomentum();
    const float way = clipOffset() - position;
    ScrollView->moveRelative(isListUpright() ? Vec2{0, way} : Vec2{way, 0});
}

void UIBar::scrollTo(float share) {
    // The clip offset falls as an upright list scrolls on, and grows for a horizontal one.
    GoPosition(topScrollViewPanelClipOffset + (isListUpright() ? -1 : 1) * share * listLength);
}

void UIBar::ResetBar() {
    if (!ScrollView) return;
    thumbLength(OriginBarSize);
    showThumb(0);
    scrollTo(0);
}

void UIBar::showThumb(float share) {
    const float place = top * (1 - 2 * share);
    const Vec3 p = bar->position();
    bar->position(isThumbUpright() ? Vec3(p.x, place, p.z) : Vec3(place, p.y, p.z));
}

void UIBar::onFrame() {
    if (!ScrollView || Pressed) return;
    // A track that hangs on the edges of its list gets its length after it.
    const UIWidget* const track = object().get<UIWidget>();
    if (track && OriginBarSize != (isThumbUpright() ? track->height() : track->width())) return Setup(ScrollView);
    const float way = std::fabs(clipOffset() - topScrollViewPanelClipOffset);
    showThumb(listLength > 0 ? std::clamp(way / listLength, 0.f, 1.f) : 0);
}

void UIBar::OnPressed(bool isDown) {
    Pressed = isDown;
    ScrollView->stopSpring();
    ScrollView->stopMomentum();
    if (!isDown) return;
    Touch::current()->isDrag = true;
    // Keeps the distance at the moment of the press, so the thumb does not jump to the finger.
    grip = alongTrack(bar->position()) - fingerPlace();
}

float UIBar::fingerPlace() const {
    const Matrix track = bar->parent() ? bar->parent()->worldMatrix().inverse() : Matrix();
    return alongTrack(track.point(Touch::current()->worldPosition));
}

// The thumb follows the finger, and the list the thumb.
void UIBar::OnDrag() {
    // A thumb as long as its track has no way to go, and the next line would divide by zero.
    if (top == 0) return;
    // Reverses showThumb: with top at 160, a place of 80 gives a share of 0.25.
    const float share = std::clamp((1 - (fingerPlace() + grip) / top) / 2, 0.f, 1.f);
    showThumb(share);
    scrollTo(share);
}
