/*
 * Loads scenes into the running lobby and checks the difference between hiding and destroying
 * them. Their bodies are defined before launch, and the first one is counted to see how often it
 * is built. A last scene without objects has to leave the lobby usable.
 */
#include "engine/scene/scene.h"
#include "lobby/lobby_mode.h"
#include "tests/support/road.h"

using LobbyScenesTest = RoadTest;

TEST_F(LobbyScenesTest, StandInPlaceOfTheLobbyUntilTheyAreReleased) {
    int made = 0, arrived = 0;
    Scene::define("3_Gacha", [&] { made++, Object::make("gacha"); });
    Scene::define("10_CastleEditor", [] {});
    launch(), reachStart(), reachLobby();
    LobbyMode& lobby = *LobbyMode::instance;
    for (int i = 1; i <= 2; i++) {
        lobby.LoadSceneIntoLobby(MySceneManager::GACHA, true, [&] { arrived++; });
        ASSERT_TRUE(player::waitFor([&] { return arrived == i; }, 5));
        EXPECT_FALSE(LobbyMode::IsInLobby());
        EXPECT_TRUE(lobby.GetScene(MySceneManager::GACHA)->active());
        lobby.ReleaseScene(MySceneManager::GACHA, false);
        EXPECT_TRUE(LobbyMode::IsInLobby());
        EXPECT_FALSE(lobby.GetScene(MySceneManager::GACHA)->active());
    }
    EXPECT_EQ(made, 1) << "it was only hidden";
    // With true the scene is destroyed instead of hidden, which takes effect within the next
    // frames.
    lobby.ReleaseScene(MySceneManager::GACHA, true);
    player::frames(3);
    EXPECT_FALSE(lobby.GetScene(MySceneManager::GACHA));

    lobby.LoadSceneIntoLobby(MySceneManager::CASTLE_EDITOR, true, nullptr);
    player::frames(60);
    EXPECT_TRUE(player::waitFor([] { return !isShown("customBlackBlocker"); }, 3)) << "there is nothing in it";
    EXPECT_TRUE(LobbyMode::IsInLobby());
}
