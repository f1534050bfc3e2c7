#pragma once
#include "battle/screen/ui_battle_action.h"
#include "engine/figure/figure.h"

// Asks the player what a unit shall do: a button for each of its skills, and one to wait.
class UIBattleCommand : public Component {
    COMPONENT(UIBattleCommand, Component)

public:
    SLOT(UIBattleAction, BattleAction);  // the template of a skill's button, which lies beside the others
    SLOT(Figure, MyUnitSprite);
    OPERATION(OnBack)

    Ref<BattleUnitData> current;  // whose command it is
    bool isBack = false;          // the player wants to go back to the unit before

    void Show(Ref<BattleUnitData> u);
    bool IsShow() const { return object().active(); }
    void Close() { object().active(false); }
    void OnBack();

protected:
    void onDisabled() override { markAsked(false); }

private:
    void addButton(const Shared<SkillData::Information>& skill, const std::string& info);
    void markAsked(bool on);

    List<Ref<UIBattleAction>> uIBattleActions;
};
