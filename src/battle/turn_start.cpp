/*
 * Prepares a battle and opens each of its turns. beginBattle plays the story, shows the opponent
 * and hands out the lasting buffs. startTurn then raises the turn counter, wipes the old commands,
 * lets buffs give and take points through each unit's figure, and leaves the queue filled for the
 * memory skills that follow. The steps wait for one another, so speeds are sorted last, after the
 * buffs have done their work.
 */
#include "battle/buff_manager.h"
#include "battle/guild_skill_manager.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/screen/ui_battle_start.h"
#include "battle/turn_loop.h"
#include "core/caption.h"
#include "engine/frame/game_clock.h"
#include "net/knight_info.h"
#include "net/player_data.h"

// What stands before the first turn, and at the beginning of each.

namespace {
// What a buff can do at each start of a turn, in this order.
struct OverTime {
    BtLogType type;
    // Together they pick the row for a buff: health or skill points, and whether the share must be
    // above or below 0.
    bool isHealth, gains;
    Color color;
};
using Screen = TurnBaseBattleUIBase;
constexpr OverTime kOverTime[] = {{BtLogType::buff_recoverHP, true, true, Screen::kHealthColor},
                                  {BtLogType::buff_recoverMP, false, true, Screen::kSkillPointColor},
                                  {BtLogType::buff_loseHP, true, false, kWhite},
                                  {BtLogType::buff_loseMP, false, false, Screen::kSkillPointColor}};
}  // namespace

Routine TurnLoop::beginBattle() {
    battle.isActionReverse = false;
    battle.closePages();  // the back key is faster than the first frame
    battle.turnBaseBattleUI->SetEnableFadeOut(true);
    if (!battle.map->story.empty() && !battle.passesOverStories()) {
        // The story runs at normal speed; AdjustSpeed sets the pace of the battle afterwards.
        GameClock::timeScale(1);
        co_await battle._TriggerEvent(battle.map->story, battle.map->GetOutline(false), nullptr, false);
    }
    battle.AdjustSpeed();
    battle.PlayBGM();
    // In a series the banner belongs to each battle, so startTurn shows it while TurnCount is
    // still 0.
    if (!battle.IsGVG) co_await showOpponent();
    co_await battle.turnBaseBattleUI->QuickMsg();
    GuildSkillManager::InitAbility();
    addKnightSkills();
}

Routine TurnLoop::showOpponent() {
    if (!battle.enemyData) co_return;
    const Ref<UIBattleStart> banner = battle.IsGVG ? battle.GetBattleGVGStartUI() : battle.GetBattleStartUI();
    if (!banner) co_return;
    if (battle.IsGVG)
        banner->SetupGVG(battle.myPlayerData, battle.left_card_assetIDs, battle.enemyData, battle.right_card_assetIDs,
                         battle.CurrentGVGIndex, battle.GVGResultState);
    else
        banner->Setup(battle.myPlayerData, battle.left_card_assetID, battle.enemyData, battle.right_card_assetID);
    // The reference turns empty when the banner is gone, and that ends the wait.
    co_await battle.waitFor("the end of the banner", [=] { return !banner; });
}

// The skills of a player's knight order act on all his units, for the whole battle.
void TurnLoop::addKnightSkills() {
    const auto own = battle.myPlayerData->knightInfo, other = battle.enemyData ? battle.enemyData->knightInfo : nullptr;
    // Index 0 holds the skills for team 0, index 1 those for everyone else; the comparison in the
    // loop below picks between them.
    const List<int> skills[] = {own && !own->knightUID.empty() ? own->knightSkills : List<int>(),
                                other ? other->knightSkills : List<int>()};
    for (const Unit& unit : battle.ListUnitData)
        for (const int id : skills[unit->Team != 0])
            BuffManager::GetInstance()->AddBuff(unit->key, id, unit->key, BuffManager::FOREVER, BuffManager::FOREVER,
                                                1);
}

