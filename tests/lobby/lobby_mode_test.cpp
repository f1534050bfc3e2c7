/*
 * Checks LobbyMode in a scene built by hand, without a server or a login. The fixture defines a
 * bare lobby with a root, a place for pages and a black blocker, and an empty battle scene to
 * switch to. The tests cover the order in which pages lie over each other, the lifting of the
 * black after an arrival, and a change of scene that must go through even if its fade is
 * disturbed. Each test calls enter() first, because LobbyMode::instance belongs to the loaded
 * scene.
 */
#include "lobby/lobby_mode.h"

#include <gtest/gtest.h>

#include "core/my_scene_manager.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"

namespace {

struct LobbyModeTest : testing::Test {
    LobbyModeTest() {
        openTestScreen(960, 540);
        Scene::define("4_battle", [] {});
        // This runs at every load of the scene, so each enter() gets new objects and nothing
        // carries over from a lobby that was hidden or destroyed.
        Scene::define("2_Lobby", [] {
            Object& root = Object::make("lobby");
            root.add<UIRoot>();
            Object& blocker = Object::make("blocker", root);
            blocker.add<UIPanel>();
            LobbyMode& lobby = root.add<LobbyMode>();
            // PageRoot is where opened pages are put, and the blocker is the black sheet of the
            // fades. Both are handed over before the frames in enter() run.
            lobby.PageRoot = Object::make("pages", root);
            lobby.customBlackBlocker = blocker;
        });
    }
    static void enter() {
        Scene::load("2_Lobby");
        player::frames(10);
    }
    // Members are initialized before the constructor's body, so the world is there when the screen
    // is opened and the scenes are defined.
    const SampleWorld world{"prefab"};
};

}  // namespace

TEST_F(LobbyModeTest, ThePageThatWasShownLastLiesOverTheOthers) {
    enter();
    const auto open = [](const char* name) { return LobbyMode::OpenUI("prefab", name, true, false); };
    // The arguments change places: a is in front of b when b's panel is behind a's.
    const auto isInFront = [](const Ref<Object>& a, const Ref<Object>& b) {
        return Drawable::isBehind(*b->get<UIPanel>(), *a->get<UIPanel>());
    };
    const auto input = open("UIPopUpInput"), options = open("UIPopUpOptions");
    EXPECT_TRUE(isInFront(options, input));
    // A page that was closed and is opened again must be the same object, and it must move to the
    // front although the other one was shown after its first opening.
    input->active(false);
    EXPECT_EQ(open("UIPopUpInput"), input) << "pages are kept";
    EXPECT_TRUE(isInFront(input, options));
    // Here the page is shown without OpenUI(). It has to come to the front all the same, so the
    // order cannot depend on that call alone.
    options->active(false), options->active(true);
    EXPECT_TRUE(isInFront(options, input)) << "whoever shows it";
}

// This one has neither a wandering team nor anything else that an arrival shows.
TEST_F(LobbyModeTest, TheBlackLiftsWhateverIsWrongWithTheHall) {
    enter();
    EXPECT_TRUE(player::waitFor([] { return !LobbyMode::instance->customBlackBlocker->active(); }, 5));
}

// The fade to black normally leads to the new scene. Each case takes something away from it:
// another fade replaces it, its sheet is hidden, or the lobby that runs it is switched off or
// destroyed.
TEST_F(LobbyModeTest, ASwitchOfSceneHappensWhateverBecomesOfItsFade) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"replaced", [] { LobbyMode::CustomBlockerStart(false, nullptr, true, 9); }},
        {"hidden", [] { LobbyMode::instance->customBlackBlocker->active(false); }},
        {"lobby hidden", [] { LobbyMode::instance->object().active(false); }},
        {"lobby gone", [] { LobbyMode::instance->object().destroy(); }},
    };
    for (const auto& [what, happens] : cases) {
        // The lobby is loaded anew for each case, since the one before has ended in the battle
        // scene.
        enter();
        MySceneManager::SwitchScene(MySceneManager::BATTLE);
        // Ten frames let the switch get under way, so the disturbance comes in the middle of it.
        player::frames(10);
        happens();
        EXPECT_TRUE(player::waitFor([] { return Scene::active().name() == "4_battle"; }, 2)) << what;
    }
}
