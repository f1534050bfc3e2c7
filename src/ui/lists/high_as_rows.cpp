/*
 * Sets the widget's height every late frame to what the list's rows need, between a floor and the
 * height it was created with.
 */
#include "ui/lists/high_as_rows.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_widget.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(HighAsRows)

void HighAsRows::onCreated() { most_ = componentOf<UIWidget>(object()).height(); }

void HighAsRows::onLateFrame() {
    const BaseScrollView& list = componentOf<BaseScrollView>(object());
    float rows = 0;
    if (list.IsRecycleObjectPool)
        rows = float(list.RecycleGrid->state().m_dataArrangeNum) * list.RecycleGrid->cellHeight;
    else if (const auto* const grid = dynamic_cast<const UIGrid*>(list.Grid.get()))
        rows = std::ceil(float(list.counter()) / float(std::max(1, grid->perLine()))) * grid->cellHeight;
    else if (list.counter() > 0)
        rows = list.ScrollView->bounds().height;
    // std::clamp needs its lower bound no higher than the upper one: a widget created 200 high
    // with least at 260 stays 200 high.
    componentOf<UIWidget>(object()).height(std::clamp(int(rows), std::min(least, most_), most_));
}
