/*
 * Writes a unit's stats and buffs onto a page when it is opened. The values are read once, so
 * later changes in the unit show only after another Open. Buff rows are copied from a template
 * that stays hidden, and those of the previous call are removed first.
 */
#include "battle/screen/info_panel.h"

#include "battle/battle_unit_data.h"
#include "battle/buff_manager.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"

DEFINE_COMPONENT(InfoPanel)

static void showStat(UILabel& label, int base, double now) {
    // A base of 100 stays white at 100, turns blue at 120 and red at 80.
    const bool isChanged = now != base;
    label.text(isChanged ? toText(now) : toText(base));
    label.color(!isChanged ? kWhite : now > base ? Color{0, 0, 1, 1} : Color{1, 0, 0, 1});
}

void InfoPanel::Open(Ref<BattleUnitData> unit) {
    for (const Ref<BattleBuff>& row : Buffs)
        if (row) row->object().active(false), row->object().destroy();
    Buffs.clear();
    rowTemplate->object().active(false);
    object().active(true);
    Lv->text(format("Lv. {0}", unit->level));
    Name->text(unit->Name);
    HP->text(format("{0} / {1}", unit->hp, unit->maxHp));
    MP->text(unit->mp);
    DEX->text("100");
    showStat(*ATK, unit->atk, unit->final_atk());
    showStat(*DEF, unit->def, unit->final_def());
    showStat(*MAG, unit->mag, unit->final_mag());
    showStat(*MDEF, unit->mdef, unit->final_mdef());
    showStat(*AGI, unit->agi, unit->final_agi());
    for (const Shared<Buff>& buff : unit->buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        // A buff without master data gets no row.
        if (!info) continue;
        logInfo(format("[buff] {0} stack:{1} trun:{2}", info->GetName(), buff->Stack, buff->LeftTurn));
        Object& row = rowTemplate->object().copy(grid->object());
        row.active(true);
        Buffs.add(componentOf<BattleBuff>(row));
        Buffs.items().back()->Setup(nullptr, buff);
    }
    // Laid out once, after all rows are in.
    grid->requestLayout();
}
