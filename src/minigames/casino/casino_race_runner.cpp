/*
 * Takes one runner through a race in which mostly the ground moves. After his entrance he waits in
 * place while the ground carries the traps to him, and each pushes him on, sets him back or does
 * nothing. Setup must come before Run, as it stores the outcomes and the start from which way() is
 * measured.
 */
#include "minigames/casino/casino_race_runner.h"

#include <cmath>

#include "core/project_config.h"
#include "core/system_sfx.h"
#include "engine/figure/figure.h"
#include "engine/text/format.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(CasinoRaceRunner)

static constexpr float kSpeed = 250;  // units a second
static constexpr float kEntrance = 750, kReach = 100;

void CasinoRaceRunner::Setup(const CardData::Row& info, const RaceCourse::Traps& outcomes) {
    outcomes_ = outcomes;
    start_ = object().position().x;
    card->Setup_btChar_skeleton(info);
    run();
    for (int i = 0; i < traps.count(); i++) traps[i]->spriteName(format("trap_{0}", outcomes[size_t(i)]));
}

void CasinoRaceRunner::run() {
    const auto& figure = card->skeletonBattleChar;
    if (figure) figure->clear();
    card->WalkAnimation();
    if (constexpr auto kRun = ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_RUN; figure && figure->hasAnimation(kRun))
        figure->animation(kRun);
}

Routine CasinoRaceRunner::Move(float x, float speed) {
    const float way = std::abs(x - object().position().x);
    if (way < 1) co_return;
    Vec3 to = object().position();
    to.x = x;
    TweenPosition& tween = TweenPosition::Begin(object(), way / speed, to);
    // The passing ground follows the time scale too, so runner and ground slow down together.
    tween.ignoresTimeScale = false;
    co_await Ref(&tween);
}

Routine CasinoRaceRunner::Run(float groundEnd, float goal, int place) {
    co_await Move(object().position().x + kEntrance, kSpeed);
    const auto isOver = [this, groundEnd] { return ground->position().x <= groundEnd; };
    for (int i = 0; i < traps.count(); i++) {
        // What is left until the trap is in reach: with the ground at -1000, the trap at 1600 on
        // it and the runner at 300, it is -1000 + 1600 - 100 - 300 = 200.
        const auto way = [this, i] {
            return ground->position().x + traps[i]->object().position().x - kReach - object().position().x;
        };
        co_await Wait::until([=] { return way() <= 0 || isOver(); });
        if (way() > 0) co_await Move(object().position().x + way(), kSpeed);  // set back too far for it to come to him
        co_await Touch(i);
    }
    co_await Wait::until(isOver);
    // The first waits 0.12 seconds, the fourth 0.48.
    co_await Wait::seconds(0.12 * place);  // who is level with another still comes in after it
    co_await Move(goal, 2 * kSpeed);
    place == 1 ? card->CheerAnimation() : card->IdleAnimation();
    isThere_ = true;
}

Routine CasinoRaceRunner::Touch(int trap) {
    // Indexed by outcome: 0 sets the runner back, 2 pushes him on, 1 and 3 leave him where he is.
    constexpr float kSteps[] = {-200, 0, 200, 0};
    const int outcome = outcomes_[size_t(trap)];
    const float step = kSteps[outcome];
    traps[trap]->object().active(false);
    if (step == 0) co_return;
    const Slot<Object>& sign = step > 0 ? pushed : stunned;
    sign->active(true);
    step > 0 ? card->CheerAnimation() : card->TriggerWoundAnimation();
    SystemSFX::GetInstance()->Play(step > 0 ? "miss" : "fx_fistHit");
    co_await Move(object().position().x + step, 2 * kSpeed);
    sign->active(false);
    // The cheer or the wound has replaced the running animation.
    run();
}
