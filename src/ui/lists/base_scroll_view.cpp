/*
 * Fills, orders and scrolls a list of rows. Rows either live in Objects below Grid, or belong to
 * RecycleGrid when the list is pooled, and several methods branch on that. ShowRows uses rows
 * again by their place and then awaits RefreshTask, which lays the list out and scrolls it. A
 * refresh asked for while the list is hidden waits in `wanted` until onLateFrame carries it out.
 * Rows are also found, merged, removed and marked by their uid.
 */
#include "ui/lists/base_scroll_view.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/text/compare.h"
#include "engine/text/format.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/spread_cells.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_table.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(BaseScrollView)

void BaseScrollView::onCreated() {
    if (Grid) gridOriginTransform = Grid->object();
    // Only a grid that stands at its origin is moved to the window's start later; one that was
    // placed elsewhere keeps its place.
    placesFirstRow = Grid && Grid->object().position() == Vec3();
    // An order that was set before creation is kept.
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

Routine BaseScrollView::ShowRows(AnyList list, Callback<int, BaseScrollViewObject&, bool&> setupFuc,
                                 Callback<> endCallback, int toTop, float toValue) {
    // Goes through items and existing rows together. With 5 rows and 3 items, the first three rows
    // are set up again and the last two are hidden, not destroyed, so that a longer list can use
    // them later.
    const int count = list.count();
    _counter = 0;
    for (int i = 0; i < std::max(count, Objects.count()); i++) {
        Ref<BaseScrollViewObject> row = GetObject(i);
        if (i >= count) {
            if (row) row->object().active(false);
            continue;
        }
        const bool isNew = !row;
        if (isNew) row = CreateObject();
        // Without a row template there is nothing to fill, so the loop ends and the steps after it
        // still run.
        if (!row) break;
        // The setup may turn this false to hide its row, which then does not count for the empty
        // hint.
        bool res = true;
        row->list = this;  // its uid is for the list
        row->SetFirstItemData(list, i);
        try {
            setupFuc(i, *row, res);
        } catch (const GameError&) {  // the others are shown all the same
            logCurrentException();
            res = false;
        }
        if (isNew) {
            // A row that got no uid from its setup is named by the number of rows shown so far,
            // beginning with 000000.
            if (row->GetUID().empty()) row->SetupUID(format("{0:000000}", _counter));
            Objects.add(row);  // also when its uid is taken: rows are used again by their places
            AddObject(*row);
        }
        take(*row);
        row->object().active(res);
        if (res) _counter++;
    }
    // The hint and the end callback come after the layout, so the callback finds a visible list
    // already scrolled.
    co_await RefreshTask(toTop, toValue);
    SetEmptyHint(_counter);
    endCallback();
}

void BaseScrollView::about(Text subject) {
    // Stays set until a refresh uses it, even if the same subject is named again in between. A
    // list without a subject begins anew each time.
    beginsAnew |= subject.isNone() || subject != subject_;
    subject_ = std::move(subject);
}

// Turns "stay where you are" (0) into "go to the start" (1) once after a change of subject. Any
// other wish is kept, but it uses up the flag as well.
int BaseScrollView::placeFor(int toTop) { return std::exchange(beginsAnew, false) && toTop == 0 ? 1 : toTop; }

void BaseScrollView::Refresh(int toTop, float toValue) {
    if (object().isActiveInScene()) return void(startTask(RefreshTask(toTop, toValue)));
    toTop = placeFor(toTop);
    // A plain 0 does not replace an earlier wish: after Refresh(3) and Refresh(0) on a hidden
    // list, the 3 is still carried out.
    if (toTop != 0 || !wanted) wanted = {toTop, toValue};
}

Routine BaseScrollView::RefreshTask(int toTop, float toValue) {
    refreshing = !IsRecycleObjectPool;
    if (!refreshing) co_return;
    // Read before the layout changes, since scrollTo may have to return to it.
    const Vec2 before = ScrollView->lastDragAmount();
    const bool isFading = isTweenAlpha && ScrollView;
    if (isFading) {
        UIPanel& panel = ScrollView->panel();
        // Remembered only once. During a later refresh the panel may still be fading in, and its
        // alpha of that moment would become the lasting one.
        if (refreshAlpha < 0) refreshAlpha = panel.alpha();
        panel.alpha(0);
    }
    fitWindow();  // new rows are never seen in a heap
    co_await Wait::frame();
    if (object().isActiveInScene()) {
        fitWindow();
        if (ScrollView) scrollTo(placeFor(toTop), toValue, before);
    } else {
        // Hidden while it waited: Refresh now stores the wish for the time the list is seen again.
        Refresh(toTop, toValue);
    }
    if (isFading) TweenAlpha::Begin(ScrollView->object(), 0.3f, refreshAlpha);
    refreshing = false;
}

// A list that was filled while it was hidden, and its window, have their size only now. A window that changes its size,
// as when the phone is turned, keeps its place in the list.
void BaseScrollView::onLateFrame() {
    const Vec2 size = ScrollView ? ScrollView->panel().clipSize() : Vec2();
    // The -1 lies outside 0 to 1 and so is no value; scrollTo then goes back to the part it is
    // given. A wish that is already waiting goes first.
    if (std::exchange(windowSize, size) != size && !wanted) wanted = {2, -1};
    const auto place = std::exchange(wanted, std::nullopt);
    if (place && !IsRecycleObjectPool) {
        // Pending layouts run now, so that the window is measured at its final size.
        Layout::runEarly();
        fitWindow();
        // The view has measured itself in the new window already, with rows that stood for the old one.
        if (ScrollView) scrollTo(place->toTop, place->toValue, scrolledPart);
    }
    // Noted at the end of the frame, so the next one still knows the place from before a change of
    // size.
    scrolledPart = ScrollView->lastDragAmount();
}

// The first row stands at the window's start, and rows without a width of their own are as wide as it is.
void BaseScrollView::fitWindow() {
    const UIGrid* const grid = dynamic_cast<UIGrid*>(Grid.get());
    const UITable* const table = dynamic_cast<UITable*>(Grid.get());
    const Rect window =
        ScrollView ? Rect::around(ScrollView->panel().clipCenter(), ScrollView->panel().clipSize()) : Rect();
    // Rows are widened only in a single column that cannot move sideways; elsewhere they would
    // cover their neighbours or undo the scrolling.
    if (ScrollView && !ScrollView->canMoveHorizontally() &&
        (grid ? grid->perLine() == 1 : table && table->columns == 1))
        for (const auto& row : Objects)
            if (UIWidget* const w = row ? row->object().get<UIWidget>() : nullptr) w->fitWidth(int(window.width));
    if (ScrollView && placesFirstRow && grid) {
        const Vec2 given{grid->cellWidth, grid->cellHeight};
        const Vec2 cell = grid->maxPerLine > 0 ? given : spreadCells(*ScrollView, given);
        // The distance from the first to the last cell of a line. Three cells of 100 give 200, and
        // with a pivot of 0.5 the grid moves 100 to the right, so that the first cell stays at the
        // start.
        const float line = cell.x * float(std::max(grid->perLine(), 1) - 1);
        Grid->object().position(ScrollView->firstCell(cell, grid->perLine()) + Vec3(line * grid->pivot.x, 0));
    }
    if (ScrollView && placesFirstRow && table)
        Grid->object().position(
            Vec3(window.x + window.width * table->pivot.x, window.y + window.height * table->pivot.y));
    Grid->requestLayout();
}

void BaseScrollView::scrollTo(int toTop, float toValue, Vec2 before) {
    // The pivot's height counts the other way round than the scrolled part, so it is turned.
    // fromStart then measures from the list's own start: 0.25 stays 0.25 for a start of 0 and
    // becomes 0.75 for a start of 1, while a centred axis keeps its centre.
    const Vec2 start{ScrollView->contentPivot.x, 1 - ScrollView->contentPivot.y};
    const auto fromStart = [&](float start) { return start == 0 ? toValue : start == 1 ? 1 - toValue : start; };
    const bool hasValue = toValue >= 0 && toValue <= 1;
    // A list that got shorter may have ended above the window.
    if (toTop == 0 && before != start && !ScrollView->isDragged()) ScrollView->restrictToBounds(true);
    if (toTop == 1) ScrollView->resetPosition();
    if (toTop == 2) ScrollView->dragAmount(hasValue ? Vec2{fromStart(start.x), fromStart(start.y)} : before);
    // Only the vertical part goes to the end; the horizontal one stays.
    if (toTop == 3) ScrollView->dragAmount({before.x, 1});
}

void BaseScrollView::setupBar() {
    if (!scrollViewBar) return;
    const UIRecycleGrid::State& s = RecycleGrid->state();
    // With a fill count of 6, a list of 20 gets the bar and a list of 6 does not.
    const bool isNeeded = s.m_floorFillCount < s.m_dataArrangeNum;
    scrollViewBar->object().active(isNeeded);
    if (isNeeded) scrollViewBar->Setup(ScrollView);
}

// --- Rows

Ref<BaseScrollViewObject> BaseScrollView::CreateObject() {
    if (!isPooled() && !ObjectTemplate)
        logError("[CreateObject] the list \"" + object().name() + "\" has no row template");
    return CreateObject(ObjectTemplate ? Ref<Object>(ObjectTemplate->object()) : nullptr);
}

Ref<BaseScrollViewObject> BaseScrollView::CreateObject(Ref<Object> source) {
    // A pooled list gets its rows from RecycleGrid, so asking for a new one here is logged and
    // gives none.
    if (!isPooled()) return cloneRow<BaseScrollViewObject>(source, Grid ? Ref<Object>(Grid->object()) : nullptr);
    logError("[CreateObject] IsRecycleObjectPool");
    return nullptr;
}

void BaseScrollView::AddObject(BaseScrollViewObject& obj) {
    // A row whose uid is taken is not added, yet it is shown below. MergeUpdate therefore destroys
    // the earlier row first.
    if (!GetObject(obj.GetUID())) Objects.add(obj);
    obj.object().active(true);
    take(obj);
}

void BaseScrollView::take(BaseScrollViewObject& row) {
    row.list = this;
    // No uid at all means that this list does not mark rows, and their marks are left alone. An
    // empty uid clears every mark, also on rows whose own uid is empty.
    if (!chosenUID.isNone()) row.chosen->active(!chosenUID.empty() && row.GetUID() == chosenUID);
}

void BaseScrollView::Choose(Text uid) {
    chosenUID = uid.isNone() ? Text("") : std::move(uid);
    for (const auto& row : GetObjects())
        if (row) take(*row);
}

// Moves the row out by the width of the window, then lets the others close the gap. It only
// animates: the row stays in Objects, and taking it out is left to the caller.
Routine BaseScrollView::SlideOut(Text uid) {
    constexpr float kOutSeconds = 0.2f, kCloseSeconds = 0.15f;
    const auto row = GetObjects().find([&](const auto& row) { return row && row->GetUID() == uid; });
    if (!row) co_return;
    const Vec3 side(ScrollView->panel().clipSize().x, 0);
    const Ref<TweenPosition> out = TweenPosition::Begin(row->object(), kOutSeconds, row->object().position() + side);
    co_await Wait::until([out] { return !out || !out->enabled(); });
    // The row may have been destroyed during the wait.
    if (!row) co_return;

    std::vector<std::pair<Ref<Object>, Vec3>> moves;
    if (isPooled()) {
        // Cells behind the row each move one entry forward: the cell of entry 5 goes to the place
        // of entry 4.
        for (const auto& cell : GetObjects())
            if (cell && cell->index() > row->index())
                moves.emplace_back(cell->object(), RecycleGrid->placeOfEntry(cell->index() - 1));
    } else {
        // The new places are found by trying: note where the children stand, hide the row, lay
        // out, then swap. Each pair ends up with the new place, while its object is put back where
        // it was for the tween to start from.
        for (const auto& o : Grid->childList()) moves.emplace_back(o, o->position());
        row->object().active(false);
        Grid->layOut();
        for (auto& [o, place] : moves) {
            const Vec3 before = std::exchange(place, o->position());
            o->position(before);
        }
    }
    Ref<TweenPosition> last;
    for (const auto& [o, place] : moves)
        if (o->position() != place) last = TweenPosition::Begin(*o, kCloseSeconds, place);
    // These tweens start together and last equally long, so waiting for the last is enough. If
    // nothing had to move, there is none and the wait ends at once.
    co_await Wait::until([last] { return !last || !last->enabled(); });
}

static bool hasUID(const BaseScrollView::Rows& rows, std::string_view uid) {
    return rows.any([&](const auto& row) { return row && row->GetUID() == uid; });
}

void BaseScrollView::destroyRows(const Rows& rows) {
    // Leaves the list before it is destroyed; references to rows that are already gone are dropped
    // along the way.
    Objects.removeIf([&](const auto& row) { return !row || rows.contains(row); });
    for (const auto& row : rows) row->object().destroy();
}

// Puts the given rows in place of others with the same uid. A given row that is in the list
// already stays, and so do rows whose uid is not among the given ones.
void BaseScrollView::MergeUpdate(const Rows& objs, int toTop) {
    Rows replaced;
    for (const auto& row : Objects)
        if (row && hasUID(objs, row->GetUID()) && !objs.contains(row)) replaced.add(row);
    destroyRows(replaced);
    for (const auto& row : objs) {
        // Destroyed earlier in this loop, because a later row had the same uid.
        if (row->object().isLeaving()) continue;
        // Of new rows with one uid the last stays; the others would be shown for ever.
        const auto earlier = GetObject(row->GetUID());
        if (earlier && earlier != row) destroyRows({earlier});
        AddObject(*row);
    }
    Refresh(toTop);
}

// Keeps the rows whose uid occurs among the given ones, even if they are other objects.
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
    // All or nothing: if "a" and "b" are asked for and only "a" exists, no row is removed.
    if (found.size() != uidList.size()) return false;
    destroyRows(found);
    Refresh();
    return true;
}

