/*
 * Fights tiny battles with fixed numbers and compares log, random draws and result. In the logs
 * t0p1 opens turn 1, t100 names a unit and its skill, t102 a hit with its damage, t105 a fall. A
 * plain blow with skill 1 deals 50 and takes two draws, from which many of the counts can be added
 * up. Map, seed and draws belong to the fixture: a test sets the first two before fight() and
 * reads the last after it.
 */
#include "engine/text/text_tools.h"
#include "tests/support/small_battle.h"

// Battles worked out by hand: what happens in which order, and how many random numbers that draws. Stored battles
// depend on both.

namespace {

// A is the player's unit, E and F are enemies, in the order of the map.
std::string named(const std::string& log) {
    return replaceAll(replaceAll(replaceAll(log, "<A>", "c1#NPC_0_0000"), "<E>", "c1#NPC_1_0001"), "<F>",
                      "c1#NPC_1_0002");
}

// The macro uses run twice: with fight() as the argument, log and draws belong to a first battle
// and the result to a second.
#define EXPECT_FIGHT(run, expectedLog, expectedDraws, expectedResult) \
    EXPECT_EQ((run).log, named(expectedLog));                         \
    EXPECT_EQ(draws, expectedDraws);                                  \
    EXPECT_EQ((run).result, BATTLE_RESULT::expectedResult)

int pointsLeft(size_t unit) { return BattleDataCache::restPoint[unit]->hp; }

}  // namespace

// Three blows at two draws each make 6: E goes 100, 50, 0, while A keeps 50.
TEST_F(SmallBattle, BlowsGoBackAndForthUntilOneSideFalls) {
    unit(0, 100, 20, 1);
    unit(1, 100, 10, 1);
    const BattleRun run = fight();
    EXPECT_FIGHT(run, "t0p1;t100<A>s1;t102<E>d50;t100<E>s1;t102<A>d50;t0p2;t100<A>s1;t102<E>d50;t105<E>;", 6, WIN);
    EXPECT_EQ(pointsLeft(0), 50);
    EXPECT_EQ(pointsLeft(1), 0);
}

TEST_F(SmallBattle, TheFasterSideWins) {
    unit(0, 50, 10, 1);
    unit(1, 50, 20, 1);
    EXPECT_FIGHT(fight(), "t0p1;t100<E>s1;t102<A>d50;t105<A>;", 2, LOSE);
}

TEST_F(SmallBattle, AMissDrawsOnceAndTheTurnsRunOut) {
    // With a hit rate of -1 both blows miss, and no entry for buff 5 follows.
    skills("{'id':2,'powerAD':1,'hitRate':-1,'target':1,'num':1,'buf':[5]}");
    unit(0, 100, 20, 2);
    unit(1, 100, 10, 2);
    map.maxTurn = 1;
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s2;t107<E>d0;t100<E>s2;t107<A>d0;", 2, LOSE);
}

TEST_F(SmallBattle, CriticalHitsAndElementsMultiply) {
    skills("{'id':2,'powerAD':1,'criRate':5,'target':1,'num':1}");
    unit(0, 100, 20, 2);
    // The enemy has id 2, so its name is written out below. Both factors together raise 50 to 75,
    // exactly its points.
    unit(1, 75, 10, 1).id = 2;
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s2;t102c2#NPC_1_0001d75;t105c2#NPC_1_0001;", 2, WIN);
}

TEST_F(SmallBattle, AShieldTakesItsShare) {
    skills("{'id':2,'target':0,'num':0,'shieldTargetAD':0.3}");
    buffs("{'id':89904,'maxStack':2147483647}");
    unit(0, 100, 20, 2);
    unit(1, 100, 10, 1);
    map.maxTurn = 1;
    // The log still tells 50, but 30 of it are absorbed: 100 - 20 leaves 80.
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s2;t100<E>s1;t102<A>d50;", 3, LOSE);
    EXPECT_EQ(pointsLeft(0), 80);
}

TEST_F(SmallBattle, ABuffStrikesBackOnce) {
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'bufSelf':[7]}");
    buffs("{'id':7,'rate':1,'maxStack':1,'turn':9,'departureCond':-5,'departureCounterSkill':1}");
    unit(0, 200, 10, 1);
    unit(1, 200, 20, 2);
    map.maxTurn = 1;
    // Three blows draw six times, the buff's rate once.
    EXPECT_FIGHT(fight(),
                 "t0p1;t100<E>s2;t102<A>d50;t15<E>b7;"
                 "t100<A>s1;t102<E>d50;t104<E>b7;t100<E>s1;t102<A>d50;",
                 7, LOSE);
}

TEST_F(SmallBattle, CountersAnswerCountersUntilSomebodyFalls) {
    buffs("{'id':7,'maxStack':1,'turn':9,'departureCond':-5,'departureCounterSkill':1}");
    map.globalBuff = {7};
    unit(0, 100, 20, 1);
    unit(1, 100, 10, 1);
    // A global buff is not used up, so no t104 appears: blow, answer and answer to the answer
    // bring E from 100 to 0 in one turn.
    EXPECT_FIGHT(fight(),
                 "t0p1;t100<A>s1;t102<E>d50;t100<E>s1;t102<A>d50;"
                 "t100<A>s1;t102<E>d50;t105<E>;",
                 6, WIN);
}

