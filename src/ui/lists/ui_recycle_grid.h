#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "engine/template/checked.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "ui/lists/any_list.h"
#include "ui/lists/object_pool.h"
#include "ui/lists/recycle_titles.h"
#include "ui/lists/ui_recycle_scroll_bar.h"

class BaseScrollViewObject;
class UIDragScroll;
class UIRecycleObjectBase;

// Shows a long list with the few lines of cells that cover the view and some more: a line that leaves the view at one
// end comes in again at the other, with other entries. It stands in the object of a scroll view.
class UIRecycleGrid : public UIContainer, public Checked {
    COMPONENT(UIRecycleGrid, UIContainer)
public:
    FIELD(int, m_cacheNum) = 3;  // lines beyond those that cover the view
    SLOT(Object, upArrow);
    SLOT(Object, downArrow);
    SLOT(Object, itemTemplate);
    SLOT(UIRecycleScrollBar, scrollBarForView);
    FIELD(int, maxPerLine) = 1;  // 0: as many as fit the view; not for grouped data
    FIELD(float, cellWidth) = 200;
    FIELD(float, cellHeight) = 200;
    FIELD(bool, asyncLoad) = true;  // the first cells come one a frame
    // In grouped data the extra space before each title; without it titles stand in lines of their own.
    FIELD(float, m_splitePadding) = 0;

    // Shows an entry in a cell.
    template <class Cell, class T>
    using SetupFunc = std::function<void(const List<T>& datas, int index, Cell& cell, Ref<UIPanel> panel)>;

    template <class Cell, class T>
    void CreateScrollView(const List<T>& datas, std::type_identity_t<SetupFunc<Cell, T>> setupFunc,
                          bool isInitSetting = false);
    // The same entries as they are by now, with some more or less: the view stays where it stands.
    template <class Cell, class T>
    void RenewScrollView(const List<T>& datas, std::type_identity_t<SetupFunc<Cell, T>> setupFunc) {
        Renew(datas, cellType<Cell, T>(datas, std::move(setupFunc)));
    }
    // Groups by their titles; gives the one list that is made of them.
    template <class Cell, class T>
    List<T> CreateScrollView(const Map<Text, List<T>>& dict, std::type_identity_t<SetupFunc<Cell, T>> setupFunc);

    std::string mistake() const override;

    void ResetToBegin();
    void RefreshData();  // after the list itself changed
    void ClearAll();
    // Scroll until an entry or a line of them stands at the start of the view.
    void MoveToIndex(int index) { MoveRelative(index / m_perLine); }
    void MoveRelative(int line);
    void OnPanelLoopClipMove(Ref<UIPanel> panel);
    // The next list finds its scroll view anew.
    void InvalidatePanel();

    List<Ref<BaseScrollViewObject>> GetObjects() const;  // the last cell first
    const AnyList& GetDatas() const { return m_datas; }
    bool IsAsyncLoading() const { return m_isAsyncLoadDone; }  // true once the cells are there
    float splitePadding() const { return m_splitePadding; }
    float cellLength();
    void RegistHandleUIClass(Ref<Component> ui) { handleUI = ui; }
    Ref<Component> handleUI;  // the screen, for its cells
    Callback<> onViewResized;

    bool TryGetTitleData(int spIndex, Text& title) const;
    bool TryGetNextTitleData(int spIndex, int& nextIndex) const;
    int GetTitleIndex(int spIndex) const { return m_titles.indexOf(spIndex); }
    bool CheckAllLineDataNull(int gridIndex) const;
    float GetSpliteSpaceByIndex(int index) const { return m_titles.spaceBefore(index); }
    float GetSplitSpaceByDist(float dist) { return m_titles.spaceWithin(dist, cellLength()); }

    // For its cells.
    Vec3 placeOf(int gridIndex, int lineIndex) const;
    Vec3 placeOfEntry(int index) const { return placeOf(index / m_perLine, index % m_perLine); }
    void setupCell(int index, UIRecycleObjectBase& cell, Ref<UIPanel> panel) const;

