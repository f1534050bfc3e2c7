/*
 * Follows the music frame by frame, as a text of what is heard and how loud. A test asks for a
 * track, a stop or a volume and then lets frames of a fixed length pass; the fades move in those
 * frames, so the number and length of frames decide the expected values. Fades follow a curve that
 * is slow at both ends: a quarter, half and three quarters of the way give 0.0625, 0.5 and 0.9375.
 */
#include "core/music_manager.h"

#include <gtest/gtest.h>

#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/sound/master_volume.h"
#include "tests/support/online.h"
#include "tests/support/sounds.h"

namespace {

struct MusicTest : testing::Test {
    // The temporary folder already exists when this reset runs, since members are built before the
    // constructor's body.
    MusicTest() { resetAll(); }
    const TempFolder folder;

    // What is heard in each of the next frames.
    static std::string after(int frames, double seconds) {
        std::string all;
        for (int i = 0; i < frames; i++) {
            runFrame(seconds);
            all += (i ? "; " : "") + heard();
        }
        return all;
    }
};

}  // namespace

TEST_F(MusicTest, ANewTrackWaitsUntilTheOldOneHasFaded) {
    MasterVolume::set(0.1f);  // does not touch the music
    MusicManager::setVolume(0.8f, 0);
    MusicManager::play(soundOf("a", 60), 0, 0);
    EXPECT_EQ(MusicManager::getMusicEmitter()->name(), "Music Emitter - a");
    EXPECT_EQ(after(1, 0.125), "a 0.8");

    // At double speed a frame of 0.125 s counts as 0.25 s, so each fade of 1 s takes four frames.
    // From 0.8 the old track falls to 0.8 * 0.9375 = 0.75, then 0.4 and 0.05; the new one starts
    // at 0 in the fourth frame.
    GameClock::timeScale(2);
    MusicManager::play(soundOf("b", 60), 1, 1);
    EXPECT_EQ(after(3, 0.125), "a 0.75; a 0.4; a 0.05");
    EXPECT_EQ(after(5, 0.125), "b 0; b 0.05; b 0.4; b 0.75; b 0.8");

    GameClock::timeScale(0);
    MusicManager::stop(1);
    EXPECT_EQ(after(2, 0.25), "b 0.8; b 0.8");
}

TEST_F(MusicTest, OnlyTheLastTrackAskedForComes) {
    MusicManager::setVolume(1, 0);
    MusicManager::play(soundOf("a", 60), 0, 0);
    runFrame(0.125);
    MusicManager::play(soundOf("b", 60), 0.5f, 0);
    EXPECT_EQ(after(2, 0.125), "a 0.938; a 0.5");
    // Replaces b, which is never heard, and starts the fade of a over from full volume.
    MusicManager::play(soundOf("c", 60), 0.5f, 0);
    EXPECT_EQ(after(2, 0.125), "a 0.938; a 0.5");
    MusicManager::stop(0);  // what waits still comes
    EXPECT_EQ(after(2, 0.125), "c 0; c 1");
}

TEST_F(MusicTest, VolumeChangesAtOnceGraduallyOrWithTheFade) {
    MusicManager::setVolume(-1, 0);
    EXPECT_EQ(MusicManager::getVolume(), 0);
    MusicManager::setVolume(1.5f, 0);
    EXPECT_EQ(MusicManager::getVolume(), 1);
    MusicManager::play(soundOf("a", 60), 0, 0);
    runFrame(0.125);
    MusicManager::setVolume(0.2f, 1);
    EXPECT_EQ(after(5, 0.25), "a 0.95; a 0.6; a 0.25; a 0.2; a 0.2");

    MusicManager::play(soundOf("b", 60), 0, 1);
    runFrame(0.25);
    // The running fade-in simply heads for the new volume: b follows the plain curve from 0 to 1,
    // without a second ramp from 0.2 multiplied in.
    MusicManager::setVolume(1, 1);
    EXPECT_EQ(after(4, 0.25), "b 0.063; b 0.5; b 0.938; b 1");
}

TEST_F(MusicTest, TracksByName) {
    files::folders().shipped = worldFolder() + "/shipped";
    ClientConfig::Set("volumn_bgm", 0.3f);
    MusicManager::refreshVolume();
    // An empty name stands for battle_1, and an unknown one below leaves the current track
    // playing.
    MusicManager::play("", 0, 0);
    EXPECT_EQ(MusicManager::current, "battle_1");
    const LogCapture log;
    MusicManager::play("nowhere", 0, 0);
    EXPECT_TRUE(log.contains("Could not find music \"nowhere\" in Resources folder."));
    EXPECT_EQ(MusicManager::current, "battle_1");
    EXPECT_EQ(after(1, 0.1), "battle_1 0.3");
}
