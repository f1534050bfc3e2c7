/*
 * Walks through splashList with index, which onFrame moves on when the time of the current splash
 * is used up. An index of -1, from Next, Skip or any input, means the end.
 */
#include "startup/splash_scene_manager.h"

#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene.h"

DEFINE_COMPONENT(SplashSceneManager)

void SplashSceneManager::onFirstFrame() {
    Next();
    for (int i = 0; i < splashList.count(); i++) show(i, i == index);
}

void SplashSceneManager::show(int splash, bool on) const { splashList[size_t(splash)]->active(on); }

void SplashSceneManager::Next() {
    // splashDisabledList may be shorter than splashList; a splash without an entry is shown.
    const auto isLeftOut = [this](int i) { return i < splashDisabledList.count() && splashDisabledList[size_t(i)]; };
    do index++;
    while (index < splashList.count() && isLeftOut(index));
    if (index >= splashList.count()) index = -1;
}

void SplashSceneManager::onFrame() {
    if (Input::anythingWentDown()) index = -1;
    if (index < 0) {
        // Disabled first, so that the scene is not asked for again in the next frame.
        enabled(false);
        Scene::load(nextSceneName);
        return;
    }
    if (index < splashTimeList.count()) {
        float& rest = splashTimeList[size_t(index)];
        // Counts down in the list itself. A splash without a time is not held back.
        rest = std::max(0.0f, rest - GameClock::frameTime());
        if (rest > 0) return;
    }
    const int last = index;
    Next();
    if (index >= 0) show(index, true);
    // After the last splash, it stays visible unless isInactiveLastSplash is set.
    if (index >= 0 || isInactiveLastSplash) show(last, false);
}
