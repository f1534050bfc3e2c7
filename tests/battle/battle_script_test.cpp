/*
 * Checks what battle scripts can ask of a battle and change in it. The fixture stands a small
 * battle, opens the battle library in its own Lua state and keeps the module in the global m.
 * Tests then run Lua text, read numbers back through evaluate and prepare the units directly from
 * C++. Several calls leave their answer in globals such as unit, buffs or buff, so an expression
 * has to follow the call that fills them. The last test uses a LuaBattleController with its own
 * script instead.
 */
#include "battle/battle_utility.h"
#include "battle/buff_manager.h"
#include "battle/lua_battle_controller.h"
#include "tests/support/lua.h"
#include "tests/support/small_battle.h"

namespace {

// Scripts that look at three units of side 1, numbers 1 to 3, and one of side 0, number 4.
struct BattleScript : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        buffs("{'id':5,'maxStack':3,'turn':4},{'id':6,'maxStack':1,'turn':1}");
        for (const int hp : {30, 10, 10}) unit(1, hp, 0, 1).maxHp = 30;
        unit(0, 80, 0, 1);
        // Buff 6 lies on the units from the start, so it appears in the counts and lists below
        // beside what a test adds.
        map.globalBuff = {6};
        stand();
        // The units must stand before the scripts ask about them.
        BattleUtility::OpenLib(lua);
        lua.run("m = require 'csharpLib'");
    }
    int evaluate(const std::string& expression) { return ::evaluate(lua, expression); }
    LuaState lua;
};

}  // namespace

TEST_F(BattleScript, ChoosesUnits) {
    // Scripts count units from 1 and standing counts from 0, so this is number 3. Among equals the
    // first wins: units 2 and 3 both have 10 hp, and the answer is 2.
    standing(2)->mp = 7;
    EXPECT_EQ(evaluate("m.ChooseLestestHP(1)"), 2);
    EXPECT_EQ(evaluate("m.ChooseMostHP(1)"), 1);
    EXPECT_EQ(evaluate("m.ChooseMostHPRate(1)"), 1);
    EXPECT_EQ(evaluate("m.ChooseLestestSP(1)"), 1);
    EXPECT_EQ(evaluate("m.ChooseMostSP(1)"), 3);
    standing(0)->hp = 29;  // all are below their full points now: the first one counts
    EXPECT_EQ(evaluate("m.ChooseLestestHPRate(1)"), 1);
    standing(3)->hp = 0;
    EXPECT_EQ(evaluate("m.ChooseMostHP(0)"), -1);
    EXPECT_EQ(evaluate("m.GetTeamMemberCount(0)"), 0);
    EXPECT_EQ(evaluate("m.GetID(4)"), 1);  // fallen, but still there
    EXPECT_EQ(evaluate("m.GetID(9)"), -1);
    // The call answers with a boolean; "and 1" turns true into 1, while false arrives as 0.
    EXPECT_EQ(evaluate("m.GetUnitSurvive(1, -1) and 1"), 1);
    EXPECT_EQ(evaluate("m.GetUnitSurvive(1, 0) and 1"), 0);
}

TEST_F(BattleScript, ReadsUnitsAsTables) {
    standing(0)->status_all.criRate = 0.33333;
    lua.run("m.GetUnit(1) m.GetMember(1)");
    // Several fields are packed into one number: 30 * 100 + 30 = 3030.
    EXPECT_EQ(evaluate("unit.hp * 100 + unit.maxHp"), 3030);
    // Rates reach the scripts as percentages with two decimals: 0.33333 becomes 33.33.
    EXPECT_EQ(evaluate("unit.criRate == 33.33 and unit.hash"), 1);
    EXPECT_EQ(evaluate("unit.tag[1] + #unit.equipmentType"), 1);
    EXPECT_EQ(evaluate("#member"), 3);
    BattleUtility::GetAllMember(lua);
    EXPECT_EQ(evaluate("#members * 10 + members[4].team"), 40);
    // For an unknown number the global is replaced by an empty table. Had the unit from above
    // remained, the sum would be 10.
    EXPECT_EQ(evaluate("m.GetUnit(9) + (next(unit) and 1 or 0)"), 9);  // the argument comes back
}

TEST_F(BattleScript, ChangesBuffs) {
    // Nine stacks are cut to the maxStack of 3. An unknown caster 9 and an unknown buff 404 add
    // nothing.
    lua.run("m.AddBuff(1, 4, 5) m.AddBuffMultiStacks(1, 4, 5, 9) m.AddBuff(1, 9, 5) m.AddBuff(1, 4, 404)");
    EXPECT_EQ(evaluate("m.GetBuffCount(1, 5)"), 3);
    lua.run("m.GetBuff(1)");
    // Two buffs, three stacks and four turns give 200 + 30 + 4. The global buff comes second and
    // has 999 turns left, not the one turn of its record.
    EXPECT_EQ(evaluate("#buffs * 100 + buffs[1].stack * 10 + buffs[1].leftTurn"), 234);
    EXPECT_EQ(evaluate("buffs[2].buffID * 1000 + buffs[2].leftTurn"), 6999);
    lua.run("m.RemoveBuff(1, 5, 1) m.UpdateBuffTurn(1, 5, 2)");
    // One stack of three is gone and two turns are added to four, hence 2 and 6.
    EXPECT_EQ(evaluate("buff.stack * 10 + buff.leftTurn"), 26);
    lua.run("m.UpdateBuffTurn(1, 5, -10)");
    EXPECT_EQ(evaluate("next(buff) == nil and 1"), 1);
    // With -1 in place of a buff, buff 5 goes but the global buff 6 stays.
    lua.run("m.AddBuff(1, 4, 5) m.RemoveBuff(1, -1, 0)");
    EXPECT_EQ(evaluate("m.GetBuffCount(1, 5)"), 0);
    EXPECT_EQ(evaluate("m.GetBuffCount(1, 6)"), 1);
}

TEST_F(BattleScript, AnswersOrFailsWithoutHarm) {
    LuaBattleController scripts;
    // Setup puts the text into a function of its own and closes it. That is why an extra "end"
    // stands before Twice, and why Twice has none: the closing one is added for it.
    scripts.Setup(
        "if turn == 1 then return 7, current end if turn == 2 then error('no') end "
        "if turn == 3 then while true do end end if turn == 4 then return 'x', 1e99 end "
        "end function Twice(turn, caster, target, damage) return damage * 2");
    const auto ask = [&](int turn) {
        // Both start at 5, a value that no answer has, so each result shows that Call has written
        // it.
        int skill = 5, target = 5;
        scripts.Call(turn, 4, skill, target);
        return std::pair(skill, target);
    };
    EXPECT_EQ(ask(1), std::pair(7, 4));
    EXPECT_EQ(ask(2), std::pair(-1, -1));
    EXPECT_EQ(ask(3), std::pair(-1, -1));
    // Text that is no number becomes 0, and a number too large is held at the greatest int. A
    // script that returns nothing gives 0 for both.
    EXPECT_EQ(ask(4), std::pair(0, INT32_MAX));
    EXPECT_EQ(ask(5), std::pair(0, 0));
    int damage = 0;
    EXPECT_FALSE(scripts.CallSkillFunc("missing", 1, 1, 2, 50, damage));
    EXPECT_TRUE(scripts.CallSkillFunc("Twice", 1, 1, 2, 50, damage));
    EXPECT_EQ(damage, 100);
    // The first "end" closes the surrounding function and the second has nothing to close.
    EXPECT_THROW(scripts.Setup("end end"), LuaError);
}
