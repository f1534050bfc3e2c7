/*
 * Turns what happens in a battle into a compact entry in BattleDataCache::battleLog, a coloured
 * line in the battle UI, and at times a sound or a remark of the operator. Which of these a method
 * uses differs: passive, memory and guild skills are only logged, while a locked HP is only
 * printed. The log is shared static text to which entries are added in the order of the calls. A
 * replay is later compared with it as text, so both that order and the arguments given to
 * LogBattle are part of the format.
 */
#include "battle/battle_events.h"

#include "battle/screen/operator_manager.h"
#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "core/system_sfx.h"

namespace {
constexpr Color kRed{1, 0, 0, 1};
constexpr Color kGreen{0, 1, 0, 1};
constexpr Color kBlue{0, 0, 1, 1};
constexpr Color kYellow = Color::bytes(255, 235, 4);

// Most lines are red for the player's side; those about its own deeds are blue.
Color redForPlayer(const BattleUnitData& unit) { return unit.Team == 0 ? kRed : kBlue; }
Color blueForPlayer(const BattleUnitData& unit) { return unit.Team == 0 ? kBlue : kRed; }

std::string buffName(int id) {
    const auto info = BuffData::GetInstance()->GetDataInfo(id);
    return info ? info->GetName() : "";
}
}  // namespace

// The marks come in a fixed order: t type, c unit, s skill, b buff, d amount, p parameter, then a
// semicolon. Damage of 12 to unit 5 with asset id x gives "t102c5#xd12;", and turn 3 gives
// "t0p3;". battleLogText takes the marks off from the back and battleLogDifference looks for
// "t0p", so a change of the order or the letters must be made there as well.
void BattleEvents::LogBattle(BtLogType type, bool needDamage, int damage, std::string_view card, int skill, int buff,
                             int param1) {
    std::string& log = BattleDataCache::battleLog;
    const auto number = [&](char mark, int value) { log += mark, log += std::to_string(value); };
    number('t', int(type));
    if (!card.empty()) log += 'c', log += card;
    if (skill > 0) number('s', skill);
    if (buff > 0) number('b', buff);
    // The flag decides, not the value, so an amount of 0 is still written: a miss ends in "d0".
    if (needDamage) number('d', damage);
    if (param1 > 0) number('p', param1);
    log += ';';
}

// The first # ends the id; battleLogText splits there to look up the card.
std::string BattleEvents::nameOf(Unit unit) { return std::to_string(unit.id) + '#' + unit.assetID; }

void BattleEvents::print(const std::string& text, Color color) { battle_.turnBaseBattleUI->PrintLog(text, color); }

void BattleEvents::sound(std::string_view name) { SystemSFX::GetInstance()->Play(name); }

void BattleEvents::talk(std::string_view situation) {
    // Without an operator on the screen the remark is dropped.
    if (const auto operatorPanel = OperatorManager::GetInstance()) operatorPanel->Talk(situation);
}

void BattleEvents::turnStarted(int turn) {
    LogBattle(BtLogType::turnStart, false, 0, "", 0, 0, turn);
    print(Caption::Get("4_btLog_turnStart", turn), kBlack);
}

void BattleEvents::passiveSkill(Unit unit, Skill skill) {
    LogBattle(BtLogType::pskill, false, 0, nameOf(unit), skill.id, 0, 0);
}

void BattleEvents::guildSkill(Unit guildMaster, Skill skill) {
    // Only the id, with no # and no asset id; unitText copes with that by showing the id itself in
    // the brackets.
    LogBattle(BtLogType::pskill, false, 0, std::to_string(guildMaster.id), skill.id, 0, 0);
}

void BattleEvents::orderReversed() {
    LogBattle(BtLogType::reverseAction, false, 0, "", 0, 0, 0);
    print(Caption::Get("4_btLog_reverseAction"), kBlue);
}

void BattleEvents::memorySkill(Unit unit, Skill skill) {
    LogBattle(BtLogType::mskill, false, 0, nameOf(unit), skill.id, 0, 0);
}

