/*
 * Draws one stat as icon, name and value. Both Setup methods store the stat and then call
 * RefreshUI, which hides the row when there is no key, when the value is negative, or when it is
 * zero and zeros are unwanted.
 */
#include "items/equipment/ui_equip_ability.h"

#include "battle/battle_formula.h"
#include "core/caption.h"

DEFINE_COMPONENT(UIEquipAbility)

void UIEquipAbility::Setup(const Text& stat, int value) {
    key = stat, theValue = value, isInt = true;
    RefreshUI();
}

void UIEquipAbility::Setup_double(const Text& stat, double percent) {
    key = stat, theValue = percent, isInt = false;
    RefreshUI();
}

void UIEquipAbility::RefreshUI() {
    if (key.empty() || theValue < 0 || (invisibleWhenZero && theValue == 0)) return object().active(false);
    icon->spriteName("stat_" + key);
    ability->text(Caption::GetAbility(key));
    // Percentages keep up to two decimals: 12.5 gives "12.5%" and 12 gives "12%".
    enhance->text(isInt ? Text(Caption::GetAbilityEnhance(BattleFormula::ToInt(theValue)))
                        : Text(format("{0:0.##}%", theValue)));
}
