/*
 * Shows a unit's name, life, points, shield and buffs, and takes the tap that picks it as a
 * target. fillPlate() needs Data to be set: it writes the lasting facts, starts the figure and
 * ends with refresh(), which writes what changes in battle. RefreshBuff() rebuilds the buff icons
 * separately. OnSelect() stores the picked unit for whoever is choosing, and closes the panel.
 */
#include "battle/battle_events.h"
#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/screen/battle_cut_controller.h"
#include "battle/screen/buff_object.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/screen/ui_battle_status.h"
#include "battle/turn_base_battle_controller.h"
#include "core/file_manager.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_container.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"

DEFINE_COMPONENT(BuffObject)
DEFINE_COMPONENT(UIBattleShield)

namespace {
constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1}, kBehind{0.5f, 0.5f, 0.66f, 1};

Text config(const std::string& key) { return ConfigStringData::GetInstance()->GetConfig(key); }
}  // namespace

// GetSprite() tells whether the buff's own picture could be set; if not, the bundle, atlas and
// sprite name of a default icon come from the configuration.
void BuffObject::showIcon(const BuffData::Information& info, const Ref<UISprite>& icon) {
    if (info.GetSprite(icon)) return;
    icon->object().active(true);
    icon->atlas(FileManager::LoadIcon(config("4_battle_default_buff_bundle"), config("4_battle_default_buff_atlas")));
    icon->spriteName(config("4_battle_default_buff_icon"));
}

void UIBattleUnit::fillPlate() {
    if (!Sprite) return;
    const BattleUnitData& unit = *Data;
    NameLabel->text(unit.Name);
    TitleLabel->text(unit.infoRef ? unit.infoRef->GetTitle() : "");
    Lv->text(format("Lv. {0}", unit.level));
    Elemental->spriteName(toText(unit.elem));
    // The unit's own border goes first. Without info, without a border name or when GetBorder()
    // fails, the border for its rarity is used. The order of the checks keeps a null infoRef from
    // being read.
    if (Border &&
        !(unit.infoRef && !unit.infoRef->borderName.empty() && unit.infoRef->GetBorder(Ref<UISprite>(Border))))
        SerialDataInfo::GetSprite(Ref<UISprite>(Border), config(format("ui_border_rare_atlas_{0}", unit.rare)),
                                  config(format("ui_border_rare_sprite_{0}", unit.rare)));
    StatusPanel->Unit = this;
    actionObject->BattleUnitData = Data;
    showFigure();
    if (!unit.hasUltimateSkill()) {
        MPBar->object().active(false);
        MPBar = nullptr;
    }
    refresh();
}

void UIBattleUnit::refresh() {
    if (!Data || !HPBar) return;
    const int shield = BuffManager::GetInstance()->GetBuffCount(Data->key, BuffId::SHIELD);
    // A fallen unit shows no shield, even if stacks of the buff are still counted for it.
    if (Data->hp > 0 && shield >= 1) {
        Shield->Open();
        Shield->Label->text(shield);
    } else {
        Shield->Close();
    }
    HP->text(format("{0} / {1}", Data->hp, Data->maxHp));
    // The casts matter: 150 of 600 gives 0.25, where whole numbers would give 0. With maxHp at 0
    // the bar is empty and nothing is divided.
    HPBar->value(Data->maxHp > 0 ? float(Data->hp) / float(Data->maxHp) : 0);
    MPBar->value(float(Data->mp) / 100);
    MpFull->active(MPBar && Data->mp == 100);
    StatusPanel->object().active(UIBattleStatusManager::IsShow);
    const Color look = Data->hp > 0 ? kWhite : kGrey;
    for (UIWidget* part : std::initializer_list<UIWidget*>{Elemental.get(), Border.get(), NameLabel.get(),
                                                           TitleLabel.get(), HP.get(), Lv.get()})
        if (part) part->color(look);
    // isDark changes only the figure and wins over the grey of a fallen unit; the labels above
    // keep look.
    tint(isDark ? kBehind : look);
}

// Name and level stand below each other, and life has the whole plate, so that all can still be read.
void UIBattleUnit::closeUp(float size) {
    constexpr float kReadable = 20.f / 28;
    if (!titles) return;
    titles->flow = UIStack::Flow::Column;
    titles->gap = 0;
    titles->height(66);
    Elemental->object().position({-74, 38});
    HP->width(210);
    for (Object* const part : {&HP->object(), &HPBar->object(), MPBar ? &MPBar->object() : nullptr, MpFull.get()})
        if (part) part->position({0, part->position().y});
    // Makes up for a small view but never shrinks: with size 0.5 and a parent scale of 1 the
    // factor is 0.714 / 0.5, about 1.43, while size 1 would give 0.714 and is raised to 1.
    for (Object* const part : {plate.get(), &StatusPanel->object()})
        part->scale(std::max(1.f, kReadable / (size * plate->parent()->scale().x)));
}

void UIBattleUnit::RefreshBuff() {
    if (!buffObj) return;
    // Works on a copy of the child list, since destroying icons may change the list itself.
    // buffObj is the pattern for the copies below and has to survive.
    for (Object* icon : std::vector<Object*>(Buffs->children()))
        if (icon != &buffObj->object()) icon->active(false), icon->destroy();
    for (const Shared<Buff>& buff : Data->buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        if (!info || info->invisible) continue;
        Object& icon = buffObj->object().copy(Ref<Object>(Buffs));
        icon.name(format("buff_{0}", info->id));
        icon.active(true);
        const BuffObject& shown = componentOf<BuffObject>(icon);
        shown.stack->text(buff->Stack > 1 ? toText(buff->Stack) : "");
        BuffObject::showIcon(*info, Ref<UISprite>(shown.Icon));
    }
}

void UIBattleUnit::OnSelect() {
    TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    const Ref<BattleUnitData> asked = screen.GetBattleCommandCurrent();
    // The tap counts only while a unit is asked for a target, the panel is open, this unit belongs
    // to the team on offer and it is alive.
    if (!asked || !screen.TargetSelectPanelIsShow() || Data->Team != screen.GetTargetSelectPanelTeam() || Data->hp <= 0)
        return;
    BattleEvents::sound("click");
    (screen.GetTargetSelectPanelIsGuildSkill() ? UIBattleGuildSkill::NextTarget : asked->NextTarget) = Data;
    screen.CloseTargetSelectPanel();
}