// Meant for the four kinds that recover or lose HP or MP; another kind would sound and look like a
// loss of MP. The key of the caption is built from the kind, so a new kind needs a caption of its
// own.
void BattleEvents::buffChangesPoints(BtLogType type, Unit unit, Buff buff, int amount) {
    LogBattle(type, true, amount, nameOf(unit), 0, buff.id, 0);
    const bool gains = type == BtLogType::buff_recoverHP || type == BtLogType::buff_recoverMP;
    const bool isHealth = type == BtLogType::buff_recoverHP || type == BtLogType::buff_loseHP;
    sound(isHealth ? (gains ? "heal" : "hit") : (gains ? "buff" : "down"));
    print(Caption::Get("4_btLog_" + toText(type), buff.GetName(), unit.Name, amount), gains ? kYellow : kGreen);
}

void BattleEvents::stopped(Unit unit, int buffID) {
    LogBattle(BtLogType::buff_cantMove, false, 0, nameOf(unit), 0, buffID, 0);
    sound("down");
    print(Caption::Get("4_btLog_buff_cantMove", buffName(buffID), unit.Name), kBlack);
}

void BattleEvents::usesSkill(Unit unit, Skill skill) {
    LogBattle(BtLogType::skill, false, 0, nameOf(unit), skill.id, 0, 0);
    print(Caption::Get("4_btLog_skill", unit.Name, skill.GetName()), blueForPlayer(unit));
}

void BattleEvents::givesItselfBuff(Unit unit, Buff buff) {
    LogBattle(BtLogType::buff_self, false, 0, nameOf(unit), 0, buff.id, 0);
    print(Caption::Get("4_btLog_buffSelf", unit.Name, buff.GetName()), redForPlayer(unit));
}

void BattleEvents::taunts(Unit taunter, int buffID) {
    LogBattle(BtLogType::buff_ridicule, false, 0, nameOf(taunter), 0, buffID, 0);
    print(Caption::Get("4_btLog_buff_ridicule", taunter.Name, buffName(buffID), taunter.Name), kYellow);
}

void BattleEvents::missed(Unit target) {
    LogBattle(BtLogType::miss, true, 0, nameOf(target), 0, 0, 0);
    sound("miss");
    print(Caption::Get("4_btLog_miss", target.Name), redForPlayer(target));
}

void BattleEvents::healed(Unit target, int points) {
    LogBattle(BtLogType::recoverHP, true, points, nameOf(target), 0, 0, 0);
    print(Caption::Get("4_btLog_recoverHP", target.Name, points), redForPlayer(target));
    talk("heal");
}

void BattleEvents::damaged(Unit target, int damage) {
    LogBattle(BtLogType::damage, true, damage, nameOf(target), 0, 0, 0);
    sound("hit");
    print(Caption::Get("4_btLog_damage", target.Name, damage), redForPlayer(target));
}

// Leaves no entry in the log, so a replay that differs only here still counts as equal.
void BattleEvents::locksHP(Unit target, Buff buff) {
    print(Caption::Get("4_btLog_lockHP", target.Name, buff.GetName()), redForPlayer(target));
}

void BattleEvents::gotBuff(Unit target, Buff buff) {
    LogBattle(BtLogType::addBuff, false, 0, nameOf(target), 0, buff.id, 0);
    print(Caption::Get("4_btLog_addBuff", target.Name, buff.GetName()), redForPlayer(target));
}

void BattleEvents::lostBuff(Unit target, Buff buff) {
    LogBattle(BtLogType::reduceBuff, false, 0, nameOf(target), 0, buff.id, 0);
    print(Caption::Get("4_btLog_reduceBuff", target.Name, buff.GetName()), redForPlayer(target));
}

void BattleEvents::killed(Unit target) {
    LogBattle(BtLogType::kill, false, 0, nameOf(target), 0, 0, 0);
    // The colours are the reverse of those for damage and heals: blue when a unit of team 0 falls,
    // red for the others.
    print(Caption::Get("4_btLog_kill", target.Name), blueForPlayer(target));
    talk(target.Team == 0 ? "knockDownAlly" : "knockDownEnemy");
}

void BattleEvents::revived(Unit target) {
    LogBattle(BtLogType::recover, false, 0, nameOf(target), 0, 0, 0);
    print(Caption::Get("4_btLog_recover", target.Name), blueForPlayer(target));
}
