#pragma once
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "ui/marks/battle_buff.h"

class BattleUnitData;

// A unit's stats and what lasts on it, as a page of its own.
class InfoPanel : public Component {
    COMPONENT(InfoPanel, Component)

public:
    SLOT(UILabel, Lv);
    SLOT(UILabel, Name);
    SLOT(UILabel, HP);
    SLOT(UILabel, MP);
    SLOT(UILabel, ATK);
    SLOT(UILabel, DEF);
    SLOT(UILabel, MAG);
    SLOT(UILabel, MDEF);
    SLOT(UILabel, AGI);
    SLOT(UILabel, DEX);
    SLOT(UIContainer, grid);
    SLOT(BattleBuff, rowTemplate);

    void Open(Ref<BattleUnitData> unit);
    void Close() { object().active(false); }

private:
    List<Ref<BattleBuff>> Buffs;
};
