/*
 * Ties units to their figures on the field and changes their points. AddUnit enters a figure in
 * the shared list, which FindUnit and the removers search. Damage passes through the shield first,
 * then lowers health; at 0 a reviving buff is tried before the unit dies. A fallen unit keeps its
 * figure until it is removed.
 */
#include "battle/ui_battle_unit.h"

#include <algorithm>

#include "battle/battle_data_cache.h"
#include "battle/battle_formula.h"
#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/screen/battle_cut_controller.h"
#include "battle/screen/buff_object.h"
#include "battle/screen/ui_battle_status.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "engine/base/reset.h"
#include "engine/base/rounding.h"
#include "engine/random/random.h"

DEFINE_COMPONENT(UIBattleUnit)

List<Ref<UIBattleUnit>> UIBattleUnit::all;
static const ResetStep reset(UIBattleUnit::ResetList);

Ref<UIBattleUnit> UIBattleUnit::AddUnit(Ref<Object> module, Ref<Object> position, Ref<BattleUnitData> btData) {
    Object& object = module ? module->copy(position) : Object::make("Unit", position);
    object.scale(1);
    object.active(true);
    UIBattleUnit& figure = object.getOrAdd<UIBattleUnit>();
    figure.Data = btData;
    figure.fillPlate();
    all.add(figure);
    // Takes down the points as they are on arrival. The unit and the report hold the same entry.
    btData->restPoint = New<RestPointLog>(btData->id, btData->Team, btData->hp, btData->maxHp, btData->assetID,
                                          btData->wave_id, btData->battle_id);
    BattleDataCache::restPoint.add(btData->restPoint);
    return figure;
}

Ref<UIBattleUnit> UIBattleUnit::FindUnit(Ref<BattleUnitData> bu) {
    return all.find([&](const Ref<UIBattleUnit>& figure) { return figure->Data == bu; });
}

void UIBattleUnit::remove(const std::function<bool(const UIBattleUnit&)>& test) {
    all.removeIf([&](const Ref<UIBattleUnit>& figure) {
        if (!test(*figure)) return false;
        figure->object().destroy();
        return true;
    });
}

void UIBattleUnit::RemoveDeadUnit(int team) {
    remove([&](const UIBattleUnit& figure) { return figure.Data->hp <= 0 && figure.Data->Team == team; });
}

void UIBattleUnit::RemoveStageUnit() {
    remove([](const UIBattleUnit&) { return true; });
}

void UIBattleUnit::ResetList() { all.clear(); }

// A figure destroyed by other means must leave the list too, or FindUnit would still look at it.
void UIBattleUnit::onDestroyed() { all.remove(this); }

bool UIBattleUnit::DoDamage(double dmg, bool) {
    // Reckoned in 64 bits, so a huge hit or healing cannot overflow before the result is limited
    // to full health.
    const int64_t left = Data->hp - int64_t(BattleFormula::ToInt(DoShield(dmg)));
    if (left > 0) return Data->hp = int(std::min<int64_t>(left, Data->maxHp)), false;
    if (revive()) return true;
    die();
    return false;
}

void UIBattleUnit::DoBuffDamage(double dmg) {
    const int64_t left = Data->hp - int64_t(BattleFormula::ToInt(DoShield(dmg)));
    // At 30 health a loss of 50 gives -20, which is raised to 1.
    Data->hp = int(std::min<int64_t>(std::max<int64_t>(left, 1), Data->maxHp));
}

// At 95 points, -10 would give 105 and is held at 100; a cost above what is there ends at 0.
void UIBattleUnit::DoCharge(int mp) { Data->mp = int(std::clamp<int64_t>(int64_t(Data->mp) - mp, 0, 100)); }

// What the shield lets through. It loses whole points only: a hit of 10.6 takes 10.
double UIBattleUnit::DoShield(double dmg) {
    // Healing arrives as negative damage and must not wear down the shield.
    if (!(dmg > 0)) return dmg;
    BuffManager& buffs = *BuffManager::GetInstance();
    const int points = buffs.GetBuffCount(Data->key, BuffId::SHIELD);
    if (points < 1) return dmg;
    buffs.RemoveBuffStack(Data->key, BuffId::SHIELD, truncateToInt(dmg));
    // With 4 points of shield, a hit of 10.6 lets 6.6 through; with 20 points nothing gets through
    // and 10 are used up.
    return points >= dmg ? 0 : dmg - points;
}

bool UIBattleUnit::revive() {
    for (const Shared<Buff>& buff : Data->buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        // The first buff of the reviving kind decides; its health share sets what the unit comes
        // back with, so 0.5 of 2000 gives 1000.
        if (!info || !BuffId::REVIVE.holds(info->id)) continue;
        Data->hp = truncateToInt(info->hp * Data->maxHp);
        Data->mp = 0;
        BuffManager::GetInstance()->RemoveBuff(Data->key);
        return true;
    }
    return false;
}

void UIBattleUnit::die() {
    Data->hp = 0;
    Data->mp = 0;
    BuffManager::GetInstance()->RemoveBuff(Data->key);
}

void UIBattleUnit::speak(std::string_view line) {
    // Without a clip for this voice and line the unit stays silent.
    if (const auto clip = FileManager::LoadCV(Data->cv, line)) CVManager::GetManager()->PlayVoice(clip);
}

void UIBattleUnit::PlayCVAttack() {
    constexpr std::string_view kLines[] = {"voice-02", "voice-03", "voice-05"};
    speak(kLines[Random::range(0, 3)]);
}

void UIBattleUnit::PlayCVWound() {
    if (Random::range(0, 2) == 0) speak("voice-04");
}
