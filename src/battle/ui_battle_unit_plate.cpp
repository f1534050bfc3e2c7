#include "battle/battle_events.h"
#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/guild_skill_manager.h"
#include "battle/screen/buff_object.h"
#include "battle/turn_base_battle_controller.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/figure/figure.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_container.h"
#include "engine/tween/tween_place.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "ui/movers/tween_shake.h"

DEFINE_COMPONENT(BuffObject)
DEFINE_COMPONENT(UIBattleShield)

namespace {
constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1};
constexpr Vec3 kStep{90, 0, 0};  // towards the other side

Text config(const std::string& key) { return ConfigStringData::GetInstance()->GetConfig(key); }
}  // namespace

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
    if (Border &&
        !(unit.infoRef && !unit.infoRef->borderName.empty() && unit.infoRef->GetBorder(Ref<UISprite>(Border))))
        SerialDataInfo::GetSprite(Ref<UISprite>(Border), config(format("ui_border_rare_atlas_{0}", unit.rare)),
                                  config(format("ui_border_rare_sprite_{0}", unit.rare)));
    Sprite->data(FileManager::LoadSkeletonAsset(unit.SkeletonBundlePath, unit.SkeletonPath));
    if (!unit.SkeletonSkin.empty()) Sprite->skin(unit.SkeletonSkin);
    if (!unit.hasUltimateSkill()) {
        MPBar->object().active(false);
        MPBar = nullptr;
    }
    rest();
    refresh();
}

void UIBattleUnit::refresh() {
    if (!Data || !HPBar) return;
    const int shield = BuffManager::GetInstance()->GetBuffCount(Data->key, BuffId::SHIELD);
    if (Data->hp > 0 && shield >= 1) {
        Shield->Open();
        Shield->Label->text(shield);
    } else {
        Shield->Close();
    }
    HP->text(format("{0} / {1}", Data->hp, Data->maxHp));
    HPBar->value(Data->maxHp > 0 ? float(Data->hp) / float(Data->maxHp) : 0);
    MPBar->value(float(Data->mp) / 100);
    MpFull->active(MPBar && Data->mp == 100);
    const Color tint = Data->hp > 0 ? kWhite : kGrey;
    for (UIWidget* part : std::initializer_list<UIWidget*>{Elemental.get(), Border.get(), NameLabel.get(),
                                                           TitleLabel.get(), HP.get(), Lv.get()})
        if (part) part->color(tint);
    if (Sprite->color() != tint) Sprite->color(tint);
}

void UIBattleUnit::RefreshBuff() {
    if (!buffObj) return;
    for (Object* icon : std::vector<Object*>(Buffs->children()))
        if (icon != &buffObj->object()) icon->active(false), icon->destroy();
    for (const Shared<Buff>& buff : Data->buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        if (!info || info->invisible) continue;
        Object& icon = buffObj->object().copy(Ref<Object>(Buffs));
        icon.name(format("buff_{0}", info->id));
        icon.active(true);
        const BuffObject& shown = *icon.get<BuffObject>();
        shown.stack->text(buff->Stack > 1 ? toText(buff->Stack) : "");
        BuffObject::showIcon(*info, Ref<UISprite>(shown.Icon));
    }
}

void UIBattleUnit::OnSelect() {
    TurnBaseBattleUIBase& screen = *TurnBaseBattleController::Instance->turnBaseBattleUI;
    const Ref<BattleUnitData> asked = screen.GetBattleCommandCurrent();
    if (!asked || !screen.TargetSelectPanelIsShow() || Data->Team != screen.GetTargetSelectPanelTeam() || Data->hp <= 0)
        return;
    BattleEvents::sound("click");
    (screen.GetTargetSelectPanelIsGuildSkill() ? UIBattleGuildSkill::NextTarget : asked->NextTarget) = Data;
    screen.CloseTargetSelectPanel();
}

void UIBattleUnit::play(std::string_view animation, bool loops) {
    if (Sprite && Sprite->hasAnimation(animation)) Sprite->play(0, animation, loops);
}

void UIBattleUnit::act() {
    play(ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_ATK, false);
    if (Sprite)
        TweenPosition::Begin(Sprite->object(), 0.15f, Data->Team == 0 ? kStep : kStep * -1).ignoresTimeScale = false;
}

void UIBattleUnit::jumpTo(const UIBattleUnit& target) {
    if (!Sprite) return;
    Sprite->sortingOrder(2);
    const Vec3 place = target.object().worldPosition() + Vec3(Data->Team == 0 ? -180 : 180, 0, 0);
    TweenPosition::Begin(Sprite->object(), 0.12f, place, true).ignoresTimeScale = false;
}

void UIBattleUnit::rest() {
    if (!Sprite) return;
    Sprite->sortingOrder(1);
    idle();
    TweenPosition::Begin(Sprite->object(), 0.15f, {}).ignoresTimeScale = false;
}

void UIBattleUnit::idle() {
    const bool lives = Data->hp > 0;
    play(lives ? ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE : ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_DEAD,
         lives);
}

void UIBattleUnit::flinch() {
    play(ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WOUND, false);
    shake(0.23f, 50);
    if (Sprite) callLater("idle", 0.5, [this] { idle(); });
}

void UIBattleUnit::shake(float seconds, float radius) {
    if (Sprite) TweenShake::Begin(Sprite->object(), seconds, radius, 1).ignoresTimeScale = false;
}

void UIBattleUnit::leave(float seconds) {
    if (Sprite) TweenPosition::Begin(object(), seconds, object().position() - Vec3(0, 500, 0)).ignoresTimeScale = false;
}
