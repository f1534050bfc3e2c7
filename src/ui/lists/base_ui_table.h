#pragma once
#include "engine/base/empty.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_ui_table_object.h"

// A short list that stands in place, without scrolling.
//
//   co_await table->ShowListWitchInfo(rewards, On(this, [this](int i, Shared<Stuff> reward, BaseUITableObject& row,
//                                                              bool& isShown) { isShown = ...; }));
//
// Few things side by side need no more than <row component="BaseUITable"> with a <tile name="ObjectTemplate"/> in it.
class BaseUITable : public Component {
    COMPONENT(BaseUITable, Component)
public:
    BaseUITable();
    SLOT(UIContainer, Grid);  // left out, the rows follow their template, in a row or column
    SLOT(BaseUITableObject, ObjectTemplate);
    SLOT(UILabel, HintEmptyLabel);
    SLOTS(Object, HintEmptyObject);  // shown exactly when the list is empty

    // A row is shown unless the last argument is set to false.
    using SetupFunction = Callback<int, BaseUITableObject&, bool&>;
    template <class T>
    using SetupFunctionWithInfo = Callback<int, T, BaseUITableObject&, bool&>;

    // One row for each item; rows are used again. To be awaited, or started as a task.
    template <class T>
    Routine ShowList(const List<T>& list, SetupFunction setupFuc = nullptr, Callback<> endCallback = nullptr) {
        return ShowRows(list.count(), std::move(setupFuc), std::move(endCallback));
    }
    // Here a row is hidden unless the last argument is set to true.
    template <class T>
    Routine ShowListWitchInfo(const List<T>& list, std::type_identity_t<SetupFunctionWithInfo<T>> setupFuc,
                              Callback<> endCallback = nullptr) {
        return ShowRows(
            list.count(),
            [list, setupFuc](int i, BaseUITableObject& row, bool& res) {
                res = false;
                setupFuc(i, list[size_t(i)], row, res);
            },
            std::move(endCallback));
    }
    int counter() const { return _counter; }  // rows that are shown

    void Refresh();
    void Clear();
    void AddObject(BaseUITableObject& obj);
    Ref<BaseUITableObject> CreateObject();
    Ref<BaseUITableObject> CreateObject(Ref<Object> source);
    void SetSort(ObjectOrder sortFunc);
    void SetEmptyHint(int listSize, const Text& hint = "");

    const List<Ref<BaseUITableObject>>& GetAllObjects() const { return objects; }
    List<Ref<Object>> GetSortObjects() const { return Grid ? Grid->childList() : List<Ref<Object>>(rowsInOrder()); }
    Ref<BaseUITableObject> GetObject(int index) const;
    Ref<BaseUITableObject> GetLastObject() const { return GetObject(objects.count() - 1); }
    Ref<BaseUITableObject> GetObject(std::string_view uuid) const;

protected:
    void onCreated() override;

private:
    Routine ShowRows(int count, SetupFunction setupFuc, Callback<> endCallback);
    Routine RefreshTask();
    std::vector<Ref<Object>> rowsInOrder() const;
    void layOut();

    int _counter = 0;
    List<Ref<BaseUITableObject>> objects = kEmpty;
    ObjectOrder currentSortFunc;
};
