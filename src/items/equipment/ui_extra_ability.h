#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/ability_status.h"
#include "ui/lists/base_ui_table_object.h"

// One stat of what comes on top of a piece of gear, by its builds or engravings.
class UIExtraAbility : public BaseUITableObject {
    COMPONENT(UIExtraAbility, BaseUITableObject)
public:
    SLOT(UISprite, icon);
    SLOT(UILabel, label);

    // Fills the table with all that is not 0; false when there is nothing.
    static bool Show(const Ref<BaseUITable>& table, AbilityStatus::ForDouble status);

private:
    void Setup(const Text& key, double value);
};