// E has two answers ready, but falls during the first.
TEST_F(SmallBattle, TheFallenFinishTheirAnswers) {
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'bufSelfFirst':[7,8]}");
    buffs(
        "{'id':7,'rate':1,'maxStack':1,'turn':9,'departureCond':-5,'departureCounterSkill':1},"
        "{'id':8,'rate':1,'maxStack':1,'turn':9,'departureCond':-5,'departureCounterSkill':1}");
    unit(0, 200, 10, 2);
    unit(1, 100, 20, 2);
    unit(1, 100, 5, 1);
    map.maxTurn = 1;
    // With this seed both of A's blows go to E, though F is there as well.
    seed = 2;
    EXPECT_FIGHT(
        fight(),
        "t0p1;t100<E>s2;t15<E>b7;t15<E>b8;t102<A>d50;t100<A>s2;t15<A>b7;t15<A>b8;t102<E>d50;t104<E>b7;t104<E>b8;"
        "t100<E>s1;t102<A>d50;t104<A>b7;t104<A>b8;t100<A>s1;t102<E>d50;t105<E>;"
        "t100<E>s1;t100<F>s1;t102<A>d50;",
        16, LOSE);
}

TEST_F(SmallBattle, AKillEarnsAnotherSkillAtOnce) {
    // One draw for the order of the targets and two for each blow make 5; the second blow has only
    // E left.
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'killSkillID':1}");
    unit(0, 100, 30, 2);
    unit(1, 50, 20, 1);
    unit(1, 50, 10, 1);
    // The first draw swaps the two targets.
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s2;t102<F>d50;t105<F>;t100<A>s1;t102<E>d50;t105<E>;", 5, WIN);
}

TEST_F(SmallBattle, ABuffBringsAUnitBack) {
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'bufSelfFirst':[89966]}");
    buffs("{'id':89966,'rate':1,'maxStack':1,'turn':9,'hp':0.3}");
    unit(0, 100, 10, 1);
    unit(1, 50, 20, 2);
    map.maxTurn = 1;
    // The fatal blow logs t106 in place of t105, and E returns with 0.3 * 50 = 15 points.
    EXPECT_FIGHT(fight(), "t0p1;t100<E>s2;t15<E>b89966;t102<A>d50;t100<A>s1;t102<E>d50;t106<E>;", 5, LOSE);
    EXPECT_EQ(pointsLeft(1), 15);
}

TEST_F(SmallBattle, StunnedUnitsLoseTheirAction) {
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'buf':[88001]}");
    buffs("{'id':88001,'maxStack':1,'turn':2}");
    unit(0, 100, 20, 2);
    unit(1, 100, 10, 1);
    map.maxTurn = 1;
    // Only the blow draws, as the buff's record has no rate. The t14 stands where E's action would
    // be.
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s2;t102<E>d50;t103<E>b88001;t14<E>b88001;", 2, LOSE);
}

TEST_F(SmallBattle, ATauntDrawsTheAttack) {
    skills("{'id':2,'target':-1,'num':1,'bufSelf':[89901]},{'id':3,'target':-1,'num':1}");
    buffs("{'id':89901,'rate':1,'maxStack':1,'turn':2}");
    unit(0, 100, 10, 1);
    unit(1, 100, 30, 2);
    unit(1, 100, 20, 3);
    map.maxTurn = 1;
    // The shuffle put F first, but the attack goes to E.
    EXPECT_FIGHT(fight(), "t0p1;t100<E>s2;t15<E>b89901;t100<F>s3;t100<A>s1;t16<E>b89901;t102<E>d50;", 6, LOSE);
}

TEST_F(SmallBattle, ConfusedUnitsStrikeTheirOwnSide) {
    skills("{'id':2,'powerAD':1,'target':1,'num':1,'buf':[88002]}");
    buffs("{'id':88002,'maxStack':1,'turn':2}");
    unit(0, 100, 10, 1);
    unit(1, 100, 20, 2);
    // A is alone on its side and so hits itself: 100, 50, 0.
    EXPECT_FIGHT(fight(), "t0p1;t100<E>s2;t102<A>d50;t103<A>b88002;t100<A>s1;t102<A>d50;t105<A>;", 5, LOSE);
}

TEST_F(SmallBattle, TheNextWaveBeginsANewTurn) {
    unit(0, 100, 20, 1);
    unit(1, 50, 10, 1);
    unit(1, 50, 10, 1).wave = 1;
    // F is no target before E has fallen, so the order of targets takes no draw: 2 + 2.
    EXPECT_FIGHT(fight(), "t0p1;t100<A>s1;t102<E>d50;t105<E>;t0p2;t100<A>s1;t102<F>d50;t105<F>;", 4, WIN);
}

TEST_F(SmallBattle, HoldingOutCanBeEnough) {
    map.winType = {BattleMapData::Information::WinCondition::SurviveTurns};
    map.winParam1 = {2};
    unit(0, 1000, 20, 1);
    unit(1, 1000, 10, 1);
    const BattleRun run = fight();
    EXPECT_EQ(run.result, BATTLE_RESULT::WIN);
    // Two turns, two blows each, two draws a blow.
    EXPECT_EQ(draws, 8);
}

TEST_F(SmallBattle, NoHealingIsTooMuch) {
    unit(0, 100, 1, 1);
    stand();
    const auto figure = UIBattleUnit::FindUnit(standing(0));
    // Negative damage heals. 100 + 2147483647 does not fit an int, yet the points have to end at
    // 100.
    figure->DoDamage(-2147483647.0);
    figure->DoBuffDamage(-2147483647.0);
    EXPECT_EQ(standing(0)->hp, 100);
}
