/*
 * Plays sounds through an AudioSource, first without a device, where frames alone decide how long
 * a sound lasts, then through SDL's dummy driver, where the mixer's channels and samples can be
 * examined. Short clips are unpacked whole and longer ones streamed, and both ways must give the
 * same sound. The driver has to be chosen before Loudspeaker::open(), and those tests close the
 * loudspeaker at their end.
 */
#include "engine/sound/audio_source.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/shipped.h"
#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/frame/game_clock.h"
#include "engine/sound/master_volume.h"
#include "engine/sound/sound_stream.h"
#include "tests/support/online.h"
#include "tests/support/player.h"
#include "tests/support/sounds.h"

// What was stopped still fades out.
static int playing(int expected) {
    // Asks once a millisecond and gives up after 5000 tries, so a channel that never ends fails
    // the test instead of hanging it.
    for (int tries = 0; Mix_Playing(-1) != expected && tries < 5000; tries++) SDL_Delay(1);
    return Mix_Playing(-1);
}

struct AudioSourceTest : testing::Test {
    // The reset comes first within the expression, so the source is made in an empty world.
    AudioSource& source = (resetAll(), Object::make("radio").add<AudioSource>());
};

TEST_F(AudioSourceTest, KeepsTimeWithoutADevice) {
    source.clip = soundOf("song", 1);
    source.play();
    GameClock::timeScale(0);  // a paused battle does not silence the game
    // One frame short of a second at 60 frames a second. The 100 frames while paused do not count,
    // and two more after resuming bring it past the end.
    player::frames(59);
    EXPECT_TRUE(source.isPlaying());
    source.pause();
    EXPECT_FALSE(source.isPlaying());
    player::frames(100);
    source.resume();
    EXPECT_TRUE(source.isPlaying());
    player::frames(2);
    EXPECT_FALSE(source.isPlaying());

    source.loops = true;
    source.pitch = 2;
    source.play();
    player::frames(200);
    EXPECT_TRUE(source.isPlaying());
    source.playOnce(soundOf("bell", 1));
    EXPECT_EQ(heard(), "song 1, bell 1");
    // At twice the pitch a second of sound lasts 30 frames, so the bell is over, while the looping
    // song goes on.
    player::frames(31);
    EXPECT_EQ(heard(), "song 1");
    source.stop();
    EXPECT_FALSE(source.isPlaying());
}

TEST_F(AudioSourceTest, VolumesMultiplyAndTheMasterCanBeIgnored) {
    MasterVolume::set(0.5f);
    source.volume = 0.5f;
    source.playOnce(soundOf("bell", 1), 0.5f);
    // Source, call and master each halve it: 0.5 * 0.5 * 0.5. The flag below takes the master out,
    // even for a sound that is already playing.
    EXPECT_EQ(heard(), "bell 0.125");
    source.ignoresMasterVolume = true;
    EXPECT_EQ(heard(), "bell 0.25");
}

TEST_F(AudioSourceTest, HidingSilencesAndShowingMayPlay) {
    source.clip = soundOf("song", 1);
    source.play();
    source.object().active(false);
    // Asking while hidden is dropped, not kept for later: showing the object leaves it silent
    // unless playsWhenShown is set.
    source.play();
    EXPECT_EQ(heard(), "");
    source.object().active(true);
    EXPECT_EQ(heard(), "");
    source.object().active(false);
    source.playsWhenShown = true;
    source.object().active(true);
    EXPECT_EQ(heard(), "song 1");
}

