#pragma once
#include "battle/screen/ui_battle_action.h"

class MyUnitSprite;
class UIBattleGuildSkill;

// Asks the player what a unit shall do: a button for each of its skills, and one to wait. The player's own guild skill
// is picked here too.
class UIBattleCommand : public Component {
    COMPONENT(UIBattleCommand, Component)

public:
    SLOT(UIBattleAction, BattleAction);  // the template of a skill's button
    SLOTS(Object, slots);                // where they stand, one for each
    SLOT(Object, Wheel);                 // carries them, and turns in with them
    SLOT(::MyUnitSprite, MyUnitSprite);
    SLOT(UIBattleGuildSkill, GuildSkill);
    SLOT(Object, GuillSkillButton);
    SLOT(UILabel, GuildSkillLabel);  // the one that was picked
    SLOT(UILabel, GuildSkillSPLabel);
    OPERATION(OnSkill)
    OPERATION(OnBack)
    OPERATION(OnAuto)
    OPERATION(OnAutoAll)
    OPERATION(OnGuildSkill)

    static Ref<UIBattleCommand> GetInstance() { return ins; }
    static void RefreshUI();  // what it shows of guild skills

    Ref<BattleUnitData> current;  // whose command it is
    bool isBack = false;          // the player wants to go back to the unit before

    void Show(Ref<BattleUnitData> u);
    bool IsShow() const { return object().active(); }
    void Close() { object().active(false); }
    void OnSkill();
    void OnBack();
    void OnAuto() { OnSkill(); }
    void OnAutoAll() { OnSkill(); }
    void OnGuildSkill();

protected:
    void onCreated() override { ins = this; }
    void onEnabled() override;
    void onDisabled() override { markAsked(false); }

private:
    void showPicture();
    void addButton(const Shared<SkillData::Information>& skill, const std::string& info);
    void markAsked(bool on);

    static Ref<UIBattleCommand> ins;
    List<Ref<UIBattleAction>> uIBattleActions;
};
