/*
 * Carries out one hit on the target: takeEffect gives the first buffs, branches into assist, heal
 * or damage, then adds shields and changes the remaining buffs. The steps share the hit's strength
 * through `amount`: the formulas set or scale it, the skill's script may replace it, and drain
 * reads what is left. Skills that the two sides will answer with gather in followUps and counters.
 * Random draws are spread over these steps, so moving one step past another changes which draw
 * each of them gets.
 */
#include "battle/attack.h"
#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/screen/actor_3d.h"
#include "core/caption.h"
#include "engine/base/rounding.h"
#include "masterdata/card_information.h"

// What a hit does that did not miss. Draws and log entries in a fixed order.

namespace {

constexpr int kIgnoresElements = 64021;  // the only skill that does

// Each of the three elements is strong against the next one.
bool isStrong(int element, int against) { return element >= 0 && element <= 2 && against == (element + 1) % 3; }

}  // namespace

Routine Attack::takeEffect() {
    if (skill->cdTimeReset > 0) attacker->stayTurn = 0;
    // These are given before the branch, so lockHP can already find them on the target during this
    // same hit. The buffs in skill->buf come only after it, in changeBuffs.
    giveBuffs(skill->bufFirst, 0);
    // An assist shows no number: the script runs for its own effects, and the points that
    // afterScript returns are dropped.
    if (isAssist) {
        afterScript();
        co_await battle.WaitForSecondsGame(0.25);
    } else if (isHeal) {
        co_await heal();
    } else {
        co_await damage();
    }
    if (skill->shieldTargetAD > 0 || skill->shieldTargetAP > 0)
        BattleFormula::AddShield(*attacker, *target, skill->shieldTargetAD, skill->shieldTargetAP, *skill);
    changeBuffs();
}

Routine Attack::heal() {
    // The formula returns heals as negative numbers. The minus makes amount positive for the
    // script, the log and the display, and DoDamage below gets it negated again. An attacker
    // without the skill in its own list heals at level 1.
    amount = -BattleFormula::Heal(*attacker, *target, *skill, attacker->final_skill_power(), own ? own->Enhance : 1);
    const int points = afterScript();
    battle.events.healed(*target, points);
    figure->DoDamage(-double(points));
    counters.addRange(battle.DepartureConditionBuff(figure, Condition::BeenHeal, skill, battle.NO_SKILL));
    co_await battle.turnBaseBattleUI->ShowDamageObject(points, TurnBaseBattleUIBase::kHealthColor, "",
                                                       figure->object().worldPosition(), 1, {}, false, 0.25f);
}

// Takes amount as it stands at the start and passes it through the critical and element factors,
// the script and the lock, in that order. The lock cuts only `points`; amount keeps the uncut
// value, and drain works from that.
Routine Attack::damage() {
    bool isCritical = false;
    std::string elementText;
    Color elementColor{0.314f, 0.271f, 1, 1};
    amount = multipliedDamage(isCritical, elementText, elementColor);
    co_await battle.WaitForSecondsGame(0.25);
    figure->flinch();
    if (figure->model) co_await figure->model->DoAnimate("BeenAttacked");
    const int points = lockHP(afterScript());
    battle.turnBaseBattleUI->ShowDamageObject(points, kWhite, elementText, elementColor,
                                              figure->object().worldPosition(), 1, comboOffset(), isCritical);
    // A wounded unit gains the share of its health that it loses.
    figure->DoCharge(-BattleFormula::ToInt(double(points) / target->maxHp * 100));
    // Negative values give, in DoCharge as in DoDamage: 30 points against a maxHp of 120 have just
    // charged the target with 25.
    isRevived = figure->DoDamage(points, isCritical);
    battle.events.damaged(*target, points);
    if (!hasCried) figure->PlayCVWound();
    hasCried = true;
    if (BuffManager::GetInstance()->GetBuffCount(target->key, BuffId::GUARD) > 0)
        battle.showEffect("Effects/def", figure);
    if (BuffManager::GetInstance()->GetBuffCount(target->key, BuffId::SHIELD) > 0)
        battle.showEffect("Effects/shield", figure);
    // Tests amount, not points: a script that sets it to 0 lets the target sleep on.
    if (amount > 0 && BuffManager::GetInstance()->RemoveBuff(target->key, BuffId::SLEEP)) figure->RefreshBuff();
    co_await drain();
    counters.addRange(battle.DepartureConditionBuff(figure, Condition::BeenAttack, skill, battle.NO_SKILL));
}

