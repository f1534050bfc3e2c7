/*
 * Fills the labels and the icon of one effect from its record and, if there is one, the running
 * buff. Setup_byId() passes a record alone, so its full duration is shown; with a buff it is the
 * turns left. Where no record is found, ResetUI() puts question marks and the default icon.
 */
#include "ui/marks/battle_buff.h"

#include "battle/buff_manager.h"
#include "core/file_manager.h"
#include "masterdata/config_data.h"

DEFINE_COMPONENT(BattleBuff)

void BattleBuff::Setup_byId(int id) { Setup(BuffData::GetInstance()->GetDataInfo(id), nullptr); }

void BattleBuff::Setup(Shared<BuffData::Information> info, const Shared<Buff>& buff) {
    if (!info && buff) info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
    if (!info) return ResetUI();
    constexpr int kShownTurns = 256;  // more is as good as for ever
    BuffName->text(info->GetName());
    BuffInfo->text(info->GetInfo());
    if (buff) Stack->text(buff->Stack);
    MaxStack->text(info->maxStack);
    const int turns = buff ? buff->LeftTurn : info->turn;
    // 256 turns are still written as a number, 257 as "--".
    Turn->text(turns > kShownTurns ? Text("--") : Text(toText(turns)));
    if (!info->GetSprite(Sprite)) SetDefaultIcon();
}

void BattleBuff::ResetUI() {
    BuffName->text("??");
    Turn->text("??");
    for (UILabel* const l : {&*BuffInfo, &*Stack, &*MaxStack}) l->text("");
    SetDefaultIcon();
}

void BattleBuff::SetDefaultIcon() {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    Sprite->atlas(FileManager::LoadIcon(config.GetConfig("4_battle_default_buff_bundle"),
                                        config.GetConfig("4_battle_default_buff_atlas")));
    Sprite->spriteName(config.GetConfig("4_battle_default_buff_icon"));
    // Hides the sprite if the configured icon does not give a valid one.
    Sprite->object().active(Sprite->isValid());
}
