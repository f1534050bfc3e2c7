/*
 * Declares the screen that battle code drives through TurnBaseBattleUIBase. The inline overrides
 * only pass a call on to a slot, while those returning Routine are coroutines for steps that take
 * time. A command starts with ShowBattleCommand for a unit. The pressed skill button then comes
 * back through the controller's turnBaseBattleUI to set a target or open the target panel, and
 * closes the command panel. Panels don't report a result by themselves: callers read the IsShow
 * and IsBack getters and the unit data.
 */
#pragma once
#include "battle/screen/battle_info_panel.h"
#include "battle/screen/cutin_controllor.h"
#include "battle/screen/damage_board.h"
#include "battle/screen/log_object.h"
#include "battle/screen/ui_battle_command.h"
#include "battle/screen/ui_target_select_panel.h"
#include "battle/turn_base_battle_ui_base.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

// The battle as the player sees it.
class TurnBaseBattleUI : public TurnBaseBattleUIBase {
    COMPONENT(TurnBaseBattleUI, TurnBaseBattleUIBase)

public:
    SLOT(UIPopUpNoReply, popUpNoReply);
    SLOT(UIPopUp_, MsgBox);
    SLOT(Object, fadeOut);
    SLOT(Object, blacker);
    SLOT(UILabel, HintLabel);
    SLOT(Object, HintObject);
    SLOT(Cutin, cutin);
    SLOT(Object, CameraCutInFX);  // what covers the battle while a skill's scene plays
    SLOT(UIPanel, TransitionPanel);
    SLOT(UILabel, whatComesLabel);  // on it
    SLOT(UILabel, AutoLabel);
    SLOT(UILabel, StageLabel);
    SLOT(UIBattleCommand, BattleCommand);
    SLOT(UITargetSelectPanel, TargetSelectPanel);
    SLOT(Object, BG);    // holds the layers of the scene
    SLOT(Object, dusk);  // darkens them while somebody strikes
    SLOT(UILabel, TurnLabel);
    SLOT(UILabel, WaveLabel);
    SLOT(UILabel, SkillNameLabel);
    SLOT(Object, SkillPanel);
    SLOT(Object, stage);  // units and effects, which zoom and shake together
    SLOT(UIGrid, AllyGrid);
    SLOT(UIGrid, EnemyGrid);
    SLOT(DamageBoard, DamageObject);
    SLOT(UIGrid, Logs);
    SLOT(LogObject, LogObjectTemplate);
    SLOT(Object, FXPanel);
    SLOT(Object, TurnPanel);
    SLOT(Object, WinPanel);
    SLOT(Object, LosePanel);
    SLOT(Object, uiPanel);
    SLOT(Object, SpeedIcon);
    SLOT(UILabel, TurnPanelLabel);
    SLOT(Object, uiRoot);
    SLOT(Object, SystemButton);
    SLOT(Object, speedButton);
    SLOT(UILabel, speed);
    SLOT(Object, pages);  // what the player can open over the field
    SLOT(BattleInfoPanel, questPanel);
    OPERATION(ShowQuest)
    OPERATION(ChangeSpeed)  // or says who may

