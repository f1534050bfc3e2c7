#pragma once
#include "battle/battle_unit_data.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_stack.h"

class ActionObject;
class Actor3D;
class BuffObject;
class Figure;
class MyUnitSprite;
class UIBattleShield;
class UIBattleStatus;

// The figure of a unit on the field, with the plate that shows its points. A unit without one does not take part yet,
// or any more; what happens to a unit's points happens through its figure. Battles without a screen have bare ones.
class UIBattleUnit : public Component {
    COMPONENT(UIBattleUnit, Component)

public:
    SLOT(MyUnitSprite, Sprite);
    SLOT(UISprite, Elemental);
    SLOT(UISprite, Border);
    SLOT(UILabel, NameLabel);
    SLOT(UILabel, TitleLabel);
    SLOT(UILabel, HP);
    SLOT(UILabel, Lv);
    SLOT(UIProgressBar, HPBar);
    SLOT(UIProgressBar, MPBar);
    SLOT(Object, MpFull);
    SLOT(Object, Buffs);  // where its buffs are shown
    SLOT(BuffObject, buffObj);
    SLOT(Object, TargetToken);
    SLOT(UIBattleShield, Shield);
    SLOT(UIBattleStatus, StatusPanel);
    SLOT(ActionObject, actionObject);  // marks whoever acts
    SLOT(Object, Actor3DRoot);
    SLOT(Object, plate);    // names and points; hidden where they would distract
    SLOT(UIStack, titles);  // name and level
    SLOT(Object, ring);     // under whom the player is asked for
    SLOT(Object, mark);     // over whom the player may choose as a target
    OPERATION(OnSelect)

    Ref<BattleUnitData> Data;
    Ref<Actor3D> model;  // in place of the figure
    bool canCastUltimateSkill = false;
    bool isDark = false;  // others are meant

    // A copy of the template, or a plain object without one. Also notes the unit's points for the report.
    static Ref<UIBattleUnit> AddUnit(Ref<Object> module, Ref<Object> position, Ref<BattleUnitData> btData);
    static Ref<UIBattleUnit> FindUnit(Ref<BattleUnitData> bu);
    static List<Ref<UIBattleUnit>> onField() { return all.copy(); }
    static void RemoveDeadUnit(int team);
    static void RemoveStageUnit();
    static void ResetList();  // destroys nothing

    // Below 0 heals. True: a buff brought the unit back from death.
    bool DoDamage(double dmg, bool isCriticalHit = false);
    void DoBuffDamage(double dmg);  // never kills
    void DoCharge(int mp);          // takes skill points; below 0 gives some
    void SetHP1() { Data->hp = 1; }

    // What it says; the general generator picks from several lines, never the battle's.
    void PlayCVAttack();
    void PlayCVSkill() { speak("voice-05"); }
    void PlayCVWound();
    void PlayCVDead() { speak("voice-06"); }

    // --- What is seen of it (ui_battle_unit_plate.cpp, ui_battle_unit_figure.cpp)
    void RefreshBuff();
    void OnSelect();           // a tap on it while a target is wanted
    void closeUp(float size);  // its plate, among many who are drawn so small
    void takeTurn();           // marked until it rests
    void act();                // one step forward, and the blow
    void jumpTo(const UIBattleUnit& target);
    void makeRoomAt(const UIBattleUnit& target);  // steps back from where it is fought
    void comeBack();                              // from there
    void rest();                                  // back where it stood
    bool isAway() const;
    Vec3 standsAt() const;  // in the world, or where it is about to arrive
    void flinch();
    void cheer();  // has won
    void shake(float seconds, float radius);
    void leave(float seconds);  // downwards, out of the picture

protected:
    void onFrame() override { refresh(); }
    void onDestroyed() override;

private:
    void fillPlate();
    void showFigure();
    void takeFigure();
    void refresh();
    void tint(Color color);
    Ref<Figure> figure() const;
    void play(std::string_view animation);
    void idle();  // or lying, when it has fallen
    double DoShield(double dmg);
    bool revive();
    void die();
    void speak(std::string_view line);
    static void remove(const std::function<bool(const UIBattleUnit&)>& test);
    static List<Ref<UIBattleUnit>> all;

    Color tint_;
    bool madeRoom_ = false;
};
