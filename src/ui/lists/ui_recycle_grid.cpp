/*
 * Shows a long list with a limited number of cells, enough lines to fill the view plus some spare
 * ones. Create and Renew take the data; SlotData works out the measures in m_state, and
 * ResetToBegin puts the view back and fills the first lines from the pool. SlotData must run
 * before ResetToBegin, which relies on its line counts, and the pool must exist before cells are
 * added. Moves of the clip panel are then handed to OnPanelLoopClipMove, and a changed view size
 * leads through onFrame and arrange to a new layout.
 */
#include "ui/lists/ui_recycle_grid.h"

#include <cmath>
#include <ranges>

#include "engine/base/log.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/spread_cells.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_widget.h"
#include "engine/tween/tween_place.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/lists/larger_while_few.h"

DEFINE_COMPONENT(UIRecycleGrid)

std::string UIRecycleGrid::mistake() const { return m_cacheNum == spareLines() ? "" : "m_cacheNum must be 2 or more"; }

// --- The view

bool UIRecycleGrid::SetUp(bool isInitSetting) {
    // InvalidatePanel clears this, and the next call looks up the view again.
    if (m_initiated) return true;
    Object* const parent = object().parent();
    m_scrollView = parent ? parent->get<UIScrollView>() : nullptr;
    m_panel = parent ? parent->get<UIPanel>() : nullptr;
    if (!m_scrollView)
        logError("No ScrollView");
    else if (!m_panel)
        logError("\"" + parent->name() + "\", which holds a recycling grid, has no clip panel");
    if (!m_scrollView || !m_panel) return false;
    if (!UIRoot::first()) throw GameError("a recycling grid needs a UI root in the scene");

    // Once true it stays true: SlotData moves the grid, so a later SetUp might no longer find it
    // at zero.
    m_placesItself |= object().position() == Vec3();
    m_panelInitPos = isInitSetting ? Vec3() : parent->position();
    m_initOffset = isInitSetting ? Vec2() : m_panel->clipOffset();
    itemTemplate->active(false);
    if (!m_scrollViewDrag) m_scrollViewDrag = Object::make("drag", parent).add<UIDragScroll>();
    if (scrollBarForView) scrollBarForView->Setup(m_scrollView);
    m_scrollView->wholeContent = [grid = Ref(this)] { return grid ? grid->wholeContent() : Rect(); };
    return m_initiated = true;
}

// Catches drags between and behind the cells, wherever the view stands.
void UIRecycleGrid::ModifyDragArea(Object& catcher) {
    UIWidget& widget = catcher.getOrAdd<UIWidget>();
    widget.enabled(false);  // it only has a depth, and is no part of the content
    widget.depth(-100);
    widget.size(2, 2);
    catcher.getOrAdd<TouchArea>().size = m_panel->clipSize();
    catcher.position(Vec3(m_panel->clipArea().center(), catcher.position().z));
}

// From the first line to the last one, with as much room behind it as there is before the first one.
Rect UIRecycleGrid::wholeContent() const {
    const Rect window = Rect::around(m_panel->clipCenter() + m_initOffset, m_panel->clipSize());
    const Vec2 first = object().position().xy();
    const Vec2 last = first + placeOf(std::max(0, m_state.m_dataArrangeNum - 1), 0).xy();
    if (isHorizontal()) return Rect::between(window.low(), {last.x + first.x - window.x, window.top()});
    // The margin above the first line is repeated below the last: with the window's top at 300,
    // the first line at 250 and ten lines of 100, the last is at -650 and the content ends at
    // -700.
    return Rect::between({window.x, last.y + first.y - window.top()}, window.high());
}

void UIRecycleGrid::InvalidatePanel() {
    m_initiated = false;
    m_titles.clear();
}

float UIRecycleGrid::cellLength() {
    SetUp(false);
    return m_scrollView && isHorizontal() ? cellWidth : cellHeight;
}

