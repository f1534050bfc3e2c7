/*
 * Shows one enemy and plays out what the controller decides about it. The controller fills in
 * level, side and life and then calls Setup; after that Forward moves the enemy up the line and
 * Hit takes one life and one mark. Died is called by the controller when life has run out, and
 * from then on the enemy removes itself through Vanish.
 */
#include "minigames/combo/mini_game_combo_combat_enemy_data.h"

#include "cards/my_unit_sprite.h"
#include "core/file_manager.h"
#include "core/system_sfx.h"
#include "engine/figure/figure.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/scene/component_of.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/tween/sequence.h"
#include "masterdata/card_data.h"
#include "masterdata/config_data.h"

DEFINE_COMPONENT(MiniGameComboCombatEnemyData)

static void playSound(const std::string& key) {
    SystemSFX::GetInstance()->Play(
        ConfigStringData::GetInstance()->GetConfig("2_lobby_sfx_MiniGameComboCombat_" + key));
}

void MiniGameComboCombatEnemyData::Setup(int cardID) {
    constexpr Color kOutlines[] = {Color::bytes(110, 168, 255), Color::bytes(150, 226, 110),
                                   Color::bytes(255, 120, 110)};
    skeleton->Setup_btChar_skeleton(CardData::GetInstance()->GetDataInfo(cardID));
    // An enemy on the left looks right, towards the hero, and the other way round.
    Turn(*skeleton, !isLeft);
    if (skeleton->skeletonBattleChar) skeleton->skeletonBattleChar->outline(kOutlines[int(level)]);
    for (int i = 0; i < life; i++) {
        Object& mark = lifeGameobject->object().copy(Ref<Object>(lifeHintGrid.get()));
        componentOf<UISprite>(mark).spriteName("life_" + toText(int(level)));
        mark.active(true);
    }
}

void MiniGameComboCombatEnemyData::Turn(MyUnitSprite& figure, bool toLeft) {
    const Vec3 size = figure.object().scale();
    // The sign is put on the absolute width, so turning twice to the same side does not flip the
    // figure back.
    figure.object().scale({std::abs(size.x) * (toLeft ? -1.f : 1.f), size.y, size.z});
}

void MiniGameComboCombatEnemyData::Forward(float x, float speed) {
    // The duration follows from the distance: 300 units at a speed of 1500 take 0.2 seconds.
    const Vec3 from = object().position();
    skeleton->WalkAnimation();
    Sequence()
        .append(Motion::position(object(), {x, from.y, from.z}, std::abs(x - from.x) / speed).with(Ease::Linear))
        .whenDone(On(this, [this] {
            // The enemy may be killed while it still walks, and idling would then replace its
            // death animation.
            if (life > 0) skeleton->IdleAnimation();
        }));
}

void MiniGameComboCombatEnemyData::Attack() { skeleton->TriggerAttackAnimation(); }

void MiniGameComboCombatEnemyData::Hit() {
    life--;
    if (!lifeHintGrid->children().empty()) {
        Object& mark = *lifeHintGrid->children().back();
        // Leaving the grid at once also means that a quick second hit takes the next mark, not the
        // one still flying off.
        mark.parent(Ref<Object>(hitFXRoot.get()));  // the others close up
        Sequence()
            .append(Motion::position(mark, mark.position() + Vec3(0, 100, 0), 1))
            .join(Motion::angles(mark, {0, 0, 3600}, 1))
            .join(Motion::alpha(mark, 0, 0.5f))
            .whenDone([mark = Ref<Object>(mark)] { mark->destroy(); });
    }
    skeleton->TriggerWoundAnimation();
    if (const auto effect = FileManager::LoadFX("Effects/combat_hit")) {
        const Ref<Object> burst = effect->make(Ref<Object>(hitFXRoot.get()));
        burst->position({Random::range(-40.f, 40.f), 0, 0});
        // Named by the remaining life, which differs from hit to hit, so each burst has a timer
        // name of its own. The burst may be gone before its second is over.
        callLater(toText(life), 1, [burst] {
            if (burst) burst->destroy();
        });
    }
    playSound("hit_" + toText(Random::range(1, 4)));
}

// It flies off over those behind it.
void MiniGameComboCombatEnemyData::Died() {
    const Vec3 away = object().position() + Vec3(isLeft ? -260.f : 260.f, 0, 0);
    Sequence().append(Motion::jump(object(), away, 170, 0.5f));
    playSound("dead");
    startTask(Vanish());
}

Routine MiniGameComboCombatEnemyData::Vanish() {
    constexpr float kFadeSeconds = 0.5f;
    skeleton->TriggerDeadAnimation();
    const Ref<Figure> figure = skeleton->skeletonBattleChar;
    // The shadow fades from its own starting strength: at 0.6, it stands at 0.3 when half the time
    // is left.
    const float shadow = shadowTex->alpha();
    // Without a figure there is nothing to fade, so the loop is skipped and the object goes at
    // once.
    for (float left = figure ? kFadeSeconds : 0; left > 0; left -= GameClock::frameTime()) {
        figure->color(kWhite.alpha(left / kFadeSeconds));
        shadowTex->alpha(shadow * left / kFadeSeconds);
        co_await Wait::frame();
    }
    object().destroy();
}
