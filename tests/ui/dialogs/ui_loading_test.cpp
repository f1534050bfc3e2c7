/*
 * Opens and closes the loading overlay and checks when it blocks, how it darkens and that it holds
 * back the back key. The fixture registers where the overlay's prefab is found; enterLobby then
 * makes the object the overlay appears under. That is a separate step, so that a test can also
 * open the overlay before there is a lobby.
 */
#include "ui/dialogs/ui_loading.h"

#include <gtest/gtest.h>

#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/dialogs/android_back_component.h"

namespace {
struct UILoadingTest : testing::Test {
    UILoadingTest() {
        openTestScreen(1920, 1080);
        ConfigStringData::GetInstance()->SetDataInfo(
            "[{'key':'x_loading_uiBundle','content':'prefab'},{'key':'x_loading_uiAsset','content':'UILoading'}]");
    }
    void enterLobby() {
        lobby.add<UIRoot>();
        lobby.add<UIPanel>();
        lobby.add<LobbyMode>().PageRoot = lobby;
    }
    UILoading* overlay() const { return lobby.getInChildren<UILoading>(); }
    // Without a lobby there is no overlay, and the null check makes that count as not blocked.
    bool isBlocked() const { return overlay() && overlay()->uiVer0->isActiveInScene(); }

    const SampleWorld world{"prefab"};
    Object& lobby = Object::make("lobby");
};
}  // namespace

TEST_F(UILoadingTest, BlocksWhileMoreOpensThanClosesWereCounted) {
    UILoading::Open(0);
    EXPECT_FALSE(overlay()) << "only the lobby has one";
    UILoading::ResetAll();
    UILoading::Close(0);  // of a request that outlived its scene
    enterLobby();
    // Kind 7 is counted together with kind 0: two opens less one close leave 1, and the next close
    // of kind 0 frees the screen.
    UILoading::Open(0), UILoading::Open(7), UILoading::Close(0);
    EXPECT_TRUE(isBlocked());
    player::frames(30);
    takePicture("loading");
    EXPECT_EQ(overlay()->darkness->value(), 1);
    UILoading::Close(0);
    EXPECT_FALSE(isBlocked());
    UILoading::Open(0);
    EXPECT_EQ(overlay()->darkness->value(), 1) << "what follows at once goes on with it";
    UILoading::Close(0);
    // One frame without any open request ends the carrying over, so the next wait starts
    // undarkened.
    player::frames(1);
    {
        const UILoading::Scope loading;
        player::frames(10);
        EXPECT_TRUE(isBlocked());
        EXPECT_EQ(overlay()->darkness->value(), 0) << "short waits don't flash";
    }
    EXPECT_FALSE(isBlocked());
    // Counting below zero would give -2 + 1 = -1 here and leave the screen free.
    UILoading::Close(0), UILoading::Close(0), UILoading::Open(0);
    EXPECT_TRUE(isBlocked()) << "surplus closes do not count";
    UILoading::ResetAll();
    EXPECT_FALSE(isBlocked());
}

TEST_F(UILoadingTest, TheBackKeyClosesNothingBelow) {
    enterLobby();
    int closed = 0;
    lobby.add<AndroidBackComponent>().receiver.add([&] { closed++; });
    // The kind doubles as the number of presses that got through before its round: 0 for the
    // first, 1 for the second.
    for (const int kind : {0, 1}) {
        UILoading::Open(kind);
        player::key(Key::Escape);
        EXPECT_EQ(closed, kind);
        UILoading::Close(kind);
        player::key(Key::Escape);
        EXPECT_EQ(closed, kind + 1);
    }
}

TEST_F(UILoadingTest, TheSecondKindFadesIn) {
    enterLobby();
    UILoading::Open(1);
    const UISprite& sprite = *overlay()->uiVer1;
    player::frames(9);
    EXPECT_NEAR(sprite.alpha(), 0.5, 0.1);
    player::frames(20);
    EXPECT_EQ(sprite.alpha(), 1);
    UILoading::Close(1);
    // No frame is played after the close, so the sprite has to be gone at once, without fading
    // out.
    EXPECT_FALSE(sprite.object().active());
}
