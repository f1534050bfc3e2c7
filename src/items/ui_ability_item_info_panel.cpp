/*
 * Shows the summed stats that owned items of one usage type give. Refresh runs when the panel is
 * enabled and, while it is on, whenever the client data changes.
 */
#include "items/ui_ability_item_info_panel.h"

#include "core/caption.h"
#include "net/client_data.h"

DEFINE_COMPONENT(UIAbilityItemInfoPanel)

void UIAbilityItemInfoPanel::onCreated() {
    ClientData::whenChanged(*this, [this] {
        if (isOn()) Refresh();
    });
}

void UIAbilityItemInfoPanel::Refresh() {
    const auto sum = ClientData::GetAbilityFromItemType(ClientData::instance->myItems, ItemData::UsageType(usage));
    bool hasAny = false;
    // A stat of 0 hides its label; one other value is enough to hide noneLabel.
    const auto show = [&](const Slot<UILabel>& label, const char* stat, int value) {
        hasAny |= value != 0;
        label->object().active(value != 0);
        label->text(Caption::Get(Text("2_lobby_library_reward_") + stat, value));
    };
    show(hpLabel, "hp", sum.hp), show(mpLabel, "mp", sum.mp), show(atkLabel, "atk", sum.atk);
    show(defLabel, "def", sum.def), show(agiLabel, "agi", sum.agi), show(magLabel, "mag", sum.mag);
    show(mdefLabel, "mdef", sum.mdef);
    noneLabel->object().active(!hasAny);
}
