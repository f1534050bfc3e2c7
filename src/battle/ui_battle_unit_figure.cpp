/*
 * Moves a unit's figure through a fight: it steps out, jumps at a target, makes room for others,
 * flinches and goes home. Home is the zero position of Sprite under its parent, so these moves are
 * tweens of Sprite to local places, while leave() moves the unit's own object. Data->Team sets the
 * direction, with team 0 striking towards positive x. rest() or comeBack() has to follow a move,
 * since they bring the figure home and give it back its order.
 */
#include "battle/screen/actor_3d.h"
#include "battle/screen/battle_cut_controller.h"
#include "battle/screen/in_battle_time.h"
#include "battle/turn_base_battle_controller.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/figure/figure.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_place.h"
#include "masterdata/card_information.h"
#include "net/player_data.h"
#include "ui/movers/tween_shake.h"

// How a unit stands, strikes and falls.

namespace {
constexpr float kNear = 310;     // how far before its target a unit strikes
constexpr Vec3 kStep{90, 0, 0};  // towards the other side
constexpr float kFadeSeconds = 0.15f;
}  // namespace

// Prefers a 3D model and stops there once it is made; a missing asset name, root or source falls
// through to the flat figure. That one reports to takeFigure() through a callback, so code after
// this call can't count on a figure being there yet.
void UIBattleUnit::showFigure() {
    const auto card = TurnBaseBattleController::Instance->GetSkinInfoOverride(Data);
    if (!card) return;
    if (!card->bt3DAsset.empty() && Actor3DRoot)
        if (const auto source = FileManager::Load3D(card->bt3DBundle, card->bt3DAsset)) {
            Object& made = source->make(Ref<Object>(Actor3DRoot));
            made.position({0, float(card->bt3DOffsetHeight), 0});
            model = made.get<Actor3D>();
            return;
        }
    const Shared<UserInfo> owner = Data->playerDataRef ? Data->playerDataRef->profile : nullptr;
    CoRoutineHub::GetInstance()->startTask(
        Sprite->Setup_big(card, owner, false, On(this, [this] { takeFigure(); }), 0));
}

// Figures that overlap need depths of their own.
void UIBattleUnit::takeFigure() {
    // A grey left over from an earlier figure would make tint() think its work done and leave the
    // new one uncoloured.
    tint_ = kWhite;
    const Vec3 size = Data->Team == 0 ? Vec3(1, 1, 1) : Vec3(-1, 1, 1);
    if (Sprite->skeletonCharRoot) Sprite->skeletonCharRoot->scale(size);
    if (Sprite->texture) Sprite->texture->object().scale(size);
    idle();
    if (const Ref<Figure> shown = figure()) {
        const Vec3 place = shown->object().position();
        shown->object().position({place.x, place.y, float(Random::range(1, 100)) * 0.0001f});
    }
}

Ref<Figure> UIBattleUnit::figure() const { return Sprite ? Sprite->skeletonChar : nullptr; }

// Changes gently, and only where something does: the settings may have made a shadow of it.
void UIBattleUnit::tint(Color color) {
    // Each call takes one step, so the colour arrives only through repeated calls: a frame of 0.03
    // seconds gives a share of 0.03 / 0.15 = 0.2. The min() keeps a long frame from going past the
    // goal.
    if (tint_ == color) return;
    tint_ = Color::between(tint_, color, std::min(GameClock::frameTime() / kFadeSeconds, 1.0f));
    Sprite->SetColor(tint_);
}

void UIBattleUnit::play(std::string_view animation) {
    const Ref<Figure> shown = figure();
    if (!shown || !shown->hasAnimation(animation)) return;
    // idle() loops on tracks 0 and 1; without clearing, the loop on track 1 would go on beside
    // this motion.
    shown->clear();
    shown->play(0, animation, false);
    Sprite->LookAside();
}

void UIBattleUnit::idle() {
    constexpr auto kFall = ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_DEAD;
    const Ref<Figure> shown = figure();
    if (!shown) return;
    if (Data->hp <= 0) return shown->animation() == kFall ? void() : play(kFall);  // falls once
    shown->clear();
    shown->play(0, ProjectConfig::CHAR_ANIMATE_NAME_WINK, true);
    shown->play(1, ProjectConfig::CHAR_ANIMATE_NAME_IDLE, true);
    Sprite->LookAside();
}

