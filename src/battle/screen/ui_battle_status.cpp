/*
 * Writes the current stats of a unit into labels, again on each frame, and lists the buffs of one
 * unit on request. A click on a status plate goes through OnBuffListClick() to the one manager,
 * which hands the unit to its own large status panel and builds a row for each visible buff.
 * Whether stats are shown is kept in the static IsShow, so a new manager starts as the last one
 * was left.
 */
#include "battle/screen/ui_battle_status.h"

#include "battle/buff_manager.h"
#include "battle/screen/buff_object.h"
#include "battle/turn_base_battle_controller.h"
#include "engine/base/reset.h"
#include "engine/base/rounding.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "masterdata/card_information.h"
#include "net/player_data.h"
#include "ui/tiles/rare_ground.h"

DEFINE_COMPONENT(UIBattleStatus)
DEFINE_COMPONENT(UIBattleStatusManager)

bool UIBattleStatusManager::IsShow = false;
// Set in onCreated(), so GetInstance() has nothing to give before a manager exists.
Ref<UIBattleStatusManager> UIBattleStatusManager::ins;
static const ResetStep reset([] { UIBattleStatusManager::IsShow = false; });

namespace {

constexpr int kForEver = 50;  // turns that no battle lasts

void show(UILabel& label, const std::string& text, double value, double base) {
    label.text(text);
    label.color(value > base ? Color{0.5f, 0.5f, 1, 1} : value < base ? Color{1, 0.5f, 0.5f, 1} : kWhite);
}

// Truncates before comparing, so the colour agrees with the number on screen: 120.7 on a base of
// 120 reads 120 and stays white, while 121.2 reads 121 and turns blue.
void showWhole(UILabel& label, double value, int base) {
    const int whole = truncateToInt(value);
    show(label, toText(whole), whole, base);
}

// Rates are fractions: 0.25 becomes 25 and gets a plus, zero gets no sign and a negative number
// brings its own. The base is rounded in the same way, so a difference too small to be displayed
// does not colour the label.
void showPercent(UILabel& label, double value, double base) {
    const double percent = roundTo(value * 100, 1);
    show(label, (percent > 0 ? "+" : "") + toText(percent) + "%", percent, roundTo(base * 100, 1));
}
// For rates without a base to compare with: the value is its own base, so the label is white.
void showPercent(UILabel& label, double value) { showPercent(label, value, value); }

// The casts matter, since 30 / 100 in whole numbers would be 0 instead of 0.3. A whole of 0 gives
// an empty bar instead of a division by zero.
float share(int part, int whole) { return whole > 0 ? float(part) / float(whole) : 0; }

}  // namespace

void UIBattleStatus::refresh() {
    // This runs on each frame, also while no unit has been assigned yet.
    if (!Unit || !Unit->Data) return;
    const BattleUnitData& unit = *Unit->Data;
    showWhole(*atk, unit.final_atk(), unit.atk);
    showWhole(*def, unit.final_def(), unit.def);
    showWhole(*mag, unit.final_mag(), unit.mag);
    showWhole(*mdef, unit.final_mdef(), unit.mdef);
    showWhole(*agi, unit.final_agi(), unit.agi);
    showPercent(*cri, unit.final_cri_rate(), unit.cri_rate());
    // The one slot criReduce decides for the whole rest: a layout that fills it must fill the
    // slots used below as well, as they are not tested.
    if (!criReduce) return;  // a plate has room for the most important ones only
    showPercent(*criReduce, unit.final_cri_rate_reduce());
    showPercent(*criDmg, unit.final_cri_dmg_rate());
    showPercent(*criDmgReduce, unit.final_cri_dmg_reduce());
    showPercent(*skillPower, unit.final_skill_power());
    showPercent(*skillPowerReduce, unit.final_skill_power_reduce());
    showPercent(*damageReduceRate, unit.final_damage_reduce_rate());
    showPercent(*damageReduceRateReduce, unit.final_damage_reduce_rate_reduce());
    showPercent(*peneration, unit.final_penetration_reduce_rate());
    showPercent(*hitRate, unit.final_hit_rate());
    showPercent(*fleeRate, unit.final_flee_rate());
    unitName->text(unit.Name);
    unitLevel->text(format("Lv. {0}", unit.level));
    health->text(format("{0} / {1}", unit.hp, unit.maxHp));
    healthBar->value(share(unit.hp, unit.maxHp));
    points->text(format("{0} / 100", unit.mp));
    pointsBar->value(share(unit.mp, 100));
}

// Needs Unit and its data, which refresh() can do without; ShowBuff() therefore assigns Unit
// first. A unit that belongs to no player gets no profile.
void UIBattleStatus::ShowFace() const {
    const auto card = TurnBaseBattleController::Instance->GetSkinInfoOverride(Unit->Data);
    const auto owner = Unit->Data->playerDataRef;
    cardFace->Setup_small(card, owner ? owner->profile : nullptr);
    showRareGround(ground, Unit->Data->rare);
    SerialDataInfo::GetRareBorder(borderIcon, Unit->Data->rare);
}

void UIBattleStatus::OnBuffListClick() {
    // TurnCount starts at 0, so clicks have no effect until the first turn is counted.
    if (Unit && TurnBaseBattleController::Instance->TurnCount != 0)
        UIBattleStatusManager::GetInstance()->ShowBuff(Unit);
}

void UIBattleStatusManager::onFirstFrame() {
    show(IsShow);
    // BuffObject is the template that ShowBuff() copies, which is why each copy is switched on
    // there.
    BuffObject->object().active(false);
}

void UIBattleStatusManager::show(bool on) {
    IsShow = on;
    object().active(on);
    showBtn->active(!on);
}

void UIBattleStatusManager::ShowBuff(Ref<UIBattleUnit> unit) {
    // Rows of the unit shown before must go, or the lists of both would be mixed.
    for (const Ref<UIBuffInfo>& row : listObjs)
        if (row) row->object().active(false), row->object().destroy();
    listObjs.clear();
    details->Unit = unit;
    details->ShowFace();
    BuffList->active(true);
    for (const Shared<Buff>& buff : unit->Data->buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        // Buffs without master data or marked invisible get no row.
        if (!info || info->invisible) continue;
        Object& object = BuffObject->object().copy(BuffGrid->object());
        object.active(true);
        UIBuffInfo& row = componentOf<UIBuffInfo>(object);
        listObjs.add(row);
        ::BuffObject::showIcon(*info, row.BuffIcon);
        row.BuffName->text(info->GetName());
        row.BuffName->color({1, 1, 0.5f, 1});
        row.BuffInfo->text(info->GetInfo());
        // 50 turns are still written as a number, 51 become the sign for endless.
        row.Trun->text(buff->LeftTurn > kForEver ? Text("∞") : Text(toText(buff->LeftTurn)));
        row.Stack->text(buff->Stack);
    }
    // Asks the rows and not the unit's buffs: a unit with nothing but invisible buffs counts as
    // having none.
    nothingLasts->active(listObjs.empty());
    BuffGrid->requestLayout();
    // The list may still be scrolled from the unit before.
    if (UIScrollView* const view = BuffGrid->object().getInParents<UIScrollView>()) view->resetPosition();
}
