/*
 * Runs one frame as a fixed sequence of steps and keeps the wish to quit. The clock comes first,
 * since later steps read its times; then answers and input arrive, the world moves, the layout
 * follows and the cameras draw. Quitting sets a flag and a code, and the running frame still goes
 * through to its end.
 */
#include "engine/frame/frame.h"

#include "engine/base/reset.h"
#include "engine/bundle/asset_request.h"
#include "engine/camera/camera.h"
#include "engine/device/outside_answers.h"
#include "engine/draw/screen.h"
#include "engine/draw/texture.h"
#include "engine/effect/dissolve.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/toolkit/layout.h"
#include "engine/toolkit/ui_root.h"
#include "engine/tween/sequence.h"
#include "engine/tween/tweener.h"
#include "engine/web/transfers.h"

static bool quitting = false;
static int result = 0;
static const ResetStep reset([] { quitting = false, result = 0; });

void quitProgram(int code) { quitting = true, result = code; }
bool isQuitting() { return quitting; }
int exitCode() { return result; }

void runFrame(double realSeconds) {
    GameClock::beginFrame(realSeconds);
    Transfers::deliver();
    AssetRequest::deliver();
    if (Screen::kind() == Screen::Kind::Window) Texture::deliver();
    OutsideAnswers::deliver();
    Input::deliver();
    World::runFixedSteps();
    World::runFrame();
    World::runLaterCalls();
    Tasks::runDue();
    World::runMotion();
    Sequence::playAll();
    World::runLateFrame();
    Tweener::showFirstValues();
    World::removeDestroyed();
    UIRoot::fitAll();
    Layout::run();
    Touches::watch();
    Camera::renderAll();
    Tasks::runEndOfFrame();
    Dissolve::draw();
    Screen::show();
    // A second round, since tasks have run after the first one; it comes before loads change the
    // scene.
    World::removeDestroyed();
    Scene::applyLoads();
}
