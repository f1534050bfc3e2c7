#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "ui/marks/ui_buff_info.h"

class UIBattleUnit;

// The stats of one unit as they are now: blue is more than usual, red is less.
class UIBattleStatus : public Component {
    COMPONENT(UIBattleStatus, Component)

public:
    SLOT(UILabel, atk);
    SLOT(UILabel, def);
    SLOT(UILabel, mag);
    SLOT(UILabel, mdef);
    SLOT(UILabel, agi);
    SLOT(UILabel, cri);
    SLOT(UILabel, criReduce);
    SLOT(UILabel, criDmg);
    SLOT(UILabel, criDmgReduce);
    SLOT(UILabel, skillPower);
    SLOT(UILabel, skillPowerReduce);
    SLOT(UILabel, damageReduceRate);
    SLOT(UILabel, damageReduceRateReduce);
    SLOT(UILabel, peneration);
    SLOT(UILabel, hitRate);
    SLOT(UILabel, fleeRate);
    // --- Of the large panel only
    SLOT(MyUnitSprite, cardFace);
    SLOT(UISprite, ground);
    SLOT(UISprite, borderIcon);
    SLOT(UILabel, unitName);
    SLOT(UILabel, unitLevel);
    SLOT(UILabel, health);
    SLOT(UIProgressBar, healthBar);
    SLOT(UILabel, points);
    SLOT(UIProgressBar, pointsBar);
    OPERATION(OnBuffListClick)

    Ref<UIBattleUnit> Unit;
    void OnBuffListClick();
    void ShowFace() const;

protected:
    void onEnabled() override { refresh(); }
    void onFrame() override { refresh(); }

private:
    void refresh();
};

// Shows or hides the stats of all units at once, and what lasts on one of them. It stands on the button that hides
// them.
class UIBattleStatusManager : public Component {
    COMPONENT(UIBattleStatusManager, Component)

public:
    static bool IsShow;  // also in the next battle
    static Ref<UIBattleStatusManager> GetInstance() { return ins; }

    SLOT(UIBuffInfo, BuffObject);
    SLOT(UIContainer, BuffGrid);
    SLOT(Object, BuffList);
    SLOT(Object, nothingLasts);  // stands where there would be buffs
    SLOT(Object, showBtn);       // stands in its place while nothing is shown
    SLOT(UIBattleStatus, details);
    OPERATION(Show)
    OPERATION(Close)
    OPERATION(CloseBuff)

    void Show() { show(true); }
    void Close() { show(false); }
    void ShowBuff(Ref<UIBattleUnit> unit);
    void CloseBuff() { BuffList->active(false); }

protected:
    void onCreated() override { ins = this; }
    void onFirstFrame() override;

private:
    void show(bool on);
    static Ref<UIBattleStatusManager> ins;
    List<Ref<UIBuffInfo>> listObjs;
};
