#include "core/my_scene_manager.h"

#include <gtest/gtest.h>

#include "core/local_database.h"
#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "lobby/lobby_mode.h"
#include "tests/support/player.h"
#include "tests/support/running_tutorial.h"
#include "tests/support/tables.h"
#include "ui/dialogs/android_back_manager.h"

using Manager = MySceneManager;

class MySceneManagerTest : public testing::Test {
protected:
    MySceneManagerTest() {
        resetAll();
        for (const char* name : {"0_Title", "1_Download_Avatar", "4_battle", "80_ForceReLogin", "3_Gacha"})
            Scene::define(name, [] {});
        Scene::define("2_Lobby", [] { Object::make("lobby").add<LobbyMode>(); });
    }
    static bool backKeyWorks() { return AndroidBackManager::GetInstance()->CanExcuateManager(); }
};

TEST_F(MySceneManagerTest, SwitchesAndRemembersTheWay) {
    struct Case {
        Manager::Type to;
        const char* scene;
        Manager::Type last, next;
    };
    // The rows build on each other: last is the next of the row before, unless a row leaves both
    // alone. NONE goes nowhere, and FORCE_RE_LOGIN loads its scene without being remembered, so
    // BATTLE still comes from LOBBY. AVATAR is remembered as DOWNLOAD.
    for (const Case& c : {Case{Manager::TITLE, "0_Title", Manager::NONE, Manager::TITLE},
                          {Manager::AVATAR, "1_Download_Avatar", Manager::TITLE, Manager::DOWNLOAD},
                          {Manager::LOBBY, "2_Lobby", Manager::DOWNLOAD, Manager::LOBBY},
                          {Manager::NONE, "2_Lobby", Manager::DOWNLOAD, Manager::LOBBY},
                          {Manager::FORCE_RE_LOGIN, "80_ForceReLogin", Manager::DOWNLOAD, Manager::LOBBY},
                          {Manager::BATTLE, "4_battle", Manager::LOBBY, Manager::BATTLE}}) {
        SCOPED_TRACE(c.scene);
        // Stopped before each switch to show that the switch sets the clock going again, even for
        // NONE.
        GameClock::timeScale(0);
        Manager::SwitchScene(c.to);
        EXPECT_TRUE(player::waitFor([&] { return Scene::active().name() == c.scene && backKeyWorks(); }));
        EXPECT_EQ(Manager::LastScene, c.last);
        EXPECT_EQ(Manager::NextScene, c.next);
        EXPECT_EQ(GameClock::timeScale(), 1);
    }
}

TEST_F(MySceneManagerTest, SeveralSwitchesAtOnceLeaveTheBackKeyFree) {
    // If each call blocked the key but only one load released it, it would stay dead after the
    // frame below.
    for (int i = 0; i < 4; i++) Manager::SwitchScene(Manager::FORCE_RE_LOGIN);
    EXPECT_FALSE(backKeyWorks());
    player::frames(1);
    EXPECT_TRUE(backKeyWorks());
}

// In the lobby during the fade, elsewhere in the same frame.
TEST_F(MySceneManagerTest, OfSeveralWaysTheMostUrgentIsGoneOnce) {
    struct Case {
        std::vector<Manager::Type> ways;
        const char* scene;
    };
    // FORCE_RE_LOGIN beats TITLE, and TITLE beats LOBBY and BATTLE, whether asked for earlier or
    // later. NONE does not stand in the way of a real target.
    for (const Case& c : {Case{{Manager::TITLE, Manager::LOBBY}, "0_Title"},
                          {{Manager::LOBBY, Manager::TITLE, Manager::TITLE}, "0_Title"},
                          {{Manager::BATTLE, Manager::LOBBY}, "4_battle"},
                          {{Manager::BATTLE, Manager::TITLE, Manager::FORCE_RE_LOGIN}, "80_ForceReLogin"},
                          {{Manager::FORCE_RE_LOGIN, Manager::TITLE, Manager::LOBBY}, "80_ForceReLogin"},
                          {{Manager::NONE, Manager::BATTLE}, "4_battle"}}) {
        for (const char* from : {"2_Lobby", "3_Gacha"}) {
            SCOPED_TRACE(std::string(from) + " to " + c.scene);
            // The starting scene has to be loaded before the listener below is added, or it would
            // appear in seen.
            Scene::load(from), player::frames(10);
            if (LobbyMode::instance) LobbyMode::instance->customBlackBlocker = &Object::make("black");
            std::vector<std::string> seen;
            const int id = Scene::loaded.add([&](Ref<Scene> scene, auto) { seen.push_back(scene->name()); });
            for (const Manager::Type way : c.ways) {
                Manager::SwitchScene(way);
                // From the lobby the next way is asked for in the middle of the fade; from the
                // gacha all of them fall into one frame.
                if (LobbyMode::instance) player::frames(20);
            }
            // Long enough for a second, unwanted load to show up in seen.
            player::frames(200);
            // The listener refers to seen, which ends with this round.
            Scene::loaded.remove(id);
            EXPECT_EQ(seen, std::vector<std::string>{c.scene});
            EXPECT_TRUE(backKeyWorks());
        }
    }
}

TEST_F(MySceneManagerTest, TheWayToTheTitleForgetsWhatThePlayHeld) {
    addTable("A.json", "[1]");
    LobbyMode::isFirstTime = false;
    // No frame runs before the checks, so the forgetting happens inside the call and does not wait
    // for the title scene.
    Manager::SwitchScene(Manager::TITLE);
    EXPECT_EQ(LocalDatabase::GetTable("A.json"), "");
    EXPECT_TRUE(LobbyMode::isFirstTime);
}

TEST_F(MySceneManagerTest, TheTutorialHearsOfTheGacha) {
    const RunningTutorial tutorial("GoGachaScene");
    Manager::GoScene(Manager::GACHA, Scene::Mode::Additive);
    // An empty waitingEvent means that the step has got the event it waited for.
    EXPECT_EQ(tutorial.step->waitingEvent, "");
}

TEST_F(MySceneManagerTest, OnlyAFewScenesAreAddedToTheLobby) {
    const auto gacha = Manager::GoScene(Manager::GACHA, Scene::Mode::Additive);
    EXPECT_FALSE(backKeyWorks());
    player::frames(1);
    EXPECT_TRUE(gacha && gacha->isLoaded());
    EXPECT_TRUE(backKeyWorks());
    // The refused scene gives no handle and must not leave the back key blocked, as no load would
    // follow to free it.
    EXPECT_FALSE(Manager::GoScene(Manager::TITLE, Scene::Mode::Additive));
    EXPECT_TRUE(backKeyWorks());
}