static Vec2 cellOf(const UIRecycleGrid& grid, const UIScrollView& view, int perLine) {
    const Vec2 cell{grid.cellWidth, grid.cellHeight};
    const float scale = grid.object().scale().x;
    // spreadCells works in the view's measure and placeOf in the grid's, so the size is scaled
    // before and scaled back after.
    return grid.maxPerLine > 0 ? cell : spreadCells(view, cell * scale, perLine) / scale;
}

Vec3 UIRecycleGrid::placeOf(int gridIndex, int lineIndex) const {
    const float line = float(gridIndex), place = float(lineIndex), space = GetSpliteSpaceByIndex(gridIndex);
    const Vec2 cell = cellOf(*this, *m_scrollView, m_perLine);
    if (isHorizontal()) return {space + cell.x * line, -cell.y * place};
    return {cell.x * place, -cell.y * line - space};
}

// --- The data

void UIRecycleGrid::Create(const AnyList& datas, CellType type, bool isInitSetting) {
    if (!SetUp(isInitSetting)) return;
    m_loopGridType = std::move(type);
    m_state = {};
    m_datas = datas;
    if (m_datas.isNone()) logError("binding null");
    if (!itemTemplate) logError("template null");
    SlotData();
    if (itemTemplate) MakePool();
    ResetToBegin();
    refreshBar();
}

void UIRecycleGrid::Renew(const AnyList& datas, CellType type) {
    if (!m_initiated || !m_isAsyncLoadDone) return Create(datas, std::move(type), false);
    // Compared before m_datas and m_viewSize are overwritten below.
    const bool isAsLong = datas.count() == m_datas.count() && m_panel->clipSize() == m_viewSize;
    m_loopGridType = std::move(type);
    m_datas = datas;
    SlotData();
    if (isAsLong) {
        for (const Ref<UIRecycleObjectBase>& cell : cells()) {
            cell->SetFirstItemData(m_datas, cell->index());
            cell->UpdateItem();
        }
        return;
    }
    // ResetToBegin returns the view to the start, so the way is kept here.
    const float place = scrolled();
    // Fills in one go, as the cells must be there before the view is moved back, and without the
    // popup animation.
    m_isRenewing = m_isNotNeedAsync = true;
    ResetToBegin();
    m_isRenewing = false;
    if (place > 0) {
        m_scrollView->moveRelative(isHorizontal() ? Vec2(-place, 0) : Vec2(0, place));
        m_scrollView->restrictToBounds(true);
    }
    refreshBar();
}

void UIRecycleGrid::SlotData() {
    m_viewSize = m_panel->clipSize();
    const Vec2 cell{cellWidth, cellHeight};
    const auto* const larger = object().get<LargerWhileFew>();
    const auto [scale, few] = larger ? larger->fit(m_viewSize, cell, m_datas.count()) : LargerWhileFew::Fit();
    if (larger) object().scale(scale);
    // A fixed number comes first, then the one that makes few cells larger, then what the view has
    // room for.
    m_perLine = maxPerLine > 0 ? maxPerLine : few > 0 ? few : m_scrollView->cellsPerLine(cell);
    if (m_placesItself)
        object().position(m_scrollView->firstCell(cellOf(*this, *m_scrollView, m_perLine) * scale, m_perLine));
    const float length = cellLength(), view = isHorizontal() ? m_viewSize.x : m_viewSize.y;
    // Rounds up: 23 entries at 5 to a line take 5 lines.
    m_state.m_dataArrangeNum = itemTemplate ? (m_datas.count() + m_perLine - 1) / m_perLine : 0;
    // A view of 450 with lines of 100 is filled by 5 lines, but holds 4 whole ones.
    m_state.m_fillCount = int(std::ceil(view / length));
    m_state.m_floorFillCount = int(std::floor(view / length));
    m_state.m_maxArrangeNum = std::min(m_state.m_dataArrangeNum, m_state.m_fillCount + spareLines());
    // Lies a twentieth of a line short of the true end: ten lines of 100 in a view of 450 give
    // 545, not 550.
    m_state.m_maxDistance =
        length * (float(m_state.m_dataArrangeNum) - 0.05f) + m_splitePadding * float(m_titles.count()) - view;
}

void UIRecycleGrid::onFrame() {
    if (m_initiated && m_panel->clipSize() != m_viewSize) requestLayout();
}

