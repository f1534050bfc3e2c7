/*
 * Plays one skill from its cost to the return of the figure, and works out whom it hits. run()
 * holds the sequence: pay, buffs before the blow, cut-in, model, attacks, buffs after it, rest.
 * chooseTargets() starts from everyone in reach and lets a chosen target, confusion and a taunting
 * enemy replace that list in turn. Random draws are made along the way, so moving a step can
 * change how a battle ends.
 */
#include "battle/unit_action.h"

#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/screen/actor_3d.h"
#include "battle/screen/cutin_controllor.h"
#include "battle/unit_sort.h"
#include "core/file_manager.h"
#include "engine/base/empty.h"
#include "engine/template/template.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"

Routine TurnBaseBattleController::DoAction(Skill sdo, Unit overrideCurrentData, Unit overrideNextTarget,
                                           bool isCouner) {
    // The action lives in this routine's frame, and awaiting run() keeps it there until the last
    // step that uses it.
    UnitAction action(*this, sdo, overrideCurrentData, overrideNextTarget, isCouner);
    co_await action.run();
}

UnitAction::UnitAction(TurnBaseBattleController& battle, Skill skill, Unit unit, Unit imposedTarget, bool isAnswer)
    : battle(battle),
      skill(std::move(skill)),
      unit(unit),
      imposedTarget(imposedTarget),
      isAnswer(isAnswer),
      figure(battle.GetUnit(unit)) {}

Routine UnitAction::run() {
    const bool isEnemy = unit->Team != 0;
    // A positive amount takes points, so the negative one further down gives them: 10 with
    // actionTimes 0, 5 with 1. The value -1 is left out there, which also keeps the divisor from
    // being 0.
    if (figure) figure->DoCharge(skill->mpCost);
    if (figure && isEnemy) battle.turnBaseBattleUI->EnemyFocus(figure);
    if (figure) figure->takeTurn();
    battle.events.usesSkill(*unit, *skill);
    co_await battle.WaitForSecondsGame(0.05);
    // These come before the attacks so that they are already in place for them; bufSelf follows
    // after the attacks and only if the unit still lives.
    giveItselfBuffs(skill->bufSelfFirst);
    co_await showCutIn();
    if (figure) co_await showModel();
    if (figure) figure->act();  // only now: nobody would see it behind the cut-in
    // Just longer than the 0.15 seconds that the step in act() takes.
    if (figure && isEnemy) co_await battle.WaitForSecondsGame(0.151);
    // Acting gives points; units that act often get less each time.
    if (figure && !skill->IsPassive() && unit->actionTimes != -1) figure->DoCharge(-(10 / (unit->actionTimes + 1)));

    const List<Unit> targets = chooseTargets();
    if ((skill->shieldSelfAD > 0 || skill->shieldSelfAP > 0) && !targets.empty())
        BattleFormula::AddShield(*unit, *unit, skill->shieldSelfAD, skill->shieldSelfAP, *skill);
    // A num of 0 means up to 10 targets. A num of 3 with two targets gives two attacks. Life is
    // checked before each one, as the unit itself may fall in between; the closing steps below run
    // even then.
    const int most = skill->num == 0 ? 10 : skill->num;
    for (int i = 0; i < std::min(most, targets.count()) && unit->hp >= 1; i++)
        co_await battle.DoAttack(unit, targets[size_t(i)], skill, i);
    if (unit->hp >= 1) giveItselfBuffs(skill->bufSelf);
    co_await battle.WaitForSecondsGame(0.5);
    if (figure && isEnemy) {
        co_await battle.WaitForSecondsGame(0.15);
        battle.turnBaseBattleUI->EnemyFocus(nullptr);
    }
    if (figure) figure->rest();
    battle.turnBaseBattleUI->ActionEnds();
    battle.layOutField();
}

void UnitAction::giveItselfBuffs(const List<int>& ids) {
    for (const int id : ids) {
        // Drawn before the lookup, so an unknown id uses up a draw as well and later draws don't
        // shift. With a rate of 0.3, a draw of 0.25 gives the buff and 0.31 does not.
        const float draw = BattleFormula::RandomRange_float(0, 1);
        const auto info = BuffData::GetInstance()->GetDataInfo(id);
        if (!info || !(draw <= info->rate)) continue;
        BuffManager::GetInstance()->AddBuff(unit->key, id, unit->key, info->maxStack, info->turn, 1);
        if (figure) figure->RefreshBuff();
        battle.events.givesItselfBuff(*unit, *info);
    }
}

