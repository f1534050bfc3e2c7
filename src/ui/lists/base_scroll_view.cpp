#include "ui/lists/base_scroll_view.h"

#include "engine/base/log.h"
#include "engine/text/compare.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/tween/tween_color.h"

DEFINE_COMPONENT(BaseScrollView)

void BaseScrollView::onCreated() {
    if (Grid) gridOriginTransform = Grid->object();
    placesFirstRow = Grid && Grid->object().position() == Vec3();
    if (!currentSortFunc) SetSort(SortByNumericNameDesc);
    DisableSupportUI();
}

// A refresh that ran on the list itself ends here; the list must not stay faded out.
void BaseScrollView::onDisabled() {
    refreshing = false;
    if (isTweenAlpha && refreshAlpha >= 0) ScrollView->panel().alpha(refreshAlpha);
}

void BaseScrollView::DisableSupportUI() {
    if (std::exchange(isDisableSupportUI, true)) return;
    ObjectTemplate->object().active(false);
}

// --- Filling

Routine BaseScrollView::ShowRows(int count, Callback<int, BaseScrollViewObject&, bool&> setupFuc,
                                 Callback<> endCallback, int toTop, float toValue) {
    _counter = 0;
    for (int i = 0; i < std::max(count, Objects.count()); i++) {
        Ref<BaseScrollViewObject> row = GetObject(i);
        if (i >= count) {
            if (row) row->object().active(false);
            continue;
        }
        const bool isNew = !row;
        if (isNew) row = CreateObject();
        if (!row) break;
        bool res = true;
        setupFuc(i, *row, res);
        if (isNew) {
            if (row->GetUID().empty()) row->SetupUID(format("{0:000000}", _counter));
            Objects.add(row);  // also when its uid is taken: rows are used again by their places
            AddObject(*row);
        }
        row->object().active(res);
        if (res) _counter++;
    }
    co_await RefreshTask(toTop, toValue);
    SetEmptyHint(_counter);
    endCallback();
}

void BaseScrollView::Refresh(int toTop, float toValue) {
    if (object().isActiveInScene()) startTask(RefreshTask(toTop, toValue));
}

Routine BaseScrollView::RefreshTask(int toTop, float toValue) {
    refreshing = !IsRecycleObjectPool;
    if (!refreshing) co_return;
    const Vec2 before = ScrollView->lastDragAmount();
    const bool isFading = isTweenAlpha && ScrollView;
    if (isFading) {
        UIPanel& panel = ScrollView->panel();
        if (refreshAlpha < 0) refreshAlpha = panel.alpha();
        panel.alpha(0);
    }
    placeFirstRow();
    Grid->requestLayout();  // new rows are never seen in a heap
    co_await Wait::frame();
    placeFirstRow();  // the view may have its size only now
    Grid->requestLayout();
    if (ScrollView) scrollTo(toTop, toValue, before);
    if (isFading) TweenAlpha::Begin(ScrollView->object(), 0.3f, refreshAlpha);
    refreshing = false;
}

void BaseScrollView::placeFirstRow() {
    const UIGrid* const grid = placesFirstRow && ScrollView ? dynamic_cast<UIGrid*>(Grid.get()) : nullptr;
    if (grid) grid->object().position(ScrollView->firstCell({grid->cellWidth, grid->cellHeight}, grid->maxPerLine));
}

void BaseScrollView::scrollTo(int toTop, float toValue, Vec2 before) {
    const Vec2 start{ScrollView->contentPivot.x, 1 - ScrollView->contentPivot.y};
    const auto fromStart = [&](float start) { return start == 0 ? toValue : start == 1 ? 1 - toValue : start; };
    const bool hasValue = toValue >= 0 && toValue <= 1;
    // A list that got shorter may have ended above the window.
    if (toTop == 0 && before != start && !ScrollView->isDragged()) ScrollView->restrictToBounds(true);
    if (toTop == 1) ScrollView->resetPosition();
    if (toTop == 2) ScrollView->dragAmount(hasValue ? Vec2{fromStart(start.x), fromStart(start.y)} : before);
    if (toTop == 3) ScrollView->dragAmount({before.x, 1});
}

void BaseScrollView::setupBar() {
    if (!scrollViewBar) return;
    const UIRecycleGrid::State& s = RecycleGrid->state();
    const bool isNeeded = s.m_floorFillCount < s.m_dataArrangeNum;
    scrollViewBar->object().active(isNeeded);
    if (!isNeeded) return;
    scrollViewBar->ResetBar();
    scrollViewBar->Setup(ScrollView);
}