Routine TurnLoop::startTurn() {
    // Must stand before the counter is raised, as 0 marks a battle that has not had a turn.
    if (battle.IsGVG && battle.TurnCount == 0) co_await showOpponent();
    // Turns count from 1, so TurnCommands finds the commands of turn 1 at index 0 of the record.
    battle.TurnCount++;
    battle.turnBaseBattleUI->SetTurnPanelLabel(std::to_string(battle.TurnCount));
    battle.turnBaseBattleUI->SetWaveLabel("");
    if (battle.MaxEnemyWave >= 1)
        battle.turnBaseBattleUI->SetWaveLabel(
            Caption::Get("4_battle_wave", battle.CurrentEnemyWave + 1, battle.MaxEnemyWave + 1));
    // Drops the guild skill chosen last turn; otherwise useGuildSkill would find it again.
    UIBattleGuildSkill::ResetTurnSetting();
    GuildSkillManager::GetInstance()->UpdateTurn();
    makeRoomForEnemies();
    co_await battle.WaitForSecondsGame(0.5);

    battle.turnBaseBattleUI->StartTurn(battle.TurnCount);
    BuffManager::GetInstance()->UpdateTurn();
    // Fixes the order in which units are refreshed, and with it the order of the log. The queue is
    // not touched yet.
    battle.SortAGI(battle.ListUnitData, false);
    for (const Unit& unit : battle.ListUnitData)
        if (unit->hp > 0 && battle.IsExsistUnit(unit)) co_await refreshUnit(unit);
    battle.events.turnStarted(battle.TurnCount);
    co_await battle.turnBaseBattleUI->TurnBegin();
    // Sorted anew because buffs may have changed since, and this time the queue is filled for
    // useMemorySkills.
    battle.SortAGI(battle.ListUnitData, true);
    co_await battle.WaitForSecondsGame(0.05);
}

void TurnLoop::makeRoomForEnemies() {
    int enemies = 0;
    for (const Unit& unit : battle.ListUnitData) enemies += unit->Team == 1 && battle.isFighting(unit);
    // Two enemies get wide cells, three or more get narrow ones; with fewer the width stays as it
    // was.
    if (enemies >= 2) battle.EnemyGrid->cellWidth = enemies == 2 ? 675 : 500;
    battle.layOutField();
}

// Forgets the last command; then buffs give and take points.
Routine TurnLoop::refreshUnit(Unit unit) {
    unit->NextTarget = nullptr;
    // -1 stands for no command: TurnCommands chooses one by itself for a unit that still has it
    // after the player was asked.
    unit->NextSkillID = -1;
    for (const Shared<Buff>& buff : unit->buffs())
        if (const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID)) co_await applyOverTime(unit, info);
    const Figure figure = battle.GetUnit(unit);
    figure->RefreshBuff();
    // Comes after the buffs, so points gained just now count. A unit at 80 that gains 25 is held
    // at 100 and may use its ultimate skill in this turn.
    figure->canCastUltimateSkill = unit->hasUltimateSkill() && unit->mp >= 100;
}

Routine TurnLoop::applyOverTime(Unit unit, Shared<BuffData::Information> info) {
    const Figure figure = battle.GetUnit(unit);
    for (const OverTime& kind : kOverTime) {
        const double share = kind.isHealth ? info->hp : info->mp;
        // A share of 0 fits neither sign and is passed over, so a buff that touches only health
        // leaves no entry for skill points.
        if (kind.gains ? !(share > 0) : !(share < 0)) continue;
        // The share is a fraction of full health, or of 100 skill points, and keeps its sign. With
        // 2000 full health, -0.25 gives -500. The figure's methods count losses as positive, hence
        // the minus signs below; the log gets the signed amount.
        const int amount = BattleFormula::ToInt(share * (kind.isHealth ? unit->maxHp : 100));
        if (!kind.isHealth)
            figure->DoCharge(-amount);
        else if (kind.gains)
            figure->DoDamage(-amount);
        else
            figure->DoBuffDamage(-amount);
        battle.events.buffChangesPoints(kind.type, *unit, *info, amount);
        co_await battle.turnBaseBattleUI->ShowDamageObject(amount, kind.color, "", figure->object().worldPosition(),
                                                           0.75f, {}, false, 0.25f);
    }
}
