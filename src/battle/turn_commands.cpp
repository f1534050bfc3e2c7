#include "battle/turn_commands.h"

#include "battle/buff_ids.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "core/project_config.h"
#include "engine/text/format.h"
#include "net/client_data.h"
#include "net/player_data.h"

Routine TurnCommands::take() {
    co_await showGuildSkillTutorial();
    battle.turnBaseBattleUI->SetActiveLogs(false);
    co_await askPlayer();
    battle.turnBaseBattleUI->SetActiveLogs(true);
    co_await battle.WaitForSecondsGame(0.5);
    for (const Unit& unit : battle.ListUnitData)
        if (battle.isFighting(unit) && unit->NextSkillID == -1) choose(unit);
    // The record decides here, too: when the battle runs again there is nothing else.
    follow(record());
}

Routine TurnCommands::showGuildSkillTutorial() {
    const auto& profile = battle.myPlayerData->profile;
    if (!profile || !profile->guildSkills.contains(ProjectConfig::TUTORIAL_GUILD_SKILL_ID) ||
        ClientData::instance->HasFlag("TutorialGuildSkill_2") || !battle.CanUseGuildSkill(battle.map->areaID))
        co_return;
    battle.isAuto = false;  // in this battle: the setting stays
    battle.closePages();
    battle.turnBaseBattleUI->OpenUI("lobbyui", "Tutorial_GuildSkill_2", true);
    co_await battle.WaitForSecondsGame(0.5);
    battle.closePages();  // a tap may have come before it lay over the buttons
}

Routine TurnCommands::askPlayer() {
    const Slot<TurnBaseBattleUIBase> ui = battle.turnBaseBattleUI;
    List<Unit> member;
    for (const Unit& unit : battle.ListUnitData)
        if (unit->Team == 0 && battle.isFighting(unit)) member.add(unit);

    for (int i = 0; i < member.count(); i++) {
        co_await askForCommand(member[size_t(i)]);
        const bool unitBefore = ui->BattleCommandIsBack(), sameUnit = ui->TargetSelectPanelIsBack();
        if (!unitBefore && !sameUnit) {
            ui->CloseBattleCommand();
            ui->CloseTargetSelectPanel();
            continue;
        }
        if (unitBefore) ui->SetBattleCommandIsBack(false), i -= 2;
        if (sameUnit) ui->SetTargetSelectPanelIsBack(false), i -= 1;
        i = std::max(i, -1);
        const Unit next = member[size_t(i + 1)];
        next->NextSkillID = -1;
        next->NextTarget = nullptr;
    }
}

// Waits until the command is complete, the player steps back, or automatic play takes over.
Routine TurnCommands::askForCommand(Unit unit) {
    const Slot<TurnBaseBattleUIBase> ui = battle.turnBaseBattleUI;
    ui->ShowBattleCommand(unit);
    while (!battle.isAuto) {
        const bool hasSkill = unit->NextSkillID != -1;
        if (hasSkill ? !ui->TargetSelectPanelIsShow() : ui->BattleCommandIsBack()) break;
        if (!hasSkill && !ui->BattleCommandIsShow() && !ui->TargetSelectPanelIsShow()) ui->ShowBattleCommand(unit);
        co_await Wait::frame();
    }
}

void TurnCommands::choose(Unit unit) {
    const bool hasPoints = unit->hasUltimateSkill() && unit->mp >= 100;
    const bool canUseUltimate = hasPoints || battle.GetUnit(unit)->canCastUltimateSkill;
    const size_t skill = canUseUltimate && !unit->holds(BuffId::NO_ULTIMATE) ? 1 : 0;
    if (skill < unit->SkillList.size()) unit->NextSkillID = unit->SkillList[skill]->ID;
}

// A companion may be there twice, in the team and as a guest: the second of those still standing has a key of its own.
Text TurnCommands::keyOf(Unit unit) const {
    int twins = 0;
    if (battle.isFighting(unit))
        for (const Unit& other : battle.ListUnitData) {
            if (other == unit) break;
            twins += battle.isFighting(other) && other->assetID == unit->assetID;
        }
    return twins == 0 ? unit->assetID : Text(format("{0}+{1}", unit->assetID, twins));
}

// The turns of a series begin anew with each battle: who has had a command in the same turn of an earlier one, such as
// a companion that fights twice, gets a key of its own.
static Text laterKey(std::string_view id, int battle) { return format("{0}#{1}", id, battle); }

