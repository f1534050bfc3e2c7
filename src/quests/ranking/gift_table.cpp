/*
 * Fills a table with one tile per gift in a routine handed to CoRoutineHub. The row callback
 * captures the list by value because it may run after showGifts has returned, and the table must
 * outlive the routine.
 */
#include "quests/ranking/gift_table.h"

#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "ui/lists/base_ui_table.h"
#include "ui/tiles/ui_template_card.h"

void showGifts(BaseUITable& table, const List<Shared<Stuff>>& gifts) {
    CoRoutineHub::GetInstance()->startTask(table.ShowList(gifts, [gifts](int i, BaseUITableObject& row, bool&) {
        componentOf<UITemplateCard>(row.object()).Setup(i, gifts[size_t(i)], nullptr, "");
    }));
}
