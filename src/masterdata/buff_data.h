/*
 * Holds the table of buffs and the record that describes one buff. SetDataInfo fills the rows, and
 * the lookups hand out shared records from them, by id through an index or by a condition. The
 * record is mostly plain numbers for battle code to read; its few methods decode the bits of cond,
 * roll the chance and pick the boost for an element. The table has to be loaded before a lookup
 * can find anything.
 */
#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

// What battles put on units. Numbers count for each stack.
class BuffData {
public:
    // A record left at its defaults is given without a draw, is not ended by a move or an action,
    // and is no knight skill.
    struct Information : SerialDataInfo {
        RECORD(Information, SerialDataInfo)
        FIELD(int, cond) = 0;  // bits: 4 ends it after a move, 8 after an action
        FIELD(double, condHP) = 0;
        FIELD(List<int>, condSkillTag);
        FIELD(int, turn) = 0;
        FIELD(double, damageADReduce) = 0;
        FIELD(double, damageAPReduce) = 0;
        FIELD(double, damageReduce) = 0;
        FIELD(double, healReduce) = 0;
        FIELD(double, criRateReduce) = 0;
        FIELD(double, criDamageRate) = 0;
        FIELD(double, criDamageRateReduce) = 0;
        FIELD(double, skillPowerRate) = 0;
        FIELD(double, skillPowerRateReduce) = 0;
        FIELD(double, damageReduceRate) = 0;
        FIELD(double, damageReduceRateReduce) = 0;
        FIELD(double, penetrationReduce) = 0;
        FIELD(double, damageBoost) = 0;
        FIELD(int, departureCond) = 0;
        FIELD(List<int>, departureBuff);
        FIELD(List<int>, departureCondSkills);
        FIELD(int, departureCounterSkill) = 0;
        FIELD(bool, invisible) = false;
        FIELD(double, rate) = 0;  // the chance that it is given; 0 or less: always
        FIELD(int, numType) = 0;
        FIELD(int, triggerType) = 0;
        FIELD(List<int>, groupTag);
        FIELD(List<int>, giveTag);
        FIELD(int, triggerAction) = 0;
        FIELD(double, hp) = 0;
        FIELD(double, mp) = 0;
        FIELD(double, maxHp) = 0;
        FIELD(double, atk) = 0;
        FIELD(double, def) = 0;
        FIELD(double, agi) = 0;
        FIELD(double, mag) = 0;
        FIELD(double, mdef) = 0;
        FIELD(double, cri) = 0;
        FIELD(int, mov) = 0;
        FIELD(double, hitRate) = 0;
        FIELD(double, fleeRate) = 0;
        FIELD(double, criRate) = 0;
        FIELD(double, criDamage) = 0;
        FIELD(double, counterRate) = 0;
        FIELD(double, drawHP) = 0;
        FIELD(double, drawMP) = 0;
        FIELD(int, counterRange) = 0;
        FIELD(int, guardNum) = 0;
        FIELD(int, comboRange) = 0;
        FIELD(int, range) = 0;
        FIELD(int, maxStack) = 0;
        FIELD(int, addWeight) = 0;
        FIELD(List<int>, resistDamage);
        FIELD(List<int>, resistBuf);
        FIELD(List<int>, resistTag);
        FIELD(List<int>, triggerBuff);
        // GetBuffDamageBoostByElement picks one of these three by element number 0, 1 or 2; other
        // elements get 0.
        FIELD(double, rateElem0) = 0;
        FIELD(double, rateElem1) = 0;
        FIELD(double, rateElem2) = 0;
        FIELD(int, learnPoint) = 0;  // above 0: a knight skill
        FIELD(int, learnRefineType) = 0;
        FIELD(int, levelMax) = 0;

        // Draws from the battle's generator unless the buff is always given.
        bool TriggerBuff_random() const;
        bool IsCleanAfterMove() const { return GetBit(cond, 2); }
        bool IsCleanAfterAction() const { return GetBit(cond, 3); }
        // The mask keeps the shift within 0 to 31. With cond 12, 12 >> 2 is 3 and 12 >> 3 is 1,
        // both odd, so both bits are set; with cond 8, 8 >> 2 is 2, so only the second is.
        static bool GetBit(int value, int shift) { return (value >> (shift & 31)) % 2 == 1; }
        int GetAddWeight() const { return addWeight; }
        double GetBuffDamageBoostByElement(int element) const;
    };

    static BuffData* GetInstance();
    void SetDataInfo(const std::string& json);
    // The caller gets a list of its own to sort or cut, but the records in it are shared with the
    // table.
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetDataInfos(const List<int>& ids) const;
    List<Shared<Information>> GetKnightSkills() const;

private:
    // Must stay declared before byId, which is built from it: members are initialised in the order
    // of declaration.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