// A memory card's skill shows that card; the ultimate skill may have a scene for the skin that the unit wears.
Routine UnitAction::showCutIn() {
    // Stays -1 if no memory card has this skill; of several, the first one found counts.
    int memoryCard = -1;
    if (figure)
        for (const auto [card, own] : unit->memorySkillList)
            if (memoryCard == -1 && own->sdo->id == skill->id) memoryCard = card;
    Text scene = skill->cutScene;
    // The unit's own info tells whether this is its ultimate skill, but the scene is that of the
    // ultimate skill named by its skin.
    if (unit->infoRef && unit->infoRef->ultimate == skill->id)
        scene = SkillData::GetInstance()->GetDataInfo(battle.GetSkinInfoOverride(unit)->ultimate)->cutScene;
    return battle.turnBaseBattleUI->CustomCameraCutInFX(scene, figure, memoryCard);
}

// Skills and units may have motions of their own, which tell when they strike.
Routine UnitAction::showModel() {
    if (!skill->bt3DAsset.empty()) {
        const auto source = FileManager::LoadTemplate(skill->bt3DBundle, skill->bt3DAsset);
        const Ref<CutinControllor> cutIn = source ? source->make().get<CutinControllor>() : nullptr;
        // Without a scene the wait is over at once, so a failed load can't hold up the battle.
        co_await battle.waitFor("a skill's scene", [=] { return !cutIn || cutIn->IsHit; });
    } else if (const Ref<Actor3D> model = figure->model) {
        // The wait also ends with the motion itself, for motions that never report a hit.
        const Task motion = model->startTask(model->DoAnimate("Action"));
        co_await battle.waitFor("a model's blow", [=] { return !model || model->IsHit || motion->done(); });
    }
}

// The order of these steps is the order of their draws.
List<UnitAction::Unit> UnitAction::chooseTargets() {
    // A target of -1 means the unit itself, 0 its own side and 1 the other side. Only the last is
    // shuffled; the own side keeps its order by wounds.
    List<Unit> targets = unitsInReach();
    if (skill->target == 1) BattleFormula::Shuffle(targets);
    if (const Unit chosen = chosenTarget()) targets = {chosen};
    // Skills for the own side and answers stop here, so neither confusion nor a taunt can redirect
    // them.
    if (skill->target < 1 || isAnswer) return targets;
    if (!skill->IsPassive())
        if (const List<Unit> own = ownSideInConfusion(); own != nullptr) return own;
    if (const Unit other = taunter()) targets = {other};
    return targets;
}

// The most wounded comes first on the own side.
List<UnitAction::Unit> UnitAction::unitsInReach() const {
    if (skill->target == -1) return {unit};
    const auto health = [](const Unit& u) { return float(u->hp) / float(u->maxHp); };
    List<Unit> found;
    for (const Unit& other : battle.ListUnitData) {
        const bool isOwnSide = other->Team == unit->Team;
        if (!battle.isFighting(other) || isOwnSide != (skill->target <= 0)) continue;
        found.add(other);
        if (!isOwnSide) continue;
        // Sorts after each unit found, not once at the end, because unitSort() can turn ties round
        // when there are three. Shares of 0.9, 0.9 and 0.2 end as third, second, first: swapping
        // the first and third also reverses the two equal ones.
        unitSort(found, [&](const Unit& a, const Unit& b) {
            return health(a) < health(b) ? -1 : health(a) > health(b) ? 1 : 0;
        });
    }
    return found;
}

UnitAction::Unit UnitAction::chosenTarget() const {
    if (skill->num != 1 || skill->target == -1 || skill->IsPassive()) return nullptr;
    // An imposed target hides NextTarget even when it has fallen; the result is then null and the
    // list from unitsInReach() stands.
    const Unit chosen = imposedTarget ? imposedTarget : unit->NextTarget;
    return chosen && chosen->hp >= 1 ? chosen : nullptr;
}

// None unless the unit is confused in this action.
List<UnitAction::Unit> UnitAction::ownSideInConfusion() const {
    for (const Shared<Buff>& buff : unit->buffs()) {
        if (!BuffId::isConfusion(buff->BuffID)) continue;
        // Each confusion buff gets a draw of its own until one takes hold. With a rate of 30,
        // draws from 0 to 29 confuse the unit and 30 or more do not.
        const int draw = BattleFormula::RandomRange_int(0, 100);
        if (draw >= ConfigIntData::GetInstance()->GetConfig("btf_confusedPenaltyRate")) continue;
        // Starts as an empty list rather than none, since chooseTargets() takes nullptr to mean
        // that the unit is not confused.
        List<Unit> own = kEmpty;
        for (const Unit& other : battle.ListUnitData)
            if (other->Team == unit->Team && battle.isFighting(other)) own.add(other);
        BattleFormula::Shuffle(own);
        return own;
    }
    return nullptr;
}

UnitAction::Unit UnitAction::taunter() const {
    if (skill->num != 1 || skill->target != 1) return nullptr;
    const Unit found = battle.ListUnitData.find([this](const Unit& other) {
        return other->Team != unit->Team && battle.isFighting(other) && other->holds(BuffId::TAUNT);
    });
    // Announced during the search, so a second call in the same action would announce the taunt
    // twice.
    if (found) battle.events.taunts(*found, BuffId::TAUNT);
    return found;
}
