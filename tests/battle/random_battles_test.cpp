/*
 * Fights sixty battles with made-up buffs, skills and units, then runs each stored battle again
 * and expects no difference. The seed that makes the data is also the fixture's seed, so a failing
 * case can be repeated by its number. Rows are built as JSON text and loaded before the map is
 * made.
 */
#include "engine/text/format.h"
#include "tests/support/small_battle.h"

// Nonsense of every kind, as long as it has a turn limit: each battle ends, and takes the same course again.

namespace {

struct RandomBattles : SmallBattle {
    // Both ends can come up: next() leaves out its upper bound, hence the + 1.
    int any(int from, int to) { return random->next(from, to + 1); }
    double share(int from, int to) { return any(from, to) / 10.0; }
    // Keeps the value in one case of four.
    int seldom(int value) { return any(0, 3) ? 0 : value; }
    int anyBuff() { return kBuffs[any(0, int(std::size(kBuffs)) - 1)]; }

    std::string buffRow(int id) {
        // 0 stands twice and so comes up in two of nine draws.
        constexpr int kConditions[] = {0, 0, -1, -2, -3, -4, -5, -6, -60};
        // Each format() counts its places from {0} again; the row's outer braces open in one piece
        // and close in the other.
        return format("{'id':{0},'rate':{1},'maxStack':{2},'turn':{3},'hp':{4},'mp':{5},'agi':{6},'condHP':0.5,", id,
                      share(0, 10), any(1, 4), any(0, 4), share(-3, 3), share(-2, 2), share(-5, 5)) +
               format("'departureCond':{0},'departureCounterSkill':{1},'departureBuff':[{2}],'resistBuf':[{3}]}",
                      kConditions[any(0, 8)], seldom(any(1, 9)), anyBuff(), anyBuff());
    }
    std::string skillRow(int id) {
        return format("{'id':{0},'powerAD':{1},'powerAP':{2},'target':{3},'num':{4},'combo':{5},'hitRate':{6},", id,
                      any(0, 3), any(-1, 1), any(-1, 1), any(0, 3), any(0, 2), share(-5, 2)) +
               format("'buf':[{0}],'bufSelf':[{1}],'bufSelfFirst':[{2}],'bufReduce':[{3}],'killSkillID':{4},",
                      anyBuff(), anyBuff(), anyBuff(), anyBuff(), seldom(any(1, 9))) +
               format("'passiveFlag':{0},'cd':{1},'drawHP':{2},'shieldTargetAD':{3},'actionSequence':{4}}", seldom(1),
                      any(0, 3), seldom(1), seldom(1), any(0, 3));
    }
    void makeMap() {
        // The same map serves all seeds, so its settings are made anew before units are added.
        map.pointObject = nullptr;
        map.maxTurn = any(1, 9);
        map.globalBuff = any(0, 3) ? List<int>() : List<int>{anyBuff()};
        const bool isSeries = any(0, 4) == 0;
        for (int i = any(2, 10); i > 0; i--) {
            // The side is drawn too, so one may stay empty. Skill 9 can be drawn although the test
            // makes no row for it.
            Point& point = unit(any(0, 1), any(1, 500), any(0, 40), any(1, 9));
            point.id = any(1, 3);
            point.mp = any(0, 100);
            point.host = any(0, 3);
            point.wave = seldom(any(-1, 3));
            if (isSeries) point.battle = any(-1, 3);
        }
    }

    static constexpr int kBuffs[] = {1,     2,     3,     88000, 88001, 88002, 88006, 88011,
                                     88014, 89901, 89902, 89904, 89956, 89966, 404};  // the last is unknown
    std::optional<SubtractiveRandom> random;
};

}  // namespace

TEST_F(RandomBattles, AllEndAndTakeTheSameCourseAgain) {
    for (seed = 0; seed < 60; seed++) {
        SCOPED_TRACE(seed);
        random.emplace(seed);
        std::string buffRows, skillRows;
        for (const int id : kBuffs)
            if (id != 404) buffRows += (buffRows.empty() ? "" : ",") + buffRow(id);
        for (int id = 2; id < 9; id++) skillRows += (skillRows.empty() ? "" : ",") + skillRow(id);
        buffs(buffRows);
        skills(skillRows);
        makeMap();
        const BattleRun run = fight();
        // ASSERT ends the test at the first bad seed, which the trace names.
        ASSERT_NE(run.result, BATTLE_RESULT::NONE);
        ASSERT_EQ(BattleRun::again(run.stored(), {.frameSeconds = 0.2}), "");
    }
}
