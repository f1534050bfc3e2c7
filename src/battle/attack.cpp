#include "battle/attack.h"

#include "battle/buff_manager.h"
#include "battle/effect_controller.h"

Routine TurnBaseBattleController::DoAttack(Unit current, Unit target, Skill sdo, int count) {
    if (!IsExsistUnit(target)) co_return;
    Attack attack(*this, current, target, sdo, count);
    co_await attack.run();
}

Attack::Attack(TurnBaseBattleController& battle, Unit attacker, Unit target, Skill skill, int number)
    : battle(battle),
      attacker(attacker),
      target(target),
      skill(skill),
      number(number),
      attackerFigure(battle.GetUnit(attacker)),
      figure(battle.GetUnit(target)),
      own(attacker->SkillList.find([&](const auto& other) { return other->ID == skill->id; })),
      isAssist(skill->powerAD == 0 && skill->powerAP == 0),
      isHeal(!isAssist && skill->powerAP < 0),
      comboLeft(skill->combo) {}

Routine Attack::run() {
    battle.turnBaseBattleUI->AttackBegins(attackerFigure, figure);
    co_await showHitEffect();
    co_await hit();
    while (comboLeft >= 1 && target->hp >= 1 && !skill->IsPassive()) {
        comboLeft--;
        co_await battle.WaitForSecondsGame(0.2);
        co_await hit();
    }
    const auto trigger = [this](Condition condition) {
        followUps.addRange(battle.DepartureConditionBuff(attackerFigure, condition, skill, battle.NO_SKILL));
    };
    if (skill->target == 0) trigger(Condition::AnyToAlly);
    if (skill->target == 1) trigger(Condition::AnyToEnemy);
    if (skill->target == -1 && target == attacker) trigger(Condition::AnyToSelf);
    trigger(Condition::AnyAction);
    co_await battle.WaitForSecondsGame(0.19);
    co_await answer();
    if (battle.IsAllDead(1))
        co_await battle.finish(BATTLE_RESULT::WIN);
    else if (battle.IsAllDead(0))
        co_await battle.finish(BATTLE_RESULT::LOSE);
}

// Waits until the effect strikes. Some effects serve all targets of the skill at once, from the middle of the field.
Routine Attack::showHitEffect() {
    Ref<Object> effect = battle.showEffect("Effects/" + skill->prefabName, figure);
    if (!effect) effect = battle.showEffect("Effects/hit", figure);
    const Ref<EffectController> controller = effect ? effect->get<EffectController>() : nullptr;
    if (!controller) co_return;
    if (controller->IsSingleton) {
        if (number > 0) {
            effect->active(false);
            effect->destroy();
            co_return;
        }
        const Vec3 place = effect->position();
        effect->position({0, place.y, place.z});
    } else {
        impact = effect;
    }
    co_await battle.waitFor("the hit of an effect", [=] { return !controller || controller->isHit; });
}

Routine Attack::hit() {
    hpBefore = target->hp;
    bool isMiss = false;
    amount = BattleFormula::Damage(*attacker, *target, *skill, own ? own->Enhance : 0, attacker->final_skill_power(),
                                   isMiss);
    amount = isAssist ? 0 : std::max(amount, 1.0);
    if (isMiss && !isAssist && !isHeal) {
        battle.events.missed(*target);
        if (impact) impact->active(false);  // what strikes nobody bursts on nobody
        co_await battle.turnBaseBattleUI->ShowDamageObjectMiss(figure->object().worldPosition(), {1, 1, 1},
                                                               comboOffset(), 0.2f);
    } else {
        co_await takeEffect();
    }
    if (skill->spAdditive != 0) figure->DoCharge(-skill->spAdditive);
    if (isRevived) co_await revive();
    if (target->hp <= 0) co_await die();
}

// A buff has already brought the unit back; now it is shown.
Routine Attack::revive() {
    BuffManager::GetInstance()->RemoveBuff(target->key);
    target->mp = 0;
    battle.events.revived(*target);
    const int hp = std::exchange(target->hp, 0);
    figure->rest();  // falls
    co_await battle.WaitForSecondsGame(1.25);
    battle.showEffect("Effects/recover", figure);
    co_await battle.WaitForSecondsGame(1.25);
    battle.events.sound("heal");
    target->hp = hp;
    figure->rest();  // and stands again
    co_await battle.WaitForSecondsGame(1.25);
}

bool TurnBaseBattleController::mayAnswer() {
    if (answersLeft == 0) logWarning("The units answer each other without end.");
    return answersLeft-- > 0;
}

// Skills that buffs called for: first the attacker's, then the target's against the attacker.
Routine Attack::answer() {
    if (!attackerFigure || isAssist) co_return;
    for (const int id : followUps) {
        if (attacker->hp <= 0 || !battle.mayAnswer()) break;
        const Skill next = SkillData::GetInstance()->GetDataInfo(id);
        battle.showEffect("Effects/ding2", attackerFigure);
        co_await battle.WaitForSecondsGame(0.69);
        co_await battle.DoAction(next, attacker, next->target == -1 || next->num > 1 ? nullptr : target, true);
    }
    if (isHeal || target->hp < 1) co_return;
    for (const int id : counters) {
        if (attacker->hp <= 0 || !battle.mayAnswer()) break;
        const Skill next = SkillData::GetInstance()->GetDataInfo(id);
        if (next->target > 0) battle.showEffect("Effects/ding", figure);
        co_await battle.WaitForSecondsGame(0.69);
        co_await battle.DoAction(next, target, attacker, true);
    }
}
