#include "battle/turn_commands.h"

#include "battle/plain_battle_ui.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "tests/support/small_battle.h"

namespace {

// A player who answers each question for a command by the next letter: 1 or 2 chooses that skill, b goes back from the
// command, B from the target, a switches to automatic play.
class ScriptedPlayer : public TurnBaseBattleUIBase {
    COMPONENT(ScriptedPlayer, TurnBaseBattleUIBase)
public:
    std::string answers, asked;

    void ShowBattleCommand(Unit u) override {
        asked += u->key;
        const char answer = asked.size() <= answers.size() ? answers[asked.size() - 1] : 'a';
        if (answer == 'b')
            isBack = true;
        else if (answer == 'B')
            u->NextSkillID = 1, isTargetBack = true;
        else if (answer == 'a')
            TurnBaseBattleController::Instance->isAuto = true;
        else
            u->NextSkillID = answer - '0';
    }
    bool BattleCommandIsBack() override { return isBack; }
    void SetBattleCommandIsBack(bool value) override { isBack = value; }
    bool TargetSelectPanelIsBack() override { return isTargetBack; }
    void SetTargetSelectPanelIsBack(bool value) override { isTargetBack = value; }

private:
    bool isBack = false, isTargetBack = false;
};
DEFINE_COMPONENT(ScriptedPlayer)

struct TurnCommandsTest : SmallBattle {
    // Who was asked, and the skills that all units have in the end.
    std::string take(const std::string& answers) {
        TurnBaseBattleController& battle = stand();
        auto& player = battle.object().add<ScriptedPlayer>();
        player.answers = answers;
        battle.turnBaseBattleUI = Slot<TurnBaseBattleUIBase>(&player);
        battle.TurnCount = 1;
        TurnCommands turn(battle);
        Routine commands = turn.take();
        for (int step = 0; step < 50 && commands.step(); step++) {
        }
        std::string text = player.asked + ":";
        for (const auto& unit : battle.ListUnitData) text += std::to_string(unit->NextSkillID);
        return text;
    }
};

}  // namespace

TEST_F(TurnCommandsTest, ThePlayerGoesBackAndForth) {
    skills("{'id':2}");
    for (int i = 0; i < 3; i++) unit(0, 10, 1, 1);
    unit(1, 10, 1, 1);
    EXPECT_EQ(take("212"), "123:2121");
    EXPECT_EQ(take("2b112"), "12123:1121");
    EXPECT_EQ(take("b2b22B2"), "1121233:2221");  // back from the first asks the first again
    EXPECT_EQ(take("2a"), "123:2111");           // automatic play asks the others without waiting
}

TEST_F(TurnCommandsTest, TheUltimateSkillComesByItself) {
    skills("{'id':2}");
    Point& point = unit(0, 10, 1, 1);
    point.skills = {1, 2}, point.skillsLevel = {1, 1}, point.mp = 100;
    buffs("{'id':88000}");
    EXPECT_EQ(take("a"), "1:2");
    map.globalBuff = {88000};
    EXPECT_EQ(take("a"), "1:1");
}

TEST_F(TurnCommandsTest, TheRecordNamesPlacesInTheUnitList) {
    unit(0, 10, 1, 1), unit(1, 10, 1, 1);
    TurnBaseBattleController& battle = stand();
    battle.isAuto = true;
    battle.TurnCount = 2;
    standing(0)->NextSkillID = 1;
    standing(0)->NextTarget = standing(1);
    UIBattleGuildSkill::NextSkill = New<SkillData::Information>(7);
    TurnCommands turn(battle);
    Routine commands = turn.take();
    while (commands.step()) {
    }
    EXPECT_EQ(json::write(BattleDataCache::battleReplayLog->commands),
              R"([{},{"NPC_0_0000":{"NextSkillID":1,"NextTarget":1},"NPC_1_0001":{"NextSkillID":1,"NextTarget":-1},)"
              R"("UIBattleGuildSkill":{"NextSkillID":7,"NextTarget":-1}}])");
}

// Points earned after the turn's start count when the command is chosen, not in the turn itself.
TEST_F(TurnCommandsTest, ChoosingTheUltimateSkillLeavesTheUnitAsTheRecordFindsIt) {
    skills("{'id':2}");
    Point& point = unit(0, 10, 1, 1);
    point.skills = {1, 2}, point.skillsLevel = {1, 1}, point.mp = 100;
    EXPECT_EQ(take("a"), "1:2");
    EXPECT_FALSE(UIBattleUnit::FindUnit(standing(0))->canCastUltimateSkill);
}

// One's own companion, who is a guest there as well.
TEST_F(TurnCommandsTest, TwoUnitsWithOneIdDoWhatEachWasTold) {
    skills("{'id':2}");
    for (int i = 0; i < 2; i++) unit(0, 10, 1, 1);
    unit(1, 10, 1, 1);
    TurnBaseBattleController& battle = stand();
    standing(1)->assetID = standing(0)->assetID;
    battle.isAuto = true;
    battle.TurnCount = 1;
    const auto play = [&](Routine commands) {
        while (commands.step()) {
        }
        return std::pair(standing(0)->NextSkillID, standing(1)->NextSkillID);
    };
    TurnCommands turn(battle);
    standing(0)->NextSkillID = 1, standing(1)->NextSkillID = 2;
    EXPECT_EQ(play(turn.take()), std::pair(1, 2));
    standing(0)->NextSkillID = standing(1)->NextSkillID = -1;
    EXPECT_EQ(play(turn.readRecord()), std::pair(1, 2));

    // Older records have one command for both.
    BattleDataCache::battleReplayLog->commands[0].remove(standing(0)->assetID + "+1");
    EXPECT_EQ(play(turn.readRecord()), std::pair(1, 1));
}