BattleReplayLog::Commands TurnCommands::record() {
    const List<BattleReplayLog::Commands>& turns = BattleDataCache::battleReplayLog->commands;
    // More than one is missing after turns that ended before their commands.
    while (turns.count() < battle.TurnCount) turns.add(BattleReplayLog::noCommands());
    const BattleReplayLog::Commands &commands = turns[size_t(battle.TurnCount - 1)], earlier = commands.copy();
    const auto now = [&](const Text& id) { return earlier.contains(id) ? laterKey(id, battle.CurrentGVGIndex) : id; };
    const auto place = [this](Unit target) { return target ? battle.ListUnitData.indexOf(target) : -1; };
    for (const Unit& unit : battle.ListUnitData)
        // The fallen never speak for a living unit with the same id.
        if (battle.IsExsistUnit(unit) && (unit->hp >= 1 || !commands.contains(now(keyOf(unit)))))
            commands.set(now(keyOf(unit)), New<BattleReplayLogCommand>(unit->NextSkillID, place(unit->NextTarget)));
    const auto guildSkill = UIBattleGuildSkill::NextSkill;
    commands.set(now(Text(BattleReplayLog::GUILD_SKILL)),
                 guildSkill ? New<BattleReplayLogCommand>(guildSkill->id, place(UIBattleGuildSkill::NextTarget))
                            : New<BattleReplayLogCommand>());
    return commands;
}

Shared<BattleReplayLogCommand> TurnCommands::recorded(const BattleReplayLog::Commands& commands,
                                                      std::string_view id) const {
    const auto later = commands.get(laterKey(id, battle.CurrentGVGIndex));
    return later ? later : commands.get(id);
}

// Older records have one command for both.
Shared<BattleReplayLogCommand> TurnCommands::recorded(const BattleReplayLog::Commands& commands, Unit unit) const {
    const auto own = recorded(commands, keyOf(unit));
    return own ? own : recorded(commands, unit->assetID);
}

Routine TurnCommands::readRecord() {
    const List<BattleReplayLog::Commands>& turns = BattleDataCache::battleReplayLog->commands;
    if (turns.count() < battle.TurnCount) co_await endReplay(format("驗證失敗-沒有第{0}回合資料", battle.TurnCount));
    const BattleReplayLog::Commands commands = turns[size_t(battle.TurnCount - 1)];
    for (const Unit& unit : battle.ListUnitData)
        if (battle.isFighting(unit) && !recorded(commands, unit))
            co_await endReplay(format("驗證失敗-第{0}回合-{1}沒有資料", battle.TurnCount, unit->assetID));
    follow(commands);
}

void TurnCommands::follow(const BattleReplayLog::Commands& commands) {
    for (const Unit& unit : battle.ListUnitData) {
        if (!battle.isFighting(unit)) continue;
        const auto command = recorded(commands, unit);
        unit->NextSkillID = command->NextSkillID;
        unit->NextTarget = recordedTarget(*command);
    }
    const auto command = recorded(commands, BattleReplayLog::GUILD_SKILL);
    UIBattleGuildSkill::ResetTurnSetting();
    if (!command || command->NextSkillID == -1) return;
    UIBattleGuildSkill::NextSkill = SkillData::GetInstance()->GetDataInfo(command->NextSkillID);
    UIBattleGuildSkill::NextTarget = recordedTarget(*command);
}

TurnCommands::Unit TurnCommands::recordedTarget(const BattleReplayLogCommand& command) const {
    if (command.NextTarget < 0) return nullptr;
    if (command.NextTarget >= battle.ListUnitData.count())
        throw GameError(format("驗證失敗-第{0}回合-目標{1}不存在", battle.TurnCount, command.NextTarget));
    return battle.ListUnitData[size_t(command.NextTarget)];
}

// The record ends here: a battle that the player left early agrees if it came that far.
Routine TurnCommands::endReplay(std::string problem) {
    const bool isRetreat = BattleDataCache::replayRawData->result == int(BATTLE_RESULT::RETREAT);
    if (isRetreat && BattleDataCache::battleLog.find(battle.DecompressBattleLog) != std::string::npos) {
        logInfo("驗證成功! (提前撤退)");
        battle.stopTasks();
        battle.ExitReplay(true);
        co_await Wait::frame();  // the task has been stopped and ends here
    }
    throw GameError(problem);
}