    void SetActiveFadeOut(bool active) override { fadeOut->active(active); }
    void SetEnableFadeOut(bool enable) override;
    void SetActiveSystemButton(bool active) override { SystemButton->active(active); }
    // Logs is a grid component, so its owning object has to be switched; slots such as blacker are
    // objects already and are switched directly.
    void SetActiveLogs(bool active) override { Logs->object().active(active); }
    void SetActiveBlacker(bool active) override { blacker->active(active); }
    void SetActiveUIPanel(bool active) override;
    void ClosePages() override;
    void SetAutoLabel(const std::string& text) override { AutoLabel->text(text); }
    void SetStageLabel(const std::string& text) override { StageLabel->text(text); }
    void SetTurnPanelLabel(const std::string& text) override;
    void SetWaveLabel(const std::string& text) override { WaveLabel->text(text); }
    void SetBGTexture(const Text& mapBG) override;
    void AdjustSpeed(float PlaySpeed) override;
    void PrintLog(const std::string& msg, Color color) override;
    void PopUpNoReplyQuickMsg(const std::string& msg) override { popUpNoReply->QuickMsg(msg); }
    Routine QuickMsg() override;
    // The text is taken by value because a coroutine can go on after the calling expression has
    // ended. Its own copy stays valid across each suspension, where a reference to a temporary
    // string would dangle.
    Routine ShowHintObject(std::string text, float time) override;
    Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active) override;
    Ref<Object> GetTurnPanelParent() override { return TurnPanel->parent(); }
    Ref<Object> GetWinPanelObject() override { return WinPanel; }
    Ref<Object> GetLosePanelObject() override { return LosePanel; }

    void ShowQuest();
    void ChangeSpeed();
    void StartTurn(int turnCount) override;
    Routine TurnBegin() override;
    Routine EnemyNextWaveTransition() override;
    Routine AllyNextWaveTransition() override;
    Routine GVGNextBattleTransition() override;

    void AttackBegins(Ref<UIBattleUnit> attacker, Ref<UIBattleUnit> target) override;
    void ActionEnds() override;
    Routine CustomCameraCutInFX(Text fxFileName, Ref<UIBattleUnit> unit, int overrideUnitID) override;
    void EnemyFocus(Ref<UIBattleUnit> focused) override;
    void ShowSkillNameLabel(const std::string& text) override;
    // Hides the whole SkillPanel and leaves the text of SkillNameLabel as it is, so a new name has
    // to be set through ShowSkillNameLabel before the panel is shown again.
    void CloseSkillNameLabel() override { SkillPanel->active(false); }
    Ref<Object> CreateFX(std::string_view fxFileName, Vec3 position, Vec3 localScale) override;
    void DeleteFX(std::string_view fxName) override;
    // The fourth argument tells the two overloads apart: a Vec3 position picks this one, a Color
    // for the elemental text picks the other. This one is a Routine that takes a waitTime, while
    // the other returns the board itself to the caller.
    Routine ShowDamageObject(int v, Color damageColor, std::string elementalText, Vec3 position, float localScaleFactor,
                             Vec3 localPositionOffset, bool isCritical, float waitTime) override;
    Ref<DamageBoard> ShowDamageObject(int v, Color damageColor, std::string elementalText, Color elementalColor,
                                      Vec3 position, float localScaleFactor, Vec3 localPositionOffset,
                                      bool isCritical) override;
    Routine ShowDamageObjectMiss(Vec3 position, Vec3 localScale, Vec3 localPostionOffset, float waitTime) override;

    // Brings the panel back with the unit and the buttons of the last ShowBattleCommand. Nothing
    // is rebuilt, so use ShowBattleCommand when the unit or its skills have changed.
    void ShowCommand() override { BattleCommand->object().active(true); }
    void ShowBattleCommand(Unit u) override { BattleCommand->Show(u); }
    // Tells whether the panel's object is active. It turns false both after a skill was chosen and
    // after the player went back, so read BattleCommandIsBack to tell the two apart.
    bool BattleCommandIsShow() override { return BattleCommand->IsShow(); }
    bool BattleCommandIsBack() override { return BattleCommand->isBack; }
    // Neither Show nor Close of the command panel resets this flag. Once a step back has been
    // handled, set it to false here, or the next command will look like a step back as well.
    void SetBattleCommandIsBack(bool value) override { BattleCommand->isBack = value; }
    void CloseBattleCommand() override { BattleCommand->Close(); }
    // Closing the panel only deactivates it, so this still returns the unit that was asked last,
    // until Show is called for another one.
    Unit GetBattleCommandCurrent() override { return BattleCommand->current; }
    // Writes straight into the unit data of the current command. ShowBattleCommand must have set a
    // unit before, because current is dereferenced without a check.
    void SetBattleCommandCurrentNextTarget(Unit unitData) override { BattleCommand->current->NextTarget = unitData; }
    // A unit's skill comes with its unit and isGuildSkill false. A guild skill belongs to no unit
    // and comes with a null u and isGuildSkill true. Both callers work out isToEnemy as target ==
    // 1 from the skill's data.
    void ShowTargetSelectPanel(bool isToEnemy, Unit u, int skillID, bool isGuildSkill) override {
        TargetSelectPanel->Show(isToEnemy, u, skillID, isGuildSkill);
    }
    bool TargetSelectPanelIsShow() override { return TargetSelectPanel->IsShow(); }
    bool TargetSelectPanelIsBack() override { return TargetSelectPanel->isBack; }
    // Like the flag of the command panel, this one can be set from outside, so the code that acts
    // on a step back can also clear it.
    void SetTargetSelectPanelIsBack(bool value) override { TargetSelectPanel->isBack = value; }
    void CloseTargetSelectPanel() override { TargetSelectPanel->Close(); }
    int GetTargetSelectPanelTeam() override { return TargetSelectPanel->Team; }
    bool GetTargetSelectPanelIsGuildSkill() override { return TargetSelectPanel->isGuildSkill; }

protected:
    void onCreated() override;
    void onFirstFrame() override;

private:
    bool canChangeSpeed() const;
    Routine darken(bool zooms, std::string whatComes);
    void moveStage(Vec3 way, float size, float dusk);
    Routine showPicture(Ref<UIBattleUnit> unit);
    DamageBoard& newBoard(Vec3 position, float scale, Vec3 offset, size_t letters, bool hasNote) const;

    Map<Text, Ref<Object>> uiList;  // pages by bundle and name
    Vec3 enemyGridOriginPos, BGOriginPos, stageOriginPos;
    bool isClose = false;  // the stage shows an attack
};
