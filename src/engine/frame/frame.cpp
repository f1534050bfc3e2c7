#include "engine/frame/frame.h"

#include "engine/frame/game_clock.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"

void runFrame(double realSeconds) {
    GameClock::beginFrame(realSeconds);
    // Outside answers are delivered.
    // Input runs its handlers.
    World::runFixedSteps();
    World::runFrame();
    World::runLaterCalls();
    Tasks::runDue();
    // Tweens, momentum, clips and figures move on.
    World::runLateFrame();
    World::removeDestroyed();
    // Layout.
    // Drawing, off-screen cameras first.
    Tasks::runEndOfFrame();
    // The picture is shown.
    World::removeDestroyed();
    Scene::applyLoads();
}