void UIBattleUnit::takeTurn() {
    actionObject->object().active(!ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode));
}

void UIBattleUnit::act() {
    play(ProjectConfig::CHAR_ANIMATE_NAME_ATK);
    if (Sprite) inBattleTime(TweenPosition::Begin(Sprite->object(), 0.15f, Data->Team == 0 ? kStep : kStep * -1));
}

// The stage may grow meanwhile, so the way counts in the figure's own measure.
void UIBattleUnit::jumpTo(const UIBattleUnit& target) {
    if (!Sprite) return;
    Sprite->SetOrder(2);
    // Tweens take local places: a target at local x 800 sends team 0 to 800 - 310 = 490.
    const Vec3 place = Sprite->object().parent()->worldMatrix().inverse().point(target.object().worldPosition());
    inBattleTime(TweenPosition::Begin(Sprite->object(), 0.12f, place + Vec3(Data->Team == 0 ? -kNear : kNear, 0, 0)));
}

void UIBattleUnit::makeRoomAt(const UIBattleUnit& target) {
    constexpr float kHigher = 60, kFighters = kNear + 200;
    if (!Sprite || Data->hp <= 0) return comeBack();
    const float back = Data->Team == 0 ? -1 : 1;
    const float behind =  // where the target is, seen from here
        back * Sprite->object().parent()->worldMatrix().inverse().point(target.object().worldPosition()).x;
    // Against the other side, team 0 with a target at x 400 has behind = -400 and way = 510 - 280
    // = 230, so it backs off to x -230; with the target at x 800 way is -50 and it needn't move.
    // For a target on its own side, way is positive only if the unit stands in front of it.
    const float way = Data->Team == target.Data->Team ? 1.5f * behind : kFighters + 0.7f * behind;
    if (way <= 0) return comeBack();
    madeRoom_ = true;
    Sprite->SetOrder(0);
    inBattleTime(TweenPosition::Begin(Sprite->object(), 0.15f, {back * way, kHigher, 0}));
}

void UIBattleUnit::comeBack() {
    // The flag is cleared as it is read, so a second call starts no new tween and a unit that made
    // no room is left alone.
    if (!std::exchange(madeRoom_, false)) return;
    Sprite->SetOrder(Data->hp > 0 ? 1 : 0);
    inBattleTime(TweenPosition::Begin(Sprite->object(), 0.15f, {}));
}

bool UIBattleUnit::isAway() const { return Sprite && Sprite->object().position() != Vec3(); }

Vec3 UIBattleUnit::standsAt() const {
    if (!Sprite) return object().worldPosition();
    const Object& own = Sprite->object();
    const TweenPosition* const way = own.get<TweenPosition>();
    // During a move this gives the goal and not the passing position, so others can aim at where
    // the unit will be.
    return way && !way->done() ? own.parent()->worldMatrix().point(way->to) : own.worldPosition();
}

void UIBattleUnit::rest() {
    actionObject->object().active(false);
    if (!Sprite) return;
    Sprite->SetOrder(Data->hp > 0 ? 1 : 0);  // whoever lies there hides nobody
    idle();
    inBattleTime(TweenPosition::Begin(Sprite->object(), 0.15f, {}));
}

void UIBattleUnit::cheer() {
    if (Sprite && Data->hp > 0) Sprite->CheerAnimation();
}

void UIBattleUnit::flinch() {
    play("wound");
    shake(0.23f, 50);
    // If the wound took the last life, this idle() lets the unit fall instead of standing.
    if (Sprite) callLater("idle", 0.5, [this] { idle(); });
}

void UIBattleUnit::shake(float seconds, float radius) {
    if (Sprite) inBattleTime(TweenShake::Begin(Sprite->object(), seconds, radius, 1));
}

void UIBattleUnit::leave(float seconds) {
    if (Sprite) inBattleTime(TweenPosition::Begin(object(), seconds, object().position() - Vec3(0, 500, 0)));
}
