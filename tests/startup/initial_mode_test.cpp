/*
 * Plays the opening scene frame by frame and notes which picture is visible once in 60 frames, as
 * a string with one sign for each sample. The test compares that string for the four combinations
 * of logo and warning.
 */
#include "startup/initial_mode.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "engine/scene/scene.h"
#include "engine/toolkit/ui_panel.h"
#include "tests/support/player.h"

namespace {

// What shows in each second until the title comes.
std::string course(bool hasLogo, bool hasWarning) {
    resetAll();
    Scene::define("0_Title", [] {});
    Object& scene = Object::make("scene");
    // The scene stays inactive until both slots are set, so InitialMode does not start without its
    // pictures.
    scene.active(false);
    scene.add<UIPanel>();
    InitialMode& mode = scene.add<InitialMode>();
    if (hasLogo) mode.logo = &Object::make("logo", scene).add<UIWidget>();
    if (hasWarning) mode.warning = &Object::make("warning", scene).add<UIWidget>();
    scene.active(true);
    const auto isShown = [](const Slot<UIWidget>& widget) { return widget && widget->alpha() > 0.5f; };
    std::string seen;
    // The limit ends the loop after 17 samples if the title never comes.
    for (int frame = 0; Scene::active().name() != "0_Title" && frame < 1000; frame++) {
        if (frame % 60 == 0) seen += isShown(mode.logo) ? 'L' : isShown(mode.warning) ? 'W' : '.';
        player::frames(1);
    }
    return seen;
}

}  // namespace

TEST(InitialMode, ShowsTheMakersAndAWarningThenTheTitle) {
    const TempFolder folder;
    EXPECT_EQ(course(true, true), "..LL..WWW");
    EXPECT_EQ(course(true, false), "..LL");
    EXPECT_EQ(course(false, true), "..WWW");
    EXPECT_EQ(course(false, false), ".");
}
