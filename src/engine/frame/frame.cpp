#include "engine/frame/frame.h"

#include "engine/bundle/asset_request.h"
#include "engine/frame/game_clock.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/web/transfers.h"

void runFrame(double realSeconds) {
    GameClock::beginFrame(realSeconds);
    Transfers::deliver();
    AssetRequest::deliver();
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
