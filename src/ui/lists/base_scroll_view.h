#pragma once
#include <optional>

#include "engine/base/empty.h"
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/lists/ui_bar.h"
#include "ui/lists/ui_recycle_grid.h"

// The list of every screen. A plain list has an object for each row; a list of thousands has IsRecycleObjectPool set,
// and only the visible rows exist. In a template:
//
//   <list name="listView" height="560">      style="long" for thousands, "uneven" for rows of any height, "sideways"
//       <entry name="ObjectTemplate" component="UIGift"> ... </entry>      maxPerLine="5" for tiles, 0: as many as fit
//   </list>
//
//   listView->SetSort(BaseScrollView::SortByNumericNameAscending);   // or the last row stands on top
//   startTask(listView->ShowList<UIGift>(gifts, [](int i, Shared<Gift> gift, UIGift& row, bool& isShown) {...}));
//   listView->CreateRecycle<UIGift>(gifts, [](const List<Shared<Gift>>& gifts, int i, UIGift& row, auto) {...});
//   listView->SetEmptyHint(gifts.count());   // plain lists do it themselves
//
// A row reaches its screen by object().getInParents<UIGiftBox>(), and what it shows by item<Shared<Gift>>(). Rows come
// and go, in long lists with every scroll: a screen remembers uids, never rows.
class BaseScrollView : public Component {
    COMPONENT(BaseScrollView, Component)
public:
    FIELD(bool, IsRecycleObjectPool) = false;
    SLOT(UIRecycleGrid, RecycleGrid);
    SLOT(UIBar, scrollViewBar);  // of a long list; hidden when all of it is in view
    SLOT(UIScrollView, ScrollView);
    SLOT(UIContainer, Grid);
    SLOT(BaseScrollViewObject, ObjectTemplate);
    SLOT(UILabel, HintEmptyLabel);
    FIELD(bool, isTweenAlpha) = false;  // fades in after each refresh

    // --- Plain lists
    // A row is shown unless the last argument is set to false.
    template <class T, class Row = BaseScrollViewObject>
    using SetupFunction = Callback<int, T, Row&, bool&>;

    // One row for each item; rows are used again. To be awaited, or started as a task. For toTop see Refresh; 0 is
    // enough where about() tells the rest.
    template <class Row = BaseScrollViewObject, class T>
    Routine ShowList(const List<T>& list, std::type_identity_t<SetupFunction<T, Row>> setupFuc,
                     Callback<> endCallback = nullptr, int toTop = 0, float toValue = -1);

    // Lays the rows out anew. Then toTop 1 scrolls to the start, 3 to the end, and 2 to `toValue`, from 0 at the start
    // to 1; without one it keeps the share that was scrolled.
    void Refresh(int toTop = 0, float toValue = -1);
    bool refreshing = false;

    // Marks the row with this uid, also when it is made later; "" marks none.
    void Choose(Text uid);
    // Lets a row slide out and the others close up. Then the list is to be filled again, without it.
    Routine SlideOut(Text uid);

    // A new row, hidden, which AddObject or MergeUpdate adds to the list.
    Ref<BaseScrollViewObject> CreateObject();
    Ref<BaseScrollViewObject> CreateObject(Ref<Object> source);
    void AddObject(BaseScrollViewObject& obj);

    using Rows = List<Ref<BaseScrollViewObject>>;
    // Adds rows; those with the same uids leave.
    void MergeUpdate(const Rows& objs, int toTop = 0);
    void RemoveOld(const Rows& objs, int toTop = 0);  // all but these
    bool Remove(std::string_view uid);
    bool RemoveList(const List<Text>& uidList);  // all of them or none
    void RemoveOldest();
    void Clear();

    void SetSort(ObjectOrder sortFunc);
    struct NameOrder {
        bool isAscending;
        int operator()(std::string_view a, std::string_view b) const;
        int operator()(const Object& a, const Object& b) const { return (*this)(a.name(), b.name()); }
    };
    static constexpr NameOrder SortByNumericNameAscending{true}, SortByNumericNameDesc{false};

