#pragma once
#include "masterdata/skill_data.h"

class BattleUnitData;

// A skill as one unit has it.
struct BattleSkillData {
    int ID = 0;
    int Enhance = 0;  // the level, counted from 0
    int CD = 0;       // turns until it can be used
    Shared<SkillData::Information> sdo;

    BattleSkillData() = default;
    BattleSkillData(int id, int _enhance);
    bool CanUse(const BattleUnitData& data) const;
    void Refresh() { CD = CD > 1 ? CD - 1 : 0; }
};
