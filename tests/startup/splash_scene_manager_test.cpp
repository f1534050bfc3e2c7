/*
 * Samples a run of three one-second splashes every half second and compares the letters it saw.
 * The course helper builds the scene, starts it and steps frames until the next scene is active.
 * The frame limit ends the loop even if that scene fails to come.
 */
#include "startup/splash_scene_manager.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/scene/scene.h"
#include "tests/support/player.h"

namespace {

// What shows every half a second until the next scene comes: A, B and C, which stay for a second each.
std::string course(const List<bool>& leftOut, bool hidesLast, int touchedAt = -1) {
    resetAll();
    Scene::define("next", [] {});
    Object& scene = Object::make("scene");
    // The scene stays inactive while the lists are filled, so the manager starts with all its
    // settings in place.
    scene.active(false);
    SplashSceneManager& splashes = scene.add<SplashSceneManager>();
    for (const char* name : {"A", "B", "C"}) {
        splashes.splashList.add(Object::make(name, scene));
        splashes.splashTimeList.add(1);
    }
    splashes.splashDisabledList = leftOut;
    splashes.isInactiveLastSplash = hidesLast;
    splashes.nextSceneName = "next";
    scene.active(true);
    std::string seen;
    for (int frame = 0; Scene::active().name() != "next" && frame < 1000; frame++) {
        if (frame == touchedAt) Hand::key(Key::Enter);
        if (frame % 30 == 15)
            for (const Object* splash : scene.children())
                if (splash->active()) seen += splash->name();
        player::frames(1);
    }
    return seen;
}

}  // namespace

TEST(SplashSceneManager, ShowsOneAfterAnotherUntilATouch) {
    EXPECT_EQ(course({}, true), "AABBCC");
    // The list may be shorter than the splashes: C has no entry and is shown.
    EXPECT_EQ(course({false, true}, false), "AACC");
    EXPECT_EQ(course({true, true, true}, true), "");
    // Samples fall on frames 15, 45 and 75, giving A, A and B. The key at frame 80 ends the whole
    // course, not just B, so C is missing.
    EXPECT_EQ(course({}, true, 80), "AAB");
}