// Takes the row at the first place. Unlike Remove, it asks for no refresh.
void BaseScrollView::RemoveOldest() {
    if (Objects.empty()) return;
    if (Objects[0]) Objects[0]->object().destroy();
    Objects.removeAt(0);
}

void BaseScrollView::Clear() {
    for (const auto& row : Objects)
        if (row) row->object().destroy();
    Objects.clear();
    // With the count back at 0, SayUnfetched may speak again.
    _counter = 0;
    Refresh();
}

// --- Questions

BaseScrollView::Rows BaseScrollView::GetObjects() const { return isPooled() ? RecycleGrid->GetObjects() : Objects; }

// These are the grid's children, not Objects, whose order is that of adding.
List<Ref<Object>> BaseScrollView::GetSortObjects() const {
    return IsRecycleObjectPool ? RecycleGrid->childList() : Grid->childList();
}

Ref<BaseScrollViewObject> BaseScrollView::GetObject(int index) const {
    // A place outside the list gives none, which ShowRows takes as the sign to make a new row.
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
    // A text put there by sayInstead is replaced by the usual one, unless this call brings its own
    // hint. The usual text is then forgotten, so the next sayInstead reads it from the label
    // again.
    const Text usual = std::exchange(usualHint, nullptr);
    if (!hint.empty() || !usual.isNone()) HintEmptyLabel->text(hint.empty() ? usual : hint);
}

void BaseScrollView::sayInstead(const Text& hint) {
    // Saved only the first time; a second call would otherwise keep the substitute as the usual
    // text.
    if (usualHint.isNone()) usualHint = HintEmptyLabel->text();
    HintEmptyLabel->text(hint);
}

bool BaseScrollView::SayUnfetched() {
    // Entries that are already shown are better than the message, so the hint is left alone and
    // the caller gets false.
    if (isPooled() ? RecycleGrid->state().m_dataArrangeNum > 0 : _counter > 0) return false;
    if (isPooled()) setupBar();
    HintEmptyLabel->object().active(true);
    sayInstead(Caption::Get("ui_list_unfetched"));
    return true;
}

// --- Order

void BaseScrollView::SetSort(ObjectOrder sortFunc) {
    // Pooled rows are placed by their entry, so an order of names is ignored.
    if (isPooled()) return;
    currentSortFunc = sortFunc;
    Grid->sortBy(std::move(sortFunc));
}

int BaseScrollView::NameOrder::operator()(std::string_view a, std::string_view b) const {
    // Descending swaps the two names instead of changing the sign of the result.
    return isAscending ? compareNames(a, b) : compareNames(b, a);
}