TEST_F(AudioSourceTest, ADeviceGetsTheSameSounds) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Loudspeaker::open());
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    // Taken from what the mixer really opened, which need not be what was asked for. Dividing a
    // clip's bytes by it gives its seconds.
    const double bytesPerSecond = double(rate) * channels * SDL_AUDIO_BITSIZE(format) / 8;

    const TempFolder folder;
    files::folders().shipped = worldFolder() + "/shipped";
    for (const char* name : {"SFX/click", "SFX/levelup", "SFX/1"}) {
        const auto clip = shippedResources()->load<AudioClip>(name);
        ASSERT_TRUE(clip) << name;
        source.playOnce(clip);
        ASSERT_TRUE(clip->samples) << name;
        // The length read from the file must agree with the unpacked samples to within 2
        // milliseconds, as the tests without a device rely on it alone.
        EXPECT_NEAR(clip->length, clip->samples->alen / bytesPerSecond, 0.002) << name;
    }

    source.stop();
    EXPECT_EQ(playing(0), 0);

    // Long ones are unpacked while they play, any number of them.
    source.clip = shippedResources()->load<AudioClip>("BGM/lobby");
    source.loops = true;
    source.play();
    const auto ambience = shippedResources()->load<AudioClip>("BGM/main");
    source.playOnce(ambience);
    EXPECT_EQ(Mix_Playing(-1), 2);
    // Streamed clips never hold their unpacked samples.
    EXPECT_FALSE(source.clip->samples || ambience->samples);
    source.pause();
    // Pausing holds the looping clip and the one played once alike; stopping must then end
    // channels that are paused.
    EXPECT_EQ(Mix_Paused(-1), 2);
    source.stop();
    EXPECT_EQ(playing(0), 0);
    Loudspeaker::close();
}

TEST_F(AudioSourceTest, StreamsGiveTheSameSamplesAndRunOnFromTheStart) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Loudspeaker::open());
    const TempFolder folder;
    files::folders().shipped = worldFolder() + "/shipped";
    const auto clip = shippedResources()->load<AudioClip>("SFX/levelup");
    source.playOnce(clip);
    ASSERT_TRUE(clip && clip->samples);
    const auto* const whole = reinterpret_cast<const float*>(clip->samples->abuf);
    const size_t length = clip->samples->alen / sizeof(float), more = 20000;
    // The average distance between two stretches of samples, so a few odd ones do not decide.
    const auto difference = [](const float* a, const float* b, size_t count) {
        double sum = 0;
        for (size_t i = 0; i < count; i++) sum += std::abs(a[i] - b[i]);
        return sum / double(count);
    };
    const std::vector<float> silence(length);
    // The beginning must be loud enough to be told from silence, or the check for looping below
    // would prove nothing.
    ASSERT_GT(difference(whole, silence.data(), more), 0.006);
    for (const bool loops : {false, true}) {
        const auto stream = SoundStream::open(clip, 1, loops);
        ASSERT_TRUE(stream);
        std::vector<float> heard(length + more);
        // Asks in portions of 500 samples, as a device would, with the last one cut to what is
        // left. fill() counts bytes, not samples.
        for (size_t at = 0; at < heard.size(); at += 500)
            stream->fill(&heard[at], int(std::min<size_t>(500, heard.size() - at) * sizeof(float)));
        EXPECT_LT(difference(heard.data(), whole, length), 0.0006);
        const double ended = difference(&heard[length], silence.data(), more);
        // Behind the end, a looping stream has begun again and is heard; the other gives silence.
        EXPECT_EQ(ended > 0.006, loops) << ended;
    }
    Loudspeaker::close();
}

TEST_F(AudioSourceTest, APartOfOddSizeIsFollowedByAByteThatCountsForNothing) {
    const std::string plain = soundFile(2);
    const size_t data = plain.find("data");
    // A part of three bytes and its filling byte. The length is given because the text contains
    // zeros, which would end it early. A reader that forgets the filling byte looks for "data" one
    // byte too soon.
    const std::string note("LIST\3\0\0\0abc\0", 12);
    EXPECT_EQ(AudioClip::lengthOf(plain.substr(0, data) + note + plain.substr(data)), 2);
}

TEST_F(AudioSourceTest, BrokenSoundsAreNamedAndSilent) {
    const LogCapture log;
    EXPECT_THROW(AudioClip::lengthOf("RIFF"), FormatError);
    EXPECT_THROW(AudioClip::lengthOf("OggS...."), FormatError);
    // Cut off soon after the name of the format, before the rate could be read.
    EXPECT_THROW(AudioClip::lengthOf(std::string("OggS\x01vorbis\0\0", 13)), FormatError);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Loudspeaker::open());
    const auto broken = soundOf("broken", 1);
    // Swapped after the clip was made, so the fault shows only when the device has to unpack it.
    // It is logged with the clip's name and does not raise.
    broken->file = "OggS and nothing else";
    source.playOnce(broken);
    EXPECT_TRUE(log.contains("\"broken\" cannot be played"));
    Loudspeaker::close();
}
