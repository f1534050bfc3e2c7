/*
 * Fights battles whose maps, tables or records are damaged and checks that each still comes to a
 * defined end. The fixture stands one unit against one enemy, and tests spoil a value before they
 * fight. For records, record() fights and unpacks the replay log into log; again() packs the
 * changed log and has the battle checked. An empty answer means agreement, and a text names the
 * first difference.
 */
#include "battle/gzip.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "startup/replay_check_mode.h"
#include "tests/support/small_battle.h"

// Damaged data may end a battle, but never leaves it standing still.

namespace {

struct BrokenBattles : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        unit(0, 200, 20, 1);
        unit(1, 150, 10, 1);
    }
    // A fought battle, with its record open to changes.
    Shared<BattleLog> record() {
        // This has to run before again(), which packs whatever log holds.
        const auto stored = fight().stored();
        log = json::read<Shared<BattleReplayLog>>(GZip::DecompressString(stored->battleReplayLog));
        return stored;
    }
    std::string again(const Shared<BattleLog>& stored) {
        // The stored battle itself is overwritten, so changes of one check remain for the next
        // unless they are taken back.
        stored->battleReplayLog = GZip::CompressString(json::write(log));
        return BattleRun::again(stored);
    }
    Shared<BattleReplayLog> log;
};

}  // namespace

TEST_F(BrokenBattles, MapsWithoutEnemiesOrSkillsOrCards) {
    map.pointObject[1]->id = 404;
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
    // The id is put right again, so that the next check is about the skills alone.
    map.pointObject[1]->id = 1;
    map.pointObject[1]->skills = {404};  // a plain blow takes its place
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
    CardData::GetInstance()->SetDataInfo("[{'id':1}]");
    map.pointObject[1]->skills = nullptr;
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
    map.pointObject[1]->wave = -1;  // never comes
    // An enemy that never appears is not beaten either, so the turns run out and the battle is
    // lost.
    EXPECT_EQ(fight().result, BATTLE_RESULT::LOSE);
    map.pointObject = nullptr;
    EXPECT_NE(fight().result, BATTLE_RESULT::NONE);
}

// Their turns end before the units have commands, and still count.
TEST_F(BrokenBattles, EmptyWavesAndBattlesPassBy) {
    map.pointObject[1]->wave = 3;
    // The waves before the third are empty, and their turns are kept in the record as well.
    // Without them, the commands would be matched to the wrong turns when it is fought again.
    EXPECT_EQ(again(record()), "");
    EXPECT_EQ(log->commands.count(), 6);
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
    map.pointObject[1]->wave = 0;
    map.pointObject[0]->battle = map.pointObject[1]->battle = 2;
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
}

TEST_F(BrokenBattles, BuffsThatKeepCallingForSkillsAreCutShort) {
    // The skill sets off the buff and the buff calls the skill, which would go round forever. The
    // single turn allowed shows that the battle goes on to its end afterwards.
    skills("{'id':2,'powerAP':-1,'target':0,'num':1}");
    buffs("{'id':7,'maxStack':1,'turn':9,'departureCond':-4,'departureCounterSkill':2}");
    map.globalBuff = {7};
    map.maxTurn = 1;
    EXPECT_EQ(fight().result, BATTLE_RESULT::LOSE);
}

TEST_F(BrokenBattles, NoTurnLimitMeansNone) {
    // Many hit points make the battle long, so that a limit of 0 taken literally, or some small
    // default, would end it as a loss.
    map.maxTurn = 0;
    map.pointObject[0]->hp = map.pointObject[1]->hp = 2000;
    EXPECT_EQ(fight().result, BATTLE_RESULT::WIN);
}

TEST_F(BrokenBattles, QuestsWithoutOwnCardsDoNotBegin) {
    // This makes it a place for the player's team, and no card is there to fill it.
    map.pointObject[0]->id = -1;
    EXPECT_EQ(fight().result, BATTLE_RESULT::NONE);
}

TEST_F(BrokenBattles, ChangedRecordsAreFoundOut) {
    const auto stored = record();
    EXPECT_EQ(again(stored), "");

    // Somebody claims more damage than there was.
    std::string told = GZip::DecompressString(stored->battleLog);
    const std::string honest = stored->battleLog;
    // The new text has the same length, so only the number differs. In the answer, "expected" is
    // what the record claims and "got" what the new fight produced.
    told.replace(told.find("d50"), 3, "d90");
    stored->battleLog = GZip::CompressString(told);
    EXPECT_EQ(again(stored),
              "驗證失敗-battleLog不符合: turn 1, entry 3: expected t102c1#NPC_1_0001d90;, got t102c1#NPC_1_0001d50;");
    stored->battleLog = "not packed";
    EXPECT_NE(again(stored), "");
    // The true log returns, so that the answers below come from the commands alone.
    stored->battleLog = honest;

    // The commands are counted from 0 and the messages from 1: the first entry is turn 1. The
    // three checks remove more each time, first the target, then the unit's command, then the
    // whole turn.
    log->commands[0]["NPC_0_0000"]->NextTarget = 77;
    EXPECT_EQ(again(stored), "驗證失敗-第1回合-目標77不存在");
    log->commands[0].remove("NPC_0_0000");
    EXPECT_EQ(again(stored), "驗證失敗-第1回合-NPC_0_0000沒有資料");
    log->commands.clear();
    EXPECT_EQ(again(stored), "驗證失敗-沒有第1回合資料");
    stored->battleReplayLog = "";
    // Called directly, since again() of the fixture would fill the emptied log anew.
    EXPECT_NE(BattleRun::again(stored), "");
}

TEST_F(BrokenBattles, NobodyRetreatsFromADecidedBattle) {
    TurnBaseBattleController& battle = stand();
    battle.whenOver = [] {};
    Routine end = battle.finish(BATTLE_RESULT::WIN);
    // One step decides the battle but does not finish it. A retreat in this gap must not put its
    // own result in place of the win.
    end.step();
    battle.Retreat();
    EXPECT_EQ(BattleDataCache::result, BATTLE_RESULT::NONE);  // the win is still to come
}

TEST_F(BrokenBattles, WhoeverRetreatsAgreesUpToThere) {
    int asked = 0;
    const BattleRun run = fight({.command = [&](Ref<BattleUnitData> unit) {
        unit->NextSkillID = 1;
        // The second unit asked for a command retreats, so the record stops in the middle of a
        // turn.
        if (++asked == 2) TurnBaseBattleController::Instance->Retreat();
    }});
    EXPECT_EQ(run.result, BATTLE_RESULT::RETREAT);
    const auto stored = run.stored();
    EXPECT_EQ(BattleRun::again(stored), "");
    // A log that unpacks well but tells another course is still refused; a retreat does not excuse
    // the record from the comparison.
    stored->battleLog = GZip::CompressString("t0p1;t100c1#NPC_0_0000s9;");
    EXPECT_NE(BattleRun::again(stored), "");
}
