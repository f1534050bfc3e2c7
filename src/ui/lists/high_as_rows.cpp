#include "ui/lists/high_as_rows.h"

#include <algorithm>
#include <cmath>

#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_widget.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(HighAsRows)

void HighAsRows::onCreated() { most_ = object().get<UIWidget>()->height(); }

void HighAsRows::onLateFrame() {
    const BaseScrollView& list = *object().get<BaseScrollView>();
    float rows = 0;
    if (list.IsRecycleObjectPool)
        rows = float(list.RecycleGrid->state().m_dataArrangeNum) * list.RecycleGrid->cellHeight;
    else if (const auto* const grid = dynamic_cast<const UIGrid*>(list.Grid.get()))
        rows = std::ceil(float(list.counter()) / float(std::max(1, grid->perLine()))) * grid->cellHeight;
    else if (list.counter() > 0)
        rows = list.ScrollView->bounds().height;
    object().get<UIWidget>()->height(std::clamp(int(rows), std::min(least, most_), most_));
}