// A view that hangs on the edges of the screen has its size only when it is shown.
void UIRecycleGrid::arrange(const List<Ref<Object>>&) {
    if (!m_initiated || m_datas.isNone() || m_panel->clipSize() == m_viewSize) return;
    // ResetToBegin sets this index to 0. From the start, the saved line is also the relative way
    // to go.
    const int line = m_state.m_lastDataIndex;
    SlotData();
    ResetToBegin();
    onViewResized();
    if (line > 0) MoveRelative(line);
    refreshBar();
}

void UIRecycleGrid::MakePool() {
    if (m_poolGo) return;
    m_poolGo = Object::make("pool", object().parent());
    m_poolGo->scale(0);
    // The pool runs this on taking out too, so AddCell has to set parent, scale and activity anew.
    const auto hide = [this](const Ref<Object>& o) {
        o->active(false);
        o->parent(m_poolGo, false);
    };
    m_itemCOPool.Init(
        1,
        [this] {
            Object& o = itemTemplate->copy(m_poolGo);
            o.active(false);
            return Ref<Object>(o);
        },
        hide);
}

void UIRecycleGrid::refreshBar() {
    const State& s = m_state;
    if (scrollBarForView)
        scrollBarForView->Refresh(s.m_dataArrangeNum, s.m_fillCount, s.m_lastDataIndex, s.m_floorFillCount);
}

void UIRecycleGrid::RefreshData() {
    if (!m_initiated) return;
    const int lines = m_state.m_fillCount + spareLines();
    const bool hadAllLines = m_state.m_maxArrangeNum == lines;
    SlotData();
    const int needed = std::min(m_state.m_maxArrangeNum * m_perLine, m_datas.count());
    // A list that fills all lines before and after keeps its cells, however its length changed;
    // otherwise they are built anew when their number no longer fits.
    if ((!hadAllLines || m_state.m_maxArrangeNum < lines) && int(cells().size()) != needed) {
        ResetToBegin();
    } else {
        // cells() returns a list of its own, so the loop holds whatever MoveRelative does to
        // m_items.
        for (const Ref<UIRecycleObjectBase>& cell : cells()) {
            if (cell->UpdateItem()) continue;
            // The list got shorter than where the view stands. The lines of cells must not end beyond it.
            m_state.m_forwardCacheNum -= spareLines() - 1;
            MoveRelative(m_state.m_dataArrangeNum);
            m_state.m_forwardCacheNum += spareLines() - 1;
        }
    }
    refreshBar();
}

// The cells are hidden but stay in m_items until the next fill returns them to the pool.
void UIRecycleGrid::ClearAll() {
    for (const Line& line : m_items)
        for (const auto& cell : line) cell->object().active(false);
    m_datas = {};
    m_state = {};
    refreshBar();
}

// --- The cells

void UIRecycleGrid::ResetToBegin() {
    if (!m_initiated) return;
    m_scrollView->stopSpring();
    m_scrollView->stopMomentum();
    // Detached while the view is moved back, so that this does not count as scrolling with old
    // indices.
    m_panel->onClipMove = nullptr;
    m_scrollView->object().position(m_panelInitPos);
    m_panel->clipOffset(m_initOffset);
    ModifyDragArea(m_scrollViewDrag->object());
    SetArrows();
    SetSpringBack();
    m_state.m_maxIndex = m_state.m_maxArrangeNum - 1;
    m_state.m_minIndex = m_state.m_lastDataIndex = m_state.m_forwardCacheNum = 0;
    m_panel->onClipMove = On(this, [this](Ref<UIPanel> panel) { OnPanelLoopClipMove(panel); });

    // An unfinished fill would go on adding cells to the same m_items.
    m_addItemTimer.stop();
    if (m_isNotNeedAsync || !asyncLoad)
        FillAtOnce();
    else
        m_addItemTimer = UIRoot::first()->startTask(FillOverFrames());
}

void UIRecycleGrid::StoreCells() {
    for (const Line& line : m_items)
        for (const auto& cell : line)
            if (cell) m_itemCOPool.Store(&cell->object());
    m_items.clear();
}

