#pragma once
#include "battle/turn_base_battle_controller.h"

// Gives every unit its command for the turn: the player's, an automatic one, or the one in the record of a battle that
// is run again.
class TurnCommands {
public:
    explicit TurnCommands(TurnBaseBattleController& battle) : battle(battle) {}
    Routine take();
    Routine readRecord();

private:
    using Unit = TurnBaseBattleController::Unit;

    Routine showGuildSkillTutorial();
    Routine askPlayer();
    Routine askForCommand(Unit unit);
    void choose(Unit unit);
    Text keyOf(Unit unit) const;
    BattleReplayLog::Commands record();
    Shared<BattleReplayLogCommand> recorded(const BattleReplayLog::Commands& commands, std::string_view id) const;
    Shared<BattleReplayLogCommand> recorded(const BattleReplayLog::Commands& commands, Unit unit) const;
    void follow(const BattleReplayLog::Commands& commands);
    Unit recordedTarget(const BattleReplayLogCommand& command) const;
    Routine endReplay(std::string problem);

    TurnBaseBattleController& battle;
};
