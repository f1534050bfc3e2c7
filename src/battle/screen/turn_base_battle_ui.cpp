#include "battle/screen/turn_base_battle_ui.h"

#include "battle/battle_data_cache.h"
#include "battle/battle_events.h"
#include "battle/ui_battle_unit.h"
#include "core/caption.h"
#include "core/file_manager.h"
#include "engine/template/template.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(TurnBaseBattleUI)

namespace {

constexpr int kMostLines = 7;

// The battle's tempo holds for everything that moves in it.
template <class T>
void inBattleTime(T& tween) {
    tween.ignoresTimeScale = false;
}

}  // namespace

void TurnBaseBattleUI::onFirstFrame() {
    LogObject::Logs = nullptr;
    enemyGridOriginPos = EnemyGrid->object().position();
    BGOriginPos = BG->position();
}

void TurnBaseBattleUI::SetEnableFadeOut(bool enable) {
    if (TweenAlpha* const tween = fadeOut->get<TweenAlpha>()) tween->enabled(enable);
}

void TurnBaseBattleUI::SetTurnPanelLabel(const std::string& text) {
    TurnPanelLabel->text(Caption::Get("4_btLog_turnStart", text));
}

// A scene of several layers, or a single picture.
void TurnBaseBattleUI::SetBGTexture(const Text& mapBG) {
    if (!BG || mapBG.empty()) return;
    const auto layers = FileManager::LoadTemplate("bg", mapBG);
    const auto picture = layers ? nullptr : FileManager::LoadBG(mapBG);
    if (!layers && !picture) return;
    for (Object* old : std::vector<Object*>(BG->children())) old->active(false), old->destroy();
    if (layers)
        layers->make(Ref<Object>(BG));
    else
        Object::make("picture", Ref<Object>(BG)).add<UITexture>().mainTexture(picture);
}

void TurnBaseBattleUI::PrintLog(const std::string& msg, Color color) {
    if (!LogObjectTemplate) return;
    if (LogObject::Logs.count() >= kMostLines) LogObject::Logs[0]->Remove();
    Object& line = LogObjectTemplate->object().copy(Logs->object());
    line.position({-500, 0, 0});
    LogObject& shown = *line.get<LogObject>();
    shown.Text->text(msg);
    shown.Back->color({color.r / 2, color.g / 2, color.b / 2, 0.67f});
    line.active(true);
    Logs->requestLayout();
}

Routine TurnBaseBattleUI::QuickMsg() {
    co_await Wait::frame();
    if (!popUpNoReply || BattleDataCache::autoContinuousCounter < 1) co_return;
    popUpNoReply->QuickMsg(Caption::Get("4_battle_autoContinuousCounter", BattleDataCache::autoContinuousCounter));
    co_await Wait::seconds(1);
    co_await Wait::frame();
}

Routine TurnBaseBattleUI::ShowHintObject(std::string text, float time) {
    HintObject->active(true);
    HintLabel->text(text);
    co_await Wait::seconds(time);
    HintObject->active(false);
}

Ref<Object> TurnBaseBattleUI::OpenUI(std::string_view bundleName, std::string_view uiName, bool active) {
    Ref<Object>& page = uiList[std::string(bundleName) + "_" + std::string(uiName)];
    if (page)
        page->active(active);
    else
        page = FileManager::OpenUI(bundleName, uiName, Ref<Object>(uiRoot), active);
    return page;
}

void TurnBaseBattleUI::StartTurn(int turnCount) {
    inBattleTime(TweenAlpha::Begin(*TransitionPanel, 1, 0));
    inBattleTime(TweenScale::Begin(*stage, 1, {1, 1, 1}));
    TurnLabel->text(Caption::Get("4_btLog_turnStart", turnCount));
}

Routine TurnBaseBattleUI::TurnBegin() {
    TurnPanel->active(true);
    co_await Wait::seconds(2);
    TurnPanel->active(false);
    TransitionPanel->active(false);
}

Routine TurnBaseBattleUI::darken(bool zooms) {
    if (zooms) inBattleTime(TweenScale::Begin(*stage, 2, {2, 2, 2}));
    TransitionPanel->active(true);
    inBattleTime(TweenAlpha::Begin(*TransitionPanel, 1.25f, 1));
    co_await Wait::seconds(3);
}

// The enemies' row slides towards the one that acts, and the scene a little with it.
void TurnBaseBattleUI::EnemyFocus(Ref<UIBattleUnit> focused) {
    const float x = focused ? focused->object().position().x : 0, seconds = focused ? 0.15f : 0.2f;
    inBattleTime(TweenPosition::Begin(EnemyGrid->object(), seconds, enemyGridOriginPos - Vec3(0.2f * x, 0, 0)));
    if (BG) inBattleTime(TweenPosition::Begin(*BG, seconds, BGOriginPos + Vec3(0.075f * x, 0, 0)));
}

// Who strikes stands before whom it strikes.
void TurnBaseBattleUI::AttackBegins(Ref<UIBattleUnit> attacker, Ref<UIBattleUnit> target) {
    if (attacker && attacker->Data->Team != target->Data->Team) attacker->jumpTo(*target);
}

void TurnBaseBattleUI::ShowSkillNameLabel(const std::string& text) {
    SkillNameLabel->text(text);
    SkillPanel->active(true);
}

Ref<Object> TurnBaseBattleUI::CreateFX(std::string_view fxFileName, Vec3 position, Vec3 localScale) {
    const auto effect = FileManager::LoadFX(fxFileName);
    if (!effect) return nullptr;
    Object& object = effect->make(Ref<Object>(FXPanel));
    object.name(std::string(fxFileName));
    object.worldPosition(position);
    object.scale(localScale);
    return object;
}

void TurnBaseBattleUI::DeleteFX(std::string_view fxName) {
    for (Object* effect : std::vector<Object*>(FXPanel->children()))
        if (effect->name() == fxName) effect->destroy();
}

DamageBoard& TurnBaseBattleUI::newBoard(Vec3 position, float scale, Vec3 offset) const {
    Object& object = DamageObject->object().copy(DamageObject->object().parent());
    object.worldPosition(position);
    object.scale(scale);
    object.position(object.position() + offset);
    object.active(true);
    return *object.get<DamageBoard>();
}

Ref<DamageBoard> TurnBaseBattleUI::ShowDamageObject(int v, Color damageColor, std::string elementalText,
                                                    Color elementalColor, Vec3 position, float localScaleFactor,
                                                    Vec3 localPositionOffset, bool isCritical) {
    if (!DamageObject) return nullptr;
    DamageBoard& board = newBoard(position, localScaleFactor, localPositionOffset);
    board.Setup(v);
    board.Damage->color(damageColor);
    board.Elemental->text(elementalText);
    board.Elemental->color(elementalColor);
    board.CriticalObject->active(isCritical);
    if (isCritical) BattleEvents::sound("critical");
    return board;
}

Routine TurnBaseBattleUI::ShowDamageObject(int v, Color damageColor, std::string elementalText, Vec3 position,
                                           float localScaleFactor, Vec3 localPositionOffset, bool isCritical,
                                           float waitTime) {
    ShowDamageObject(v, damageColor, elementalText, kWhite, position, localScaleFactor, localPositionOffset,
                     isCritical);
    co_await Wait::seconds(waitTime);
}

Routine TurnBaseBattleUI::ShowDamageObjectMiss(Vec3 position, Vec3, Vec3 localPostionOffset, float waitTime) {
    if (DamageObject) newBoard(position, 1, localPostionOffset).SetupMiss();
    co_await Wait::seconds(waitTime);
}
