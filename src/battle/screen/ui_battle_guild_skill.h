/*
 * Declares the guild skill list and the pick it leaves behind. The pick is static, so the command
 * panel reads it without a reference to this list, and it outlasts the closing of the panel.
 * Choosing and cancelling both end in Close, but cancelling empties the pick first.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "masterdata/skill_data.h"
#include "ui/lists/base_scroll_view.h"

class BattleUnitData;
class GuildSkillObject;

// Where the player picks one guild skill a turn. The pick stays here until the turn loop uses it.
class UIBattleGuildSkill : public Component {
    COMPONENT(UIBattleGuildSkill, Component)

public:
    static Shared<SkillData::Information> NextSkill;
    // Null while no target is chosen; picking another skill sets it back to null.
    static Ref<BattleUnitData> NextTarget;
    static void ResetTurnSetting() { NextSkill = nullptr, NextTarget = nullptr; }

    SLOT(UILabel, MP);
    SLOT(UIProgressBar, pool);
    SLOT(BaseScrollView, ScrollView);
    OPERATION(OnCancel)
    OPERATION(Close)

    void Open();
    void OnCancel();
    void OnSkillClick(const Shared<SkillData::Information>&) { Close(); }
    void Close() { object().active(false); }

protected:
    void onFirstFrame() override { startTask(InitializeUI()); }

private:
    Routine InitializeUI();
    void ClickSkillCB(Ref<GuildSkillObject> row);
    static void OnAciton(const SkillData::Information& sdo);
};
