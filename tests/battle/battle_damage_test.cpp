/*
 * Checks the numbers of BattleFormula for an attacker and a target whose power and defence are 100
 * each. The fixture sets up the two units and three buffs, and `blow` makes a skill from its
 * powerAD and powerAP. Within a test, buffs and changed values pile up, so the order of the
 * expectations matters.
 */
#include "battle/battle_formula.h"
#include "battle/buff_manager.h"
#include "tests/support/small_battle.h"

namespace {

struct BattleDamage : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        buffs("{'id':1,'damageADReduce':-0.5},{'id':2,'healReduce':0.5},{'id':3,'damageReduceRate':0.25}");
        unit(0, 100, 1, 1), unit(1, 100, 1, 1);
        stand();
        attacker = standing(0), target = standing(1);
    }
    int damage(const SkillData::Information& skill, double skillPowerRate = 0) {
        bool isMiss = false;
        return BattleFormula::Damage(*attacker, *target, skill, 0, skillPowerRate, isMiss);
    }
    void give(int buff, int stack = 1) {
        BuffManager::GetInstance()->AddBuff(target->key, buff, target->key, 9, 9, stack);
    }
    Ref<BattleUnitData> attacker, target;
};

SkillData::Information blow(double ad, double ap = 0) {
    SkillData::Information skill(2);
    skill.powerAD = ad;
    skill.powerAP = ap;
    return skill;
}

}  // namespace

// Power and defence of 100 each: 100 * 100 / 200.
TEST_F(BattleDamage, DefenceWeighsAgainstPower) {
    EXPECT_EQ(damage(blow(1)), 50);
    // 200 * 200 / 300 = 133.3, cut to 133. The two powers are weighed apart: 50 + 50 = 100 on the
    // next line.
    EXPECT_EQ(damage(blow(2)), 133);
    EXPECT_EQ(damage(blow(1, 1)), 100);
    EXPECT_EQ(damage(blow(1), 1), 133);
    target->status_all.skillPowerRateReduce = 1;
    EXPECT_EQ(damage(blow(1), 1), 50);
    target->def = 400;  // 100 * 100 / 500, and only a quarter of it comes through
    EXPECT_EQ(damage(blow(1)), 5);
}

TEST_F(BattleDamage, PenetrationLeavesALittleDefence) {
    auto skill = blow(1);
    skill.penetration = 0.5;
    // Half the defence is left: 100 * 100 / 150 = 66.7, cut to 66. A penetration of 7 gives 99,
    // not 100.
    EXPECT_EQ(damage(skill), 66);
    skill.penetration = 7;
    EXPECT_EQ(damage(skill), 99);
    target->status_all.penetrationReduce = 7;
    EXPECT_EQ(damage(skill), 50);
}

TEST_F(BattleDamage, BuffsAndArenasReduceIt) {
    give(1);
    EXPECT_EQ(damage(blow(1)), 25);
    give(3);
    // 25 * 0.75 = 18.75, cut to 18; the arena then leaves about a quarter.
    EXPECT_EQ(damage(blow(1)), 18);
    BattleDataCache::type(BATTLE_TYPE::PVP);
    EXPECT_EQ(damage(blow(1)), 4);
    give(1, 5);
    EXPECT_EQ(damage(blow(1)), 0);
}

TEST_F(BattleDamage, CriticalHitsAlwaysHelpALittle) {
    auto skill = blow(1);
    skill.criRate = 9;
    EXPECT_EQ(BattleFormula::GetCriticalRate(*attacker, *target, skill), 1.2f);
    target->status_all.criDamageRateReduce = 3;
    // The reduction of 3 is far more than the bonus, yet 0.01 of it remains; a blow without
    // criRate stays at exactly 1.
    EXPECT_EQ(BattleFormula::GetCriticalRate(*attacker, *target, skill), 1.01f);
    EXPECT_EQ(BattleFormula::GetCriticalRate(*attacker, *target, blow(1)), 1);
}

TEST_F(BattleDamage, HealsAreNegativeAndAtLeastOnePoint) {
    EXPECT_EQ(BattleFormula::Heal(*attacker, *target, blow(0, -0.5), 0, 0), -50);
    EXPECT_EQ(BattleFormula::Heal(*attacker, *target, blow(0, -0.5), 1, 0), -100);
    EXPECT_EQ(BattleFormula::Heal(*attacker, *target, blow(0, -0.5), 0, 50), -50 * (1 + 50 * double(0.02f)));
    give(2);
    EXPECT_EQ(BattleFormula::Heal(*attacker, *target, blow(0, -0.5), 0, 0), -75);
    BattleDataCache::type(BATTLE_TYPE::PVP_3v3);
    // A positive power would not heal, so the least heal of one point counts, and the arena leaves
    // a quarter of it.
    EXPECT_EQ(BattleFormula::Heal(*attacker, *target, blow(0, 1), 0, 0), -0.25);
}
