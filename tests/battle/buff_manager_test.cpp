/*
 * Adds buffs to a single unit, "u", and compares what it holds with a short text, so a wrong
 * order, stack or turn count shows at once. The JSON records say which buff resists which; the cap
 * for an addition comes with the call.
 */
#include "battle/buff_manager.h"

#include "engine/text/format.h"
#include "tests/support/small_battle.h"

namespace {

struct BuffManagerTest : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        // Buff 2 resists 7, and 3 resists itself.
        buffs("{'id':1,'maxStack':3},{'id':2,'maxStack':9,'resistBuf':[7]},{'id':3,'maxStack':50,'resistBuf':[3]}");
    }
    static void add(int id, int maxStack, int turn, int stack) {
        BuffManager::GetInstance()->AddBuff("u", id, "g", maxStack, turn, stack);
    }
    // "id*stack/turns" for each buff of the unit.
    static std::string held() {
        std::string text;
        for (const auto& buff : BuffManager::GetInstance()->GetBuff("u"))
            text += format("{0}*{1}/{2} ", buff->BuffID, buff->Stack, buff->LeftTurn);
        return text;
    }
    static BuffManager& manager() { return *BuffManager::GetInstance(); }
};

}  // namespace

TEST_F(BuffManagerTest, StacksAndMovesToTheEnd) {
    add(1, 3, 2, 5);  // a first addition is not capped
    add(2, 9, 2, 1);
    EXPECT_EQ(held(), "1*5/2 2*1/2 ");
    // 5 + 1 is cut to the cap of 3, the turns become 4, and the buff moves behind 2.
    add(1, 3, 4, 1);
    EXPECT_EQ(held(), "2*1/2 1*3/4 ");
    add(7, 9, 2, 1);  // kept off by 2
    add(1, 3, 4, 0);
    add(3, 50, 2, 1);
    add(3, 50, 9, 1);  // keeps itself off
    add(99, 5, 2, 1);  // without a record
    EXPECT_EQ(held(), "2*1/2 1*3/4 3*1/2 99*1/2 ");
}

TEST_F(BuffManagerTest, CountsTurnsDown) {
    add(1, 3, 2, 1);
    add(2, 9, BuffManager::FOREVER, 1);
    manager().UpdateTurn();
    EXPECT_EQ(held(), "1*1/1 2*1/2147483646 ");
    // 2147483646 - 5 - 1 gives the 2147483640 below; buff 1 reaches 0 and is dropped.
    manager().UpdateTurn("u", 2, -5);
    manager().UpdateTurn("u");
    EXPECT_EQ(held(), "2*1/2147483640 ");
    // 2147483640 + 8 passes the largest int and turns negative, which counts as run out.
    manager().UpdateTurn("u", 2, 8);  // wraps, like every count here
    EXPECT_EQ(held(), "");
}

TEST_F(BuffManagerTest, TakesStacksAway) {
    add(3, 200, 9, 100);
    // 100 - 30 would leave 70, but the record's maxStack cuts it to 50.
    EXPECT_TRUE(manager().RemoveBuffStack("u", 3, 30));
    EXPECT_EQ(held(), "3*50/9 ");  // no more than its record allows
    EXPECT_TRUE(manager().RemoveBuffStack("u", 3, 50));
    EXPECT_FALSE(manager().RemoveBuffStack("u", 3, 1));
    EXPECT_EQ(held(), "");
}

TEST_F(BuffManagerTest, GlobalBuffsCountOnceOnEverybody) {
    List<int> ids = {2, 1};
    manager().SetGlobalBuff(ids);
    // The manager must not depend on the caller's list.
    ids.clear();
    add(7, 1, 1, 1);
    EXPECT_EQ(held(), "2*1/999 1*1/999 ");
    // Even a changed Stack leaves the count at 1.
    manager().GetBuff("u")[0]->Stack = 5;
    EXPECT_EQ(manager().GetBuffCount("u", 2), 1);
    EXPECT_FALSE(manager().RemoveBuff("u", 2));
    manager().Reset();
    EXPECT_EQ(manager().GetGlobalBuff().count(), 2);
    manager().SetGlobalBuff(nullptr);
    EXPECT_EQ(held(), "");
}