    // How the list stands, in lines; for its bars.
    struct State {
        int m_maxArrangeNum = 0;             // lines of cells
        int m_dataArrangeNum = 0;            // lines of entries
        int m_fillCount = 0;                 // lines that cover the view
        int m_floorFillCount = 0;            // whole lines in the view
        float m_maxDistance = 0;             // scrolled further, it is at the end
        int m_lastDataIndex = 0;             // first visible line
        int m_maxIndex = 0, m_minIndex = 0;  // last and first line of cells
        int m_forwardCacheNum = 0;           // lines of cells before the first visible one
    };
    const State& state() const { return m_state; }

protected:
    void onFrame() override;
    void arrange(const List<Ref<Object>>& children) override;
    void onDestroyed() override { m_addItemTimer.stop(); }

private:
    using Line = std::vector<Ref<UIRecycleObjectBase>>;
    struct CellType {
        const char* name;
        UIRecycleObjectBase* (*find)(const Object& object);
        std::function<void(int index, UIRecycleObjectBase& cell, Ref<UIPanel> panel)> setup;
    };
    template <class Cell, class T>
    static CellType cellType(const List<T>& datas, SetupFunc<Cell, T> setupFunc);
    void Create(const AnyList& datas, CellType type, bool isInitSetting);
    void Renew(const AnyList& datas, CellType type);

    bool SetUp(bool isInitSetting);
    void ModifyDragArea(Object& catcher);
    Rect wholeContent() const;
    void SlotData();
    void MakePool();
    void refreshBar();

    void StoreCells();
    void AddCell(int line, int place);
    Line cells() const;  // the last one first
    void FillAtOnce();
    Routine FillOverFrames();

    void SetArrows();  // this and how it scrolls: ui_recycle_grid_scroll.cpp
    void SetSpringBack();
    void MoveBack();
    float scrolled() const;
    void ShowArrows(int line, float distance);
    void MoveForward(int line);
    void MoveBackward(int line);
    void MoveLines(int count);  // to the end; below 0 to the start

    // With fewer than two a line is missing while the view stands between two lines.
    int spareLines() const { return std::max(2, m_cacheNum); }
    bool isHorizontal() const { return m_scrollView->movement == UIScrollView::Movement::Horizontal; }

    Ref<UIScrollView> m_scrollView;
    Ref<UIPanel> m_panel;
    Ref<UIDragScroll> m_scrollViewDrag;
    bool m_placesItself = false;  // the template does not say where the first cell stands
    bool m_initiated = false, m_isNotNeedAsync = false, m_isAsyncLoadDone = false;
    bool m_isRenewing = false;  // cells that were there before do not pop up again
    int m_perLine = 1;
    Vec3 m_panelInitPos;
    Vec2 m_initOffset, m_viewSize;

    AnyList m_datas;
    CellType m_loopGridType{};
    RecycleTitles m_titles;
    State m_state;
    std::vector<Line> m_items;  // the line nearest to the start first
    Ref<Object> m_poolGo;
    ObjectPool<Ref<Object>> m_itemCOPool;
    Task m_addItemTimer;
};

template <class Cell, class T>
UIRecycleGrid::CellType UIRecycleGrid::cellType(const List<T>& datas, SetupFunc<Cell, T> setupFunc) {
    CellType type{Cell::componentType.name, [](const Object& o) -> UIRecycleObjectBase* { return o.get<Cell>(); }, {}};
    if (setupFunc)
        type.setup = [datas, setupFunc = std::move(setupFunc)](int index, UIRecycleObjectBase& cell,
                                                               Ref<UIPanel> panel) {
            setupFunc(datas, index, static_cast<Cell&>(cell), panel);
        };
    return type;
}

template <class Cell, class T>
void UIRecycleGrid::CreateScrollView(const List<T>& datas, std::type_identity_t<SetupFunc<Cell, T>> setupFunc,
                                     bool isInitSetting) {
    m_titles.clear();
    Create(datas, cellType<Cell, T>(datas, std::move(setupFunc)), isInitSetting);
}

template <class Cell, class T>
List<T> UIRecycleGrid::CreateScrollView(const Map<Text, List<T>>& dict,
                                        std::type_identity_t<SetupFunc<Cell, T>> setupFunc) {
    const List<T> datas = m_titles.arrange(dict, std::max(1, maxPerLine), m_splitePadding);
    Create(datas, cellType<Cell, T>(datas, std::move(setupFunc)), false);
    return datas;
}
