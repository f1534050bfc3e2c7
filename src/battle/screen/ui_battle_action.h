#pragma once
#include "battle/battle_unit_data.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/skill_data.h"

// The button of one skill on the command panel.
class UIBattleAction : public Component {
    COMPONENT(UIBattleAction, Component)

public:
    SLOT(UILabel, SkillName);
    SLOT(UILabel, SkillInfo);
    SLOT(UISprite, icon);
    SLOT(Object, glow);  // of the ultimate skill, when it is ready
    OPERATION(OnAciton)

    void Setup(Shared<SkillData::Information> skill, Ref<BattleUnitData> unit, const std::string& info);
    void OnAciton();

protected:
    void onFrame() override { refresh(); }

private:
    void refresh();
    bool isSealed() const;
    std::string whyNot() const;

    Shared<SkillData::Information> sdo;
    Ref<BattleUnitData> current;
    bool canUse = true;
};
