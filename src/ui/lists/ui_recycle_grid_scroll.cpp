// How a recycling grid scrolls.
#include <algorithm>
#include <cmath>

#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_spring.h"
#include "ui/controls/ui_event_notify_helper.h"
#include "ui/lists/ui_recycle_grid.h"
#include "ui/lists/ui_recycle_object_base.h"

void UIRecycleGrid::SetArrows() {
    // The up arrow starts hidden. Its handler reads the first visible line when it is pressed and
    // passes on a line counted from the start of the list.
    if (upArrow) {
        upArrow->active(false);
        UIEventNotifyHelper::RegistUIButton(*upArrow, On(this, [this] { MoveRelative(m_state.m_lastDataIndex - 1); }));
    }
    if (downArrow) {
        // With 5 whole lines in view, 5 lines of entries need no arrow and 6 do.
        downArrow->active(m_state.m_floorFillCount < m_state.m_dataArrangeNum);
        UIEventNotifyHelper::RegistUIButton(*downArrow,
                                            On(this, [this] { MoveRelative(m_state.m_lastDataIndex + 1); }));
    }
}

void UIRecycleGrid::ShowArrows(int line, float distance) {
    const float cellHalf = cellLength() * 0.5f;
    // With cells 200 long the arrow appears at a distance of 100, before a whole line has gone.
    upArrow->active(line > 0 || distance >= cellHalf);
    downArrow->active(distance < m_state.m_maxDistance);
}

// Where entries do not fill the view, a drag ends where it began.
void UIRecycleGrid::SetSpringBack() {
    // Cleared first, so that a list which fills the view does not keep the handlers set for a
    // shorter one.
    m_scrollView->onDragFinished = m_scrollView->onMomentum = nullptr;
    if (m_scrollView->staysWhenFitting || m_state.m_dataArrangeNum >= m_state.m_fillCount) return;
    m_scrollView->onDragFinished = m_scrollView->onMomentum = On(this, [this] { MoveBack(); });
}

void UIRecycleGrid::MoveBack() {
    m_scrollView->stopMomentum();
    UISpring::begin(m_scrollView->object(), m_panelInitPos, 8);
}

void UIRecycleGrid::MoveRelative(int line) {
    if (!m_initiated) return;
    const float way = cellLength() * float(line) + GetSpliteSpaceByIndex(line - 1) - scrolled();
    m_scrollView->stopSpring();
    m_scrollView->stopMomentum();
    m_scrollView->moveRelative(isHorizontal() ? Vec2(-way, 0) : Vec2(0, way));
    m_scrollView->restrictToBounds(true);
}

// How far the view is from its start; below 0 where it is pulled beyond.
float UIRecycleGrid::scrolled() const {
    // Scrolling on moves the content up, so y grows, or to the left, so x falls.
    const Vec3 way = m_scrollView->object().position() - m_panelInitPos;
    return isHorizontal() ? -way.x : way.y;
}

void UIRecycleGrid::OnPanelLoopClipMove(Ref<UIPanel>) {
    const float distance = std::max(0.f, scrolled());
    ModifyDragArea(m_scrollViewDrag->object());

    float withoutTitles = distance;
    if (m_splitePadding != 0) {
        const float space = GetSplitSpaceByDist(distance);
        withoutTitles = space > 0 ? distance - space : 0;
    }
    int line = int(std::floor(withoutTitles / cellLength()));
    ShowArrows(line, distance);
    if (line == m_state.m_lastDataIndex) return;
    line = std::clamp(line, 0, std::max(0, m_state.m_dataArrangeNum - m_state.m_fillCount));
    // The moves below rotate m_items, so cells still coming in over frames are put in at once
    // beforehand.
    if (m_addItemTimer.isRunning()) {
        m_addItemTimer.stop();
        FillAtOnce();
    }
    if (line > m_state.m_lastDataIndex)
        MoveForward(line);
    else
        MoveBackward(line);
    // Set after the move, which works out its step from the old value.
    m_state.m_lastDataIndex = line;
    refreshBar();
}

// One line of cells stays before the first visible one, except at the end of the list.
void UIRecycleGrid::MoveForward(int line) {
    int& spare = m_state.m_forwardCacheNum;
    int count = line - m_state.m_lastDataIndex;
    if (spare > 1) count += spare - 1, spare = 1;
    if (spare == 1 && line + m_state.m_maxArrangeNum == m_state.m_dataArrangeNum) count++, spare = 0;
    MoveLines(count);
}

void UIRecycleGrid::MoveBackward(int line) {
    int& spare = m_state.m_forwardCacheNum;
    spare -= m_state.m_lastDataIndex - line;
    const int wanted = line > 0 ? 1 : 0, missing = std::max(0, wanted - spare);
    spare += missing;
    MoveLines(-missing);
}

void UIRecycleGrid::MoveLines(int count) {
    if (m_items.empty() || count == 0) return;
    const int step = count > 0 ? 1 : -1;
    // On a long way only the last lines are still there at its end.
    const int skipped = std::max(0, std::abs(count) - int(m_items.size())) * step;
    // Going 30 lines with 8 lines of cells, 22 are just counted and the other 8 steps refill each
    // line once.
    m_state.m_minIndex += skipped;
    m_state.m_maxIndex += skipped;
    for (int left = std::abs(count - skipped); left > 0; left--) {
        m_state.m_minIndex += step;
        m_state.m_maxIndex += step;
        if (step > 0)
            std::ranges::rotate(m_items, m_items.begin() + 1);
        else
            std::ranges::rotate(m_items, m_items.end() - 1);
        const int line = step > 0 ? m_state.m_maxIndex : m_state.m_minIndex;
        const Line cells = step > 0 ? m_items.back() : m_items.front();
        for (int place = 0; place < int(cells.size()); place++) {
            const int index = place + line * m_perLine;
            if (index < 0 || index >= m_datas.count()) break;
            cells[size_t(place)]->FillItem(m_datas, index, line, place, m_panel);
        }
    }
}
