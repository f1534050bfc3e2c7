/*
 * Turns a set of stat values into table rows, leaving out stats that are 0. The values are parsed
 * into a dictionary first, then a coroutine lets the table build its rows and fill each one by
 * key.
 */
#include "items/equipment/ui_extra_ability.h"

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "engine/scene/component_of.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIExtraAbility)

bool UIExtraAbility::Show(const Ref<BaseUITable>& table, AbilityStatus::ForDouble status) {
    List<Text> keys = kEmpty;
    const Map<Text, double> values = AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(status));
    for (const auto& [key, value] : values)
        if (value != 0) keys.add(key);
    // Rows are filled after this method has returned, so the lambda holds its own keys and values.
    if (table)
        CoRoutineHub::GetInstance()->startTask(
            table->ShowList(keys, [keys, values](int i, BaseUITableObject& row, bool&) {
                const Text& key = keys[size_t(i)];
                componentOf<UIExtraAbility>(row.object()).Setup(key, values.get(key));
            }));
    // Known before any row exists, and the same without a table.
    return !keys.empty();
}

void UIExtraAbility::Setup(const Text& key, double value) {
    const bool isRate = AbilityStatus::IsTargetAbilityDouble(key);
    const int whole = BattleFormula::ToInt(value);
    // A minus comes with the number itself: 5 becomes "+5", -5 stays "-5".
    const auto withSign = [](auto number) { return (number < 0 ? "" : "+") + toText(number); };
    icon->spriteName("stat_" + key);
    label->text(isRate ? Text(Caption::Get("2_lobby_build_extra_" + key, withSign(value)))
                       : Text(Caption::GetAbility(key) + " " + withSign(whole)));
    SetupUID(format("{0:00}_{1:0000}", ProjectConfig::ABILITY_INDEX_FOR_DISPLAY.indexOf(key), value));
}
