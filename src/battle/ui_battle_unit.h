#pragma once
#include "battle/battle_unit_data.h"
#include "engine/scene/slot.h"

// The figure of a unit on the field. A unit without one does not take part yet, or any more; what happens to a unit's
// points happens through its figure.
class UIBattleUnit : public Component {
    COMPONENT(UIBattleUnit, Component)

public:
    SLOT(Object, Buffs);  // where its buffs are shown
    Ref<BattleUnitData> Data;
    bool canCastUltimateSkill = false;

    // A copy of the template, or a plain object without one. Also notes the unit's points for the report.
    static Ref<UIBattleUnit> AddUnit(Ref<Object> module, Ref<Object> position, Ref<BattleUnitData> btData);
    static Ref<UIBattleUnit> FindUnit(Ref<BattleUnitData> bu);
    static void RemoveDeadUnit(int team);
    static void RemoveStageUnit();
    static void ResetList();  // destroys nothing

    // Below 0 heals. True: a buff brought the unit back from death.
    bool DoDamage(double dmg, bool isCriticalHit = false);
    void DoBuffDamage(double dmg);  // never kills
    void DoCharge(int mp);          // takes skill points; below 0 gives some

    void RefreshBuff() {}  // a bare figure has no icons

    // What it says; the general generator picks from several lines, never the battle's.
    void PlayCVAttack();
    void PlayCVSkill() { speak("voice-05"); }
    void PlayCVWound();
    void PlayCVDead() { speak("voice-06"); }

protected:
    void onDestroyed() override;

private:
    double DoShield(double dmg);
    bool revive();
    void die();
    void speak(std::string_view line);
    static void remove(const std::function<bool(const UIBattleUnit&)>& test);
    static List<Ref<UIBattleUnit>> all;
};
