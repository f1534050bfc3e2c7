/*
 * Opens films through the static calls of VideoController and checks what the player on the film
 * object then shows. The fixture builds a small interface tree with one film in it and a clip made
 * in memory. The tests follow visibility, loading by path, the pace of playback and the fit to the
 * screen.
 */
#include "core/video_controller.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/files/temp_folder.h"
#include "engine/frame/game_clock.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/online.h"
#include "tests/support/player.h"

namespace {

struct VideoTest : testing::Test {
    VideoTest() {
        film.add<VideoController>().videoPlayer = &film.add<VideoPlayer>();
        player::frames(1);
    }
    // The members are built in this order: everything is reset before the first object exists, and
    // the root gets its components before the film is made below it.
    Object& root = (resetAll(), Object::make("ui"));
    Object& film = (root.add<UIRoot>(), root.add<UIPanel>(), Object::make("film", root));
    VideoPlayer& video() { return *film.get<VideoPlayer>(); }
    const Shared<VideoClip> clip = New<VideoClip>(VideoClip{"sky", New<Texture>(Pixels(160, 90))});
};

}  // namespace

TEST_F(VideoTest, IsHiddenUntilAFilmIsOpened) {
    EXPECT_FALSE(film.active());
    VideoController::Open("video", "nowhere");
    EXPECT_FALSE(film.active());
    VideoController::Open(clip);
    EXPECT_TRUE(film.active());
    VideoController::Close();
    EXPECT_FALSE(film.active());
    // ReOpen takes no clip; the one opened last has to survive Close.
    VideoController::ReOpen();
    EXPECT_TRUE(film.active());
    EXPECT_EQ(video().clip, clip);
}

TEST_F(VideoTest, FilmsShipWithTheProgram) {
    const TempFolder folder;
    files::folders().shipped = worldFolder() + "/shipped";
    VideoController::Open("video/gacha");
    ASSERT_TRUE(video().clip);
    EXPECT_EQ(video().clip->name, "gacha");
    EXPECT_EQ(video().clip->picture->width(), 1280);
}

TEST_F(VideoTest, KeepsStepWithTheGame) {
    VideoController::Open(clip);
    film.get<VideoAutoRatio>()->frame = 90;
    GameClock::timeScale(2);
    // Sixty frames at double speed carry the film from 90 to about 150. The second round must
    // start at 90 again instead of going on from 150.
    for (int opened = 0; opened < 2; opened++) {
        player::frames(60);
        EXPECT_NEAR(double(video().frame()), 150, 1);
        VideoController::Close();
        VideoController::Open(clip);
    }
    player::frames(60);
    // With the game's time stopped the film stands still: sixty more frames leave it at 150.
    GameClock::timeScale(0);
    player::frames(60);
    EXPECT_NEAR(double(video().frame()), 150, 1);
}

TEST_F(VideoTest, CoversTheScreenInOneDirection) {
    VideoController::Open(clip);
    // The clip is 16:9. On 1600 x 800 its full width needs a height of 900, so it overlaps the
    // screen vertically and leaves no bars. The 1 added below allows for rounding.
    for (const auto& [width, height, fit] :
         {std::tuple(1600, 900, VideoPlayer::Fit::Vertically), std::tuple(1600, 800, VideoPlayer::Fit::Horizontally)}) {
        Screen::open(Screen::Kind::Blind, width, height);
        player::frames(2);
        EXPECT_EQ(video().fit, fit) << width << " x " << height;
        const Vec2 screen = UIRoot::first()->screenSize();
        EXPECT_GE(video().width() + 1, screen.x);
        EXPECT_GE(video().height() + 1, screen.y);
    }
}
