#pragma once
#include "battle/battle_unit_data.h"
#include "engine/draw/color.h"
#include "masterdata/skill_data.h"

class TurnBaseBattleController;

// Kinds of entries of the battle log.
enum class BtLogType : int {
    turnStart = 0,
    pskill = 1,
    reverseAction = 2,
    mskill = 3,
    buff_recoverHP = 10,
    buff_recoverMP = 11,
    buff_loseHP = 12,
    buff_loseMP = 13,
    buff_cantMove = 14,
    buff_self = 15,
    buff_ridicule = 16,
    skill = 100,
    recoverHP = 101,
    damage = 102,
    addBuff = 103,
    reduceBuff = 104,
    kill = 105,
    recover = 106,
    miss = 107,
};

// Tells what happens in a battle: as an entry of the battle log, which shows whether a battle that is run again takes
// the same course, as a line for the player, and in arenas to the operator, who has a word for it.
class BattleEvents {
public:
    using Unit = const BattleUnitData&;
    using Skill = const SkillData::Information&;
    using Buff = const BuffData::Information&;

    explicit BattleEvents(TurnBaseBattleController& battle) : battle_(battle) {}

    void turnStarted(int turn);
    void passiveSkill(Unit unit, Skill skill);
    void guildSkill(Unit guildMaster, Skill skill);
    void orderReversed();
    void memorySkill(Unit unit, Skill skill);
    void buffChangesPoints(BtLogType type, Unit unit, Buff buff, int amount);
    void stopped(Unit unit, int buffID);

    void usesSkill(Unit unit, Skill skill);
    void givesItselfBuff(Unit unit, Buff buff);
    void taunts(Unit taunter, int buffID);
    void missed(Unit target);
    void healed(Unit target, int points);
    void damaged(Unit target, int damage);
    void locksHP(Unit target, Buff buff);
    void gotBuff(Unit target, Buff buff);
    void lostBuff(Unit target, Buff buff);
    void killed(Unit target);
    void revived(Unit target);

    static void sound(std::string_view name);
    static void talk(std::string_view situation);

    // One entry of the log; ids and the parameter are left out when they are 0.
    static void LogBattle(BtLogType type, bool needDamage, int damage, std::string_view card, int skill, int buff,
                          int param1);

private:
    static std::string nameOf(Unit unit);
    void print(const std::string& text, Color color);

    TurnBaseBattleController& battle_;
};
