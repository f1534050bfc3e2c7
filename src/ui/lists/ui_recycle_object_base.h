#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "ui/lists/any_list.h"

class UIRecycleGrid;

// A cell of a recycling grid: shows one entry after another of a long list.
class UIRecycleObjectBase : public Component {
    COMPONENT(UIRecycleObjectBase, Component)
public:
    FIELD(bool, InitPopupAnimation) = true;  // grows when it appears for the first time

    const Ref<UIRecycleGrid>& grid() const { return m_grid; }
    void grid(Ref<UIRecycleGrid> grid) { m_grid = grid; }
    int index() const { return m_index; }          // of its entry
    int gridIndex() const { return m_gridIndex; }  // of its line
    int lineIndex() const { return m_lineIndex; }  // its place in the line
    // What it shows at present.
    template <class T>
    T item() const {
        const List<T> all = m_datas.as<T>();
        return m_index < all.count() ? all[size_t(m_index)] : T();
    }
    const Text& titleData() const { return m_titleData; }  // none: no title stands here
    Ref<Component> handleUI() const;

    virtual void SetFirstItemData(const AnyList& datas, int index);
    virtual void InitItem() {}
    virtual void FillItem(const AnyList& datas, int index, int gridIndex, int lineIndex, Ref<UIPanel> panel = nullptr);

    // Shows its entry anew; false when the list no longer has it.
    bool UpdateItem();
    bool IsIndexExit() const { return m_index < m_datas.count(); }

private:
    void SetItemPositionByIndex(int gridIndex, int lineIndex);

    Ref<UIRecycleGrid> m_grid;
    AnyList m_datas;
    int m_index = 0, m_gridIndex = 0, m_lineIndex = 0;
    Text m_titleData;
};
