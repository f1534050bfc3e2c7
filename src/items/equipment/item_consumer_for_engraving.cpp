/*
 * Adds two tables of stats to the card consumer, those already engraved and those that may come.
 * Each gives way to a text when it has no rows.
 */
#include "items/equipment/item_consumer_for_engraving.h"

#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"
#include "engine/text/number.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIEngraving)
DEFINE_COMPONENT(ItemConsumerForEngraving)

static void show(const Ref<BaseUITable>& table, const Ref<Object>& text, const List<EngravedStat>& stats) {
    // A page may lack the table; its text is then left alone too.
    if (!table) return;
    table->object().active(!stats.empty());
    text->active(stats.empty());
    CoRoutineHub::GetInstance()->startTask(table->ShowList(stats, [stats](int i, BaseUITableObject& place, bool&) {
        const EngravedStat& stat = stats[size_t(i)];
        UIEngraving& row = componentOf<UIEngraving>(place.object());
        row.place->text(stat.place);
        row.icon->spriteName("stat_" + stat.key);
        row.label->text(stat.name);
        row.value->text(stat.value);
    }));
}

void ItemConsumerForEngraving::Setup(ConsumeRequest wanted) {
    // Must run first: wanted is moved away here, and the lists below are read from request.
    ItemConsumerForCard::Setup(std::move(wanted));
    show(engraved, engravedText, request.engraved);
    show(chances, chancesText, request.chances);
}
