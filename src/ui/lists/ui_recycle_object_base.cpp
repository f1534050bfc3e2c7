/*
 * Gives a cell its entry, its position and its visibility. The grid calls FillItem whenever a line
 * of cells moves to another line of the list, and UpdateItem repeats that call with the indices
 * remembered from the last one.
 */
#include "ui/lists/ui_recycle_object_base.h"

#include "ui/controls/ui_event_notify_helper.h"
#include "ui/lists/ui_recycle_grid.h"

DEFINE_COMPONENT(UIRecycleObjectBase)

Ref<Component> UIRecycleObjectBase::handleUI() const { return m_grid->handleUI; }

void UIRecycleObjectBase::SetFirstItemData(const AnyList& datas, int index) {
    m_datas = datas;
    m_index = index;
}

void UIRecycleObjectBase::FillItem(const AnyList& datas, int index, int gridIndex, int lineIndex, Ref<UIPanel> panel) {
    m_grid->setupCell(index, *this, panel);
    m_index = index;
    SetItemPositionByIndex(gridIndex, lineIndex);
    UIEventNotifyHelper::UnRegistUIButton(object());
    m_titleData = nullptr;
    const bool hasTitle = lineIndex == 0 && m_grid->TryGetTitleData(gridIndex, m_titleData);
    // A cell without an entry still shows if a title stands in it, which can be so just at the
    // first place of a line.
    object().active(hasTitle || !datas.isNone(index));
}

void UIRecycleObjectBase::SetItemPositionByIndex(int gridIndex, int lineIndex) {
    m_gridIndex = gridIndex;
    m_lineIndex = lineIndex;
    object().position(m_grid->placeOf(gridIndex, lineIndex));
}

// Uses the list from SetFirstItemData, since FillItem keeps the index but not the list.
bool UIRecycleObjectBase::UpdateItem() {
    if (!IsIndexExit()) return false;
    FillItem(m_datas, m_index, m_gridIndex, m_lineIndex);
    return true;
}
