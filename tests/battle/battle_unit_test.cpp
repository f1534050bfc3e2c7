/*
 * Checks single units: where their values and skills come from, and how buffs alter them. Most
 * tests build a unit from a point, without a controller and optionally with a card, and read its
 * results directly. Buffs do not lie in the unit but in the BuffManager, which give reaches with
 * the unit's key. Records of cards, skills and buffs have to be set before a unit is built or
 * asked.
 */
#include "battle/battle_unit_data.h"
#include "battle/buff_manager.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/player_data.h"
#include "tests/support/small_battle.h"

namespace {

struct BattleUnitTest : SmallBattle {
    static std::unique_ptr<BattleUnitData> build(const Point& point, const Shared<Card>& card = nullptr) {
        // The unit gets its own copy of the point, so a test may change the point and build again
        // without touching earlier units.
        return std::make_unique<BattleUnitData>(nullptr, New<Point>(point), nullptr, New<PlayerData>(), card, 3);
    }
    static void give(const BattleUnitData& unit, int buff, int stack) {
        BuffManager::GetInstance()->AddBuff(unit.key, buff, unit.key, 99, 9, stack);
    }
};

std::string skillsOf(const List<Shared<BattleSkillData>>& skills) {
    std::string text;
    for (const auto& skill : skills) text += std::to_string(skill->ID) + "+" + std::to_string(skill->Enhance) + " ";
    return text;
}

}  // namespace

TEST_F(BattleUnitTest, ThePointOfTheMapComesBeforeTheCard) {
    Point point = unit(1, 500, 7, 1);
    point.hpMultiple = 1.5;
    point.criRate = 0.25;
    // 500 * 1.5 = 750. The point names no maxHp, so the maximum follows the hp.
    EXPECT_EQ(build(point)->hp, 750);
    EXPECT_EQ(build(point)->maxHp, 750);
    EXPECT_EQ(build(point)->status_all.criRate, 0.25);
    point.hp = 3, point.hpMultiple = 2.5, point.maxHp = 100;
    // 3 * 2.5 = 7.5 is rounded to 8, while the maxHp given by the point is taken as it is.
    EXPECT_EQ(build(point)->hp, 8);
    EXPECT_EQ(build(point)->maxHp, 100);
    point.id = 999;
    // A card id without a record still makes a unit, so whoever uses infoRef must expect null.
    EXPECT_EQ(build(point)->infoRef, nullptr);
}

TEST_F(BattleUnitTest, PlacesNameUnitsWithoutACard) {
    // The comma keeps the order: the second point has to exist before its y is set. It lies at 0,
    // 0 and gets the digits 0000 although it is second; only the side tells it from the first. The
    // last has a negative x and gets its index, 3.
    unit(0, 1, 1, 1), unit(1, 1, 1, 1).x = 0, map.pointObject[1]->y = 0, unit(1, 1, 1, 1), unit(1, 1, 1, 1).x = -1;
    stand();
    EXPECT_EQ(standing(0)->assetID, "NPC_0_0000");
    EXPECT_EQ(standing(1)->assetID, "NPC_1_0000");
    EXPECT_EQ(standing(2)->assetID, "NPC_1_0002");
    EXPECT_EQ(standing(3)->assetID, "NPC_1_0003");
}

TEST_F(BattleUnitTest, CardsBringTheirSkills) {
    CardData::GetInstance()->SetDataInfo("[{'id':5,'skill1':2,'ultimate':3,'pskill':4}]");
    skills("{'id':2,'bonusSkillID':3},{'id':3},{'id':4,'passiveFlag':1}");
    const auto card = New<Card>("A1", 5, 1, 0, 0, 0);
    // The card has its own level 1 for skill 3, which is both the ultimate and the bonus of skill
    // 2. It is listed once, with the level 6 of skill 2.
    card->attribute = {{"skill@2", 6}, {"skill@3", 1}, {"skill@4", 2}};
    const auto unit = build({1, 1, 5, 0, nullptr}, card);
    EXPECT_EQ(skillsOf(unit->SkillList), "2+6 3+6 ");  // a bonus skill has the level of the one before it
    EXPECT_EQ(skillsOf(unit->passiveSkillList), "4+2 ");
    EXPECT_EQ(unit->assetID, "A1");
}

TEST_F(BattleUnitTest, BuffsChangeStats) {
    buffs(
        "{'id':1,'atk':0.1,'cri':0.5,'criDamageRate':0.5,'damageBoost':0.5,'rateElem0':1,'damageReduce':0.5},"
        "{'id':2,'atk':-2,'criDamageRate':-9,'damageBoost':-3}");
    // this-> is needed, because the new variable already hides the method of the same name.
    const auto unit = build(this->unit(0, 10, 1, 1));
    give(*unit, 1, 2);
    // Stacks add up before they are applied: 100 * (1 + 2 * 0.1) = 120. In the same way the boost
    // is 1 + 2 * 0.5 = 2, and 1 + 2 * 1 = 3 for the element.
    EXPECT_DOUBLE_EQ(unit->final_atk(), 120);
    EXPECT_EQ(unit->final_cri_rate(), 1);
    EXPECT_EQ(unit->final_cri_dmg_rate(), 1);
    EXPECT_EQ(unit->damage_boost(), 2);
    EXPECT_EQ(unit->damage_boost_element(), 3);
    EXPECT_EQ(unit->reduce_damage(0), 0.5);
    give(*unit, 2, 1);
    // The sums now fall below zero, 1 + 0.2 - 2 = -0.8 for the attack and 2 - 3 = -1 for the
    // boost. Attack stops at 1, the other two at 0.
    EXPECT_EQ(unit->final_atk(), 1);
    EXPECT_EQ(unit->final_cri_dmg_rate(), 0);
    EXPECT_EQ(unit->damage_boost(), 0);
    give(*unit, 404, 1);  // without a record
    EXPECT_EQ(unit->final_atk(), 100);
    EXPECT_EQ(unit->final_cri_rate(), 1);
    EXPECT_EQ(unit->final_cri_dmg_rate(), 0);
}

TEST_F(BattleUnitTest, SkillsAskForPointsTimeAndBuffs) {
    skills("{'id':2,'mpCost':10,'preCD':1,'costBuff':7}");
    buffs("{'id':7}");
    const auto unit = build(this->unit(0, 10, 1, 2));
    BattleSkillData& skill = *unit->SkillList[0];
    unit->mp = 10;
    EXPECT_FALSE(skill.CanUse(*unit));
    // The waiting time is over after this, and the points suffice, so only the missing buff still
    // forbids the skill. Each condition is then met or broken alone.
    skill.Refresh(), skill.Refresh();
    EXPECT_FALSE(skill.CanUse(*unit));
    give(*unit, 7, 1);
    EXPECT_TRUE(skill.CanUse(*unit));
    unit->mp = 9;
    EXPECT_FALSE(skill.CanUse(*unit));
}