    // --- Long lists. One that may turn out empty begins with kEmpty: none is reported as a mistake.
    template <class Row, class T>
    void CreateRecycle(const List<T>& list, std::type_identity_t<UIRecycleGrid::SetupFunc<Row, T>> setupFunc,
                       bool isInitSetting = false) {
        if (!isPooled()) return;
        if (!RecycleGrid->itemTemplate && ObjectTemplate) RecycleGrid->itemTemplate = ObjectTemplate->object();
        const auto setup = [setupFunc = std::move(setupFunc), self = Ref(this)](const List<T>& list, int i, Row& row,
                                                                                Ref<UIPanel> p) {
            if constexpr (std::is_base_of_v<BaseScrollViewObject, Row>) row.list = self;  // its uid is for the list
            if (setupFunc) setupFunc(list, i, row, p);
            if constexpr (std::is_base_of_v<BaseScrollViewObject, Row>)
                if (self) self->take(row);
        };
        if (std::exchange(beginsAnew, false) || !IsAsycLoadInitDone())
            RecycleGrid->CreateScrollView<Row>(list, setup, isInitSetting);
        else
            RecycleGrid->RenewScrollView<Row>(list, setup);
        RecycleGrid->onViewResized = On(this, [this] { setupBar(); });
        setupBar();
    }
    bool IsAsycLoadInitDone() const;

    // --- Both
    // What the next rows are about, such as a tab. A list that is filled again stays where it stands, and begins at the
    // top when they are about something else. So does whatever follows `nullptr`, such as a new opening of the page.
    void about(Text subject);

    Rows GetObjects() const;
    // Those of one kind, hidden ones too, as they are when the loop begins.
    template <class Row>
    List<Ref<Row>> rows() const {
        List<Ref<Row>> found;
        for (const auto& row : GetObjects())
            if (Row* const part = row ? row->object().get<Row>() : nullptr) found.add(part);
        return found;
    }
    List<Ref<Object>> GetSortObjects() const;  // as they are displayed
    Ref<BaseScrollViewObject> GetObject(int index) const;
    Ref<BaseScrollViewObject> GetObject(std::string_view uuid) const;
    Ref<BaseScrollViewObject> GetLastObject() const { return GetObject(Objects.count() - 1); }
    int counter() const { return _counter; }  // rows that are shown
    Ref<Object> GetGridOrigTransform() const { return gridOriginTransform; }
    void GetPanelSize(float& x, float& y) const;
    void SetEmptyHint(int listSize, const Text& hint = "");
    void sayInstead(const Text& hint);  // in an empty list, until the next SetEmptyHint
    // In place of rows that the server did not give: the list is not empty, nobody knows what is in it. False: it still
    // has those of before. Pages that are kept fresh have sayUnfetched (ui/pages/keep_fresh.h).
    bool SayUnfetched();
    void DisableSupportUI();

    template <class Row>
    static Ref<Row> cloneRow(const Ref<Object>& source, const Ref<Object>& holder);

protected:
    void onCreated() override;
    void onLateFrame() override;
    void onDisabled() override;

private:
    bool isPooled() const { return IsRecycleObjectPool && RecycleGrid; }
    void setupBar();
    void fitWindow();
    Routine ShowRows(AnyList list, Callback<int, BaseScrollViewObject&, bool&> setupFuc, Callback<> endCallback,
                     int toTop, float toValue);
    Routine RefreshTask(int toTop, float toValue);
    int placeFor(int toTop);
    void scrollTo(int toTop, float toValue, Vec2 before);
    void destroyRows(const Rows& rows);
    void take(BaseScrollViewObject& row);

    int _counter = 0;
    float refreshAlpha = -1;
    Rows Objects = kEmpty;
    ObjectOrder currentSortFunc;
    bool isDisableSupportUI = false;
    bool placesFirstRow = false;  // the template does not say where it stands
    struct Place {
        int toTop;
        float toValue;
    };
    std::optional<Place> wanted;  // asked for while the list was hidden
    Vec2 windowSize, scrolledPart;
    Text chosenUID, subject_, usualHint = nullptr;
    bool beginsAnew = false;  // the rows that come next
    Ref<Object> gridOriginTransform;
};

template <class Row, class T>
Routine BaseScrollView::ShowList(const List<T>& list, std::type_identity_t<SetupFunction<T, Row>> setupFuc,
                                 Callback<> endCallback, int toTop, float toValue) {
    return ShowRows(
        list,
        [list, setupFuc](int i, BaseScrollViewObject& row, bool& res) {
            Row* const part = row.object().template get<Row>();
            if (!part) throw GameError(std::string("the rows of a list lack the component ") + Row::componentType.name);
            setupFuc(i, list[size_t(i)], *part, res);
        },
        std::move(endCallback), toTop, toValue);
}

template <class Row>
Ref<Row> BaseScrollView::cloneRow(const Ref<Object>& source, const Ref<Object>& holder) {
    if (!source || !holder) return nullptr;
    Object& copy = source->copy(holder);
    copy.position({});
    copy.scale(1);
    return copy.get<Row>();
}
