#pragma once
#include "battle/ui_battle_unit.h"
#include "engine/draw/color.h"

class DamageBoard;
class TurnBaseBattleController;

// What the battle asks of its screen: to show something, to wait while it shows it, and which command the player gave.
// By itself it shows nothing and no wait is longer than a frame; but new waves take the field on every screen.
class TurnBaseBattleUIBase : public Component {
    COMPONENT(TurnBaseBattleUIBase, Component)

public:
    using Unit = Ref<BattleUnitData>;
    // Of the numbers over the units; lost health is white.
    static constexpr Color kHealthColor{0.45f, 1, 0.4f, 1}, kSkillPointColor{0.5f, 0.5f, 1, 1};

    Ref<TurnBaseBattleController> turnBaseBattleController;
    virtual void Initialize(Ref<TurnBaseBattleController> controller) { turnBaseBattleController = controller; }

    // --- The frame of the screen
    virtual void SetActiveFadeOut(bool active) {}
    virtual void SetEnableFadeOut(bool enable) {}
    virtual void SetActiveSystemButton(bool active) {}
    virtual void SetActiveLogs(bool active) {}
    virtual void SetActiveBlacker(bool active) {}
    virtual void SetActiveUIPanel(bool active) {}
    virtual void ClosePages() {}  // those that the player opens over the field
    virtual void SetAutoLabel(const std::string& text) {}
    virtual void SetStageLabel(const std::string& text) {}
    virtual void SetTurnPanelLabel(const std::string& text) {}
    virtual void SetWaveLabel(const std::string& text) {}
    virtual void SetBGTexture(const Text& mapBG) {}
    virtual void AdjustSpeed(float PlaySpeed) {}
    virtual void PrintLog(const std::string& msg, Color color) {}
    virtual void PopUpNoReplyQuickMsg(const std::string& msg) {}
    virtual Routine QuickMsg() { return oneFrame(); }
    virtual Routine ShowHintObject(std::string text, float time) { return oneFrame(); }
    // The same page each time; none when it cannot be opened.
    virtual Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active) { return nullptr; }
    virtual Ref<Object> GetTurnPanelParent() { return nullptr; }
    virtual Ref<Object> GetWinPanelObject() { return nullptr; }
    virtual Ref<Object> GetLosePanelObject() { return nullptr; }

    // --- The course of the battle
    virtual void StartTurn(int turnCount) {}
    virtual Routine TurnBegin() { return oneFrame(); }
    virtual void EnemyFocus(Ref<UIBattleUnit> focused) {}  // none: back to all
    virtual void EnemyWaveRefresh();
    virtual void AllyWaveRefresh();
    virtual void RefreshGVGBattle();
    virtual Routine EnemyNextWaveTransition() { return oneFrame(); }
    virtual Routine AllyNextWaveTransition() { return oneFrame(); }
    virtual Routine GVGNextBattleTransition() { return oneFrame(); }

    // --- Actions
    // For each target of a skill; no attacker: the player's guild master acts.
    virtual void AttackBegins(Ref<UIBattleUnit> attacker, Ref<UIBattleUnit> target) {}
    virtual void ActionEnds() {}  // also when the battle ends in the middle of one
    virtual void ShowSkillNameLabel(const std::string& text) {}
    virtual void CloseSkillNameLabel() {}
    // overrideUnitID: a card to show in place of the unit's; -1 for none.
    virtual Routine CustomCameraCutInFX(Text fxFileName, Ref<UIBattleUnit> unit, int overrideUnitID) {
        return oneFrame();
    }
    virtual Ref<Object> CreateFX(std::string_view fxFileName, Vec3 localPosition, Vec3 localScale) { return nullptr; }
    virtual void DeleteFX(std::string_view fxName) {}
    virtual Routine ShowDamageObject(int v, Color damageColor, std::string elementalText, Vec3 position,
                                     float localScaleFactor, Vec3 localPositionOffset, bool isCritical,
                                     float waitTime) {
        return oneFrame();
    }
    virtual Ref<DamageBoard> ShowDamageObject(int v, Color damageColor, std::string elementalText, Color elementalColor,
                                              Vec3 position, float localScaleFactor, Vec3 localPositionOffset,
                                              bool isCritical) {
        return nullptr;
    }
    virtual Routine ShowDamageObjectMiss(Vec3 position, Vec3 localScale, Vec3 localPostionOffset, float waitTime) {
        return oneFrame();
    }

    // --- The player's commands. A chosen skill stands in the unit's NextSkillID, a target in its NextTarget.
    virtual void ShowCommand() {}
    virtual void ShowBattleCommand(Unit u) {}
    virtual bool BattleCommandIsShow() { return false; }
    virtual bool BattleCommandIsBack() { return false; }
    virtual void SetBattleCommandIsBack(bool value) {}
    virtual void CloseBattleCommand() {}
    virtual Unit GetBattleCommandCurrent() { return nullptr; }
    virtual void SetBattleCommandCurrentNextTarget(Unit unitData) {}
    virtual void ShowTargetSelectPanel(bool isToEnemy, Unit u, int skillID, bool isGuildSkill) {}
    virtual bool TargetSelectPanelIsShow() { return false; }
    virtual bool TargetSelectPanelIsBack() { return false; }
    virtual void SetTargetSelectPanelIsBack(bool value) {}
    virtual void CloseTargetSelectPanel() {}
    virtual int GetTargetSelectPanelTeam() { return 0; }
    virtual bool GetTargetSelectPanelIsGuildSkill() { return false; }
    virtual void UIBattleActionOnAciton() {}

protected:
    static Routine oneFrame();
};