double Attack::multipliedDamage(bool& isCritical, std::string& elementText, Color& elementColor) {
    // For example, 100 with a critical rate of 1.2 becomes about 120, and a strong element makes
    // that about 150, a weak one about 90.
    double damage = amount;
    const float rate = BattleFormula::GetCriticalRate(*attacker, *target, *skill);
    isCritical = rate > 1;
    if (isCritical) damage *= rate;
    // Leaves after the critical factor but before the elements, and so also without the lower
    // limit of 1 at the end.
    if (skill->id == kIgnoresElements) return damage;
    if (isStrong(attacker->elem, target->elem)) {
        damage *= 1.25;
        elementText = Caption::Get("x_btSettle_element_damage_up");
        elementColor = {0.5f, 0.5f, 1, 1};
    } else if (isStrong(target->elem, attacker->elem)) {
        damage *= 0.75;
        elementText = Caption::Get("x_btSettle_element_damage_down");
        elementColor = {1, 0.5f, 0.5f, 1};
    }
    return damage <= 0 ? 1 : damage;
}

// The skill's own script may change the amount.
int Attack::afterScript() {
    int damage = 0;
    // The script gets the amount without its fraction. Its own number counts only if the call
    // returns true; otherwise amount keeps its fraction until the conversion below.
    if (!skill->func.empty() && battle.lua.CallSkillFunc(skill->func, battle.TurnCount, attacker->number,
                                                         target->number, truncateToInt(amount), damage))
        amount = damage;
    return BattleFormula::ToInt(amount);
}

// Some buffs may leave a unit with its last point.
int Attack::lockHP(int damage) {
    for (const Shared<Buff>& buff : target->buffs()) {
        // Only a blow that would take all remaining health is cut, and only if the unit had at
        // least 2 points at this hit. With 40 left, 55 damage becomes 39.
        if (!BuffId::HP_LOCK.holds(buff->BuffID) || damage < target->hp || hpBefore < 2) continue;
        // Drawn before the lookup, so a buff without data uses up a draw as well. Each further
        // lock buff draws again until one holds.
        const float draw = BattleFormula::RandomRange_float(0, 1);
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        if (!info || !(draw <= info->condHP)) continue;
        battle.events.locksHP(*target, *info);
        return target->hp - 1;
    }
    return damage;
}

// The attacker takes a part of the damage for itself.
Routine Attack::drain() {
    if (attacker->hp < 1 || !attackerFigure) co_return;
    const Vec3 place = attackerFigure->standsAt();
    if (skill->drawHP > 0) {
        // A drawHP of 0.5 on an amount of 40 heals the attacker by 20. drawMP below turns the same
        // amount into charge.
        const float points = float(skill->drawHP) * float(amount);
        co_await battle.WaitForSecondsGame(0.5);
        battle.events.sound("heal");
        attackerFigure->DoDamage(-points);
        co_await battle.turnBaseBattleUI->ShowDamageObject(truncateToInt(points), TurnBaseBattleUIBase::kHealthColor,
                                                           "", place, 0.7f, {0, -50, 0}, false, 0.75f);
    }
    if (skill->drawMP > 0) {
        const float points = float(skill->drawMP) * float(amount);
        battle.events.sound("draw");
        attackerFigure->DoCharge(-BattleFormula::ToInt(points));
        co_await battle.turnBaseBattleUI->ShowDamageObject(
            truncateToInt(points), TurnBaseBattleUIBase::kSkillPointColor, "", place, 0.5f, {0, 50, 0}, false, 0.75f);
    }
}

void Attack::changeBuffs() {
    giveBuffs(skill->buf, skill->bufRate);
    for (const int id : skill->bufReduce) {
        if (!BuffManager::GetInstance()->RemoveBuff(target->key, id)) continue;
        figure->RefreshBuff();
        if (const auto info = BuffData::GetInstance()->GetDataInfo(id)) battle.events.lostBuff(*target, *info);
    }
    // Asked after the buffs have changed. The attacker's side passes the skill's id, the target's
    // side the same id negated.
    followUps.addRange(battle.DepartureConditionBuff(attackerFigure, Condition::Skill, skill, skill->id));
    counters.addRange(battle.DepartureConditionBuff(figure, Condition::Skill, skill, -skill->id));
}

// rate: above 0, in place of each buff's own chance.
void Attack::giveBuffs(const List<int>& ids, double rate) {
    const auto card = ids.empty() ? nullptr : CardData::GetInstance()->GetDataInfo(target->id);
    for (const int id : ids) {
        // A resisted buff is skipped before its draw, so it shifts the draws of those behind it. A
        // target without card data resists nothing.
        if (card && card->bufResist.contains(id)) continue;
        const auto info = BuffData::GetInstance()->GetDataInfo(id);
        // With a rate of 0.3, draws up to 0.3 give the buff. This draw is made even if the buff
        // has no data; the other branch needs the data to ask for its chance.
        const bool isGiven =
            rate > 0 ? rate >= BattleFormula::RandomRange_double(0, 1) : info && info->TriggerBuff_random();
        if (!info || !isGiven) continue;
        BuffManager::GetInstance()->AddBuff(target->key, id, attacker->key, info->maxStack, info->turn, 1);
        figure->RefreshBuff();
        battle.events.gotBuff(*target, *info);
    }
}
