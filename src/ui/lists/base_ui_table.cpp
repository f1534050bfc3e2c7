/*
 * Fills a short list by reusing row objects by position: ShowRows creates rows that are missing,
 * lets the callback fill each one, and hides those beyond the count. It then lays the rows out
 * over two frames before it sets the empty hint and calls the end callback. Order comes from the
 * grid if there is one, otherwise from moving the rows behind their template in the tree.
 */
#include "ui/lists/base_ui_table.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(BaseUITable)

BaseUITable::BaseUITable() : currentSortFunc(BaseScrollView::SortByNumericNameAscending) {}

void BaseUITable::onCreated() {
    Grid->sortBy(currentSortFunc);
    ObjectTemplate->object().active(false);
}

Routine BaseUITable::ShowRows(int count, SetupFunction setupFuc, Callback<> endCallback) {
    _counter = 0;
    // Runs over the old rows too: with 3 items and 5 rows, rows 3 and 4 are hidden and kept for a
    // later, longer list.
    for (int i = 0; i < std::max(count, objects.count()); i++) {
        Ref<BaseUITableObject> row = GetObject(i);
        if (i >= count) {
            if (row) row->object().active(false);
            continue;
        }
        if (!row) {
            row = CreateObject();
            if (!row) continue;
            // The number counts the rows shown so far, not the index: if row 1 is hidden by its
            // callback, new rows 1 and 2 both become 000001.
            if (row->GetUID().empty()) row->SetupUID(format("{0:000000}", _counter));
            objects.add(row);  // also when its uid is taken: rows are used again by their places
            AddObject(*row);
        }
        row->object().active(true);
        bool res = true;
        try {
            setupFuc(i, *row, res);
        } catch (const GameError&) {  // the others are shown all the same
            logCurrentException();
            res = false;
        }
        row->object().active(res);
        if (res) _counter++;
    }
    co_await RefreshTask();
    // Counts shown rows, not items, so a list whose rows were all hidden by the callback also gets
    // the hint.
    SetEmptyHint(_counter);
    endCallback();
}

void BaseUITable::Refresh() {
    if (object().isActiveInScene()) startTask(RefreshTask());
}

// Rows may change their size with the first frame that shows them.
Routine BaseUITable::RefreshTask() {
    for (int i = 0; i < 2; i++) {
        layOut();
        co_await Wait::frame();
    }
}

std::vector<Ref<Object>> BaseUITable::rowsInOrder() const {
    std::vector<Ref<Object>> rows;
    for (const auto& row : objects)
        if (row && row->object().active()) rows.emplace_back(row->object());
    // Rows that compare equal, such as those with the same uid, keep their places from `objects`.
    std::ranges::stable_sort(rows, [&](const auto& a, const auto& b) { return currentSortFunc(*a, *b) < 0; });
    return rows;
}

// Rows and columns place things as they stand in the tree.
void BaseUITable::layOut() {
    if (Grid) return Grid->requestLayout();
    if (!ObjectTemplate) return;
    // With the template at index 2 the rows go to 3, 4, 5; one already in place is not moved.
    int at = ObjectTemplate->object().indexInParent();
    for (const auto& row : rowsInOrder())
        if (row->indexInParent() != ++at) row->indexInParent(at);
}

void BaseUITable::Clear() {
    for (const auto& row : objects)
        if (row) row->object().destroy();
    objects.clear();
}

void BaseUITable::AddObject(BaseUITableObject& obj) {
    // ShowRows has listed its row by now, so the uid is found and the row is not added twice.
    if (!GetObject(obj.GetUID())) objects.add(obj);
    obj.object().active(true);
    obj.BaseTable = this;
}

Ref<BaseUITableObject> BaseUITable::CreateObject() {
    return ObjectTemplate ? CreateObject(ObjectTemplate->object()) : nullptr;
}

Ref<BaseUITableObject> BaseUITable::CreateObject(Ref<Object> source) {
    return BaseScrollView::cloneRow<BaseUITableObject>(source, Grid             ? Ref<Object>(Grid->object())
                                                               : ObjectTemplate ? ObjectTemplate->object().parent()
                                                                                : nullptr);
}

// An index past the end gives null, which is how ShowRows knows that it must create a row.
Ref<BaseUITableObject> BaseUITable::GetObject(int index) const {
    return index >= 0 && index < objects.count() ? objects[size_t(index)] : nullptr;
}

Ref<BaseUITableObject> BaseUITable::GetObject(std::string_view uuid) const {
    return objects.find([&](const auto& row) { return row && row->GetUID() == uuid; });
}

void BaseUITable::SetSort(ObjectOrder sortFunc) {
    currentSortFunc = sortFunc;
    Grid->sortBy(std::move(sortFunc));
}

void BaseUITable::SetEmptyHint(int listSize, const Text& hint) {
    HintEmptyLabel->object().active(listSize <= 0);
    if (!hint.empty()) HintEmptyLabel->text(hint);
    for (const auto& o : HintEmptyObject) o->active(listSize <= 0);
}