// --- Rows

Ref<BaseScrollViewObject> BaseScrollView::CreateObject() {
    if (!isPooled() && !ObjectTemplate)
        logError("[CreateObject] the list \"" + object().name() + "\" has no row template");
    return CreateObject(ObjectTemplate ? Ref<Object>(ObjectTemplate->object()) : nullptr);
}

Ref<BaseScrollViewObject> BaseScrollView::CreateObject(Ref<Object> source) {
    if (!isPooled()) return cloneRow<BaseScrollViewObject>(source, Grid);
    logError("[CreateObject] IsRecycleObjectPool");
    return nullptr;
}

void BaseScrollView::AddObject(BaseScrollViewObject& obj) {
    if (!GetObject(obj.GetUID())) Objects.add(obj);
    obj.object().active(true);
    obj.list = this;
}

static bool hasUID(const BaseScrollView::Rows& rows, std::string_view uid) {
    return rows.any([&](const auto& row) { return row && row->GetUID() == uid; });
}

void BaseScrollView::destroyRows(const Rows& rows) {
    Objects.removeIf([&](const auto& row) { return !row || rows.contains(row); });
    for (const auto& row : rows) row->object().destroy();
}

void BaseScrollView::MergeUpdate(const Rows& objs, int toTop) {
    Rows replaced;
    for (const auto& row : Objects)
        if (row && hasUID(objs, row->GetUID()) && !objs.contains(row)) replaced.add(row);
    destroyRows(replaced);
    for (const auto& row : objs) AddObject(*row);
    Refresh(toTop);
}

void BaseScrollView::RemoveOld(const Rows& objs, int toTop) {
    Rows old;
    for (const auto& row : Objects)
        if (row && !hasUID(objs, row->GetUID())) old.add(row);
    destroyRows(old);
    Refresh(toTop);
}

bool BaseScrollView::Remove(std::string_view uid) {
    const Ref<BaseScrollViewObject> row = GetObject(uid);
    if (!row) return false;
    row->object().destroy();
    Objects.remove(row);
    Refresh();
    return true;
}

bool BaseScrollView::RemoveList(const List<Text>& uidList) {
    Rows found;
    for (const auto& row : Objects)
        if (found.size() < uidList.size() && row && uidList.contains(row->GetUID())) found.add(row);
    if (found.size() != uidList.size()) return false;
    destroyRows(found);
    Refresh();
    return true;
}

void BaseScrollView::RemoveOldest() {
    if (Objects.empty()) return;
    if (Objects[0]) Objects[0]->object().destroy();
    Objects.removeAt(0);
}

void BaseScrollView::Clear() {
    for (const auto& row : Objects)
        if (row) row->object().destroy();
    Objects.clear();
    Refresh();
}

// --- Questions

BaseScrollView::Rows BaseScrollView::GetObjects() const { return isPooled() ? RecycleGrid->GetObjects() : Objects; }

List<Ref<Object>> BaseScrollView::GetSortObjects() const {
    return IsRecycleObjectPool ? RecycleGrid->childList() : Grid->childList();
}

Ref<BaseScrollViewObject> BaseScrollView::GetObject(int index) const {
    return index >= 0 && index < Objects.count() ? Objects[size_t(index)] : nullptr;
}

Ref<BaseScrollViewObject> BaseScrollView::GetObject(std::string_view uuid) const {
    return Objects.find([&](const auto& row) { return row && row->GetUID() == uuid; });
}

void BaseScrollView::GetPanelSize(float& x, float& y) const {
    const Vec2 size = ScrollView ? ScrollView->panel().clipSize() : Vec2();
    x = size.x;
    y = size.y;
}

bool BaseScrollView::IsAsycLoadInitDone() const {
    return !IsRecycleObjectPool || !RecycleGrid || RecycleGrid->IsAsyncLoading();
}

void BaseScrollView::SetEmptyHint(int listSize, const Text& hint) {
    HintEmptyLabel->object().active(listSize <= 0);
    if (!hint.empty()) HintEmptyLabel->text(hint);
}

// --- Order

void BaseScrollView::SetSort(ObjectOrder sortFunc) {
    if (isPooled()) return;
    currentSortFunc = sortFunc;
    Grid->sortBy(std::move(sortFunc));
}

int BaseScrollView::SortByNumericNameDesc(std::string_view a, std::string_view b) { return compareNames(b, a); }
int BaseScrollView::SortByNumericNameAscending(std::string_view a, std::string_view b) { return compareNames(a, b); }