void UIRecycleGrid::FillAtOnce() {
    StoreCells();
    for (int i = 0; i < std::min(m_state.m_maxArrangeNum * m_perLine, m_datas.count()); i++)
        AddCell(i / m_perLine, i % m_perLine);
    m_scrollViewDrag->enabled(true);
    m_isAsyncLoadDone = true;
}

Routine UIRecycleGrid::FillOverFrames() {
    StoreCells();
    m_isAsyncLoadDone = false;
    // No dragging through lines that are not there yet.
    m_scrollViewDrag->enabled(false);
    // The bound is read anew after each wait, so it follows a change of the data.
    for (int i = 0; i < std::min(m_state.m_maxArrangeNum * m_perLine, m_datas.count()); i++) {
        AddCell(i / m_perLine, i % m_perLine);
        co_await Wait::frame();
    }
    m_scrollViewDrag->enabled(true);
    // After one complete fill over frames, later ones are done at once as long as m_isNotNeedAsync
    // stays set.
    m_isNotNeedAsync = m_isAsyncLoadDone = true;
}

void UIRecycleGrid::AddCell(int line, int place) {
    Object& o = *m_itemCOPool.GetObject();
    UIRecycleObjectBase* const cell = m_loopGridType.find(o);
    if (!cell) throw GameError(std::string("UI上面沒有") + m_loopGridType.name);
    // Lines must come in ascending order: a new one is begun only directly after the last.
    if (size_t(line) == m_items.size()) m_items.emplace_back();
    m_items[size_t(line)].emplace_back(cell);

    const int index = place + line * m_perLine;
    cell->grid(this);
    // The cell gets its data before it becomes active, and FillItem follows once it is in place
    // and active.
    cell->SetFirstItemData(m_datas, index);
    cell->InitItem();
    o.parent(object(), false);
    o.scale(1);
    UIWidget* const widget = o.get<UIWidget>();
    if (widget && m_perLine == 1 && !isHorizontal()) widget->fitWidth(int(m_viewSize.x));
    o.active(true);
    cell->FillItem(m_datas, index, line, place, m_panel);
    if (!cell->InitPopupAnimation || m_isRenewing) return;
    o.scale(0.6f);  // it can be made out at once
    TweenScale::Begin(o, 0.15f, {1, 1, 1}).ease = Ease::OutCubic;
}

void UIRecycleGrid::setupCell(int index, UIRecycleObjectBase& cell, Ref<UIPanel> panel) const {
    if (!m_loopGridType.setup) return;
    guarded([&] { m_loopGridType.setup(index, cell, panel); });  // the others are shown all the same
}

// From the end to the start: lines [a, b] and [c] come out as c, b, a.
UIRecycleGrid::Line UIRecycleGrid::cells() const {
    Line all;
    for (const Line& line : std::views::reverse(m_items)) all.insert(all.end(), line.rbegin(), line.rend());
    return all;
}

// In the same backward order; cells of other types are left out.
List<Ref<BaseScrollViewObject>> UIRecycleGrid::GetObjects() const {
    List<Ref<BaseScrollViewObject>> rows;
    for (const auto& cell : cells())
        if (auto* const row = dynamic_cast<BaseScrollViewObject*>(cell.get())) rows.add(row);
    return rows;
}

// --- Titles

bool UIRecycleGrid::TryGetTitleData(int spIndex, Text& title) const {
    const auto* const found = m_titles.at(spIndex);
    if (found) title = found->title;
    return found != nullptr;
}

bool UIRecycleGrid::TryGetNextTitleData(int spIndex, int& nextIndex) const {
    const auto* const next = m_titles.after(spIndex);
    // Without a next title the index is the line asked about, and so it is for a line that has no
    // title itself.
    nextIndex = next ? next->line : spIndex;
    return next != nullptr;
}

// A line without a title gives false, even if its entries are fillers.
bool UIRecycleGrid::CheckAllLineDataNull(int gridIndex) const {
    const auto* const title = m_titles.at(gridIndex);
    return title && title->isEmpty;
}
