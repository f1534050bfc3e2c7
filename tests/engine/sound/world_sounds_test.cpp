/*
 * Measures the game's shipped music, effects and voices as they come out of the sound stream. No
 * music or effect may come near full scale, and no effect may begin or end with a jump. Effects
 * and voices must also be at least twice as loud as the music at the volumes the game plays them
 * at. The music is measured first, because its loudness is the mark for the rest.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <numbers>
#include <ranges>

#include "core/project_config.h"
#include "engine/base/reset.h"
#include "engine/bundle/bundle.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/loudspeaker.h"
#include "engine/sound/sound_stream.h"
#include "tests/support/online.h"

namespace fs = std::filesystem;

namespace {

constexpr int kRate = 44100;

struct Measured {
    // The very first and very last measured samples; far from 0 they are heard as a click.
    float peak = 0, first = 0, last = 0;
    float loud = 0;  // the loudest tenth of a second, between 300 and 3000 Hz: where voices are, and what phones play
};

// Lets through what is higher than a frequency.
struct HighPass {
    // The share of the last result that is kept: about 0.96 for 300 Hz and 0.65 for 3000 Hz. A
    // steady input fades to nothing, since only its changes are added.
    explicit HighPass(double hertz) : share(std::exp(-2 * std::numbers::pi * hertz / kRate)) {}
    double operator()(double sample) {
        out = share * (out + sample - std::exchange(before, sample));
        return out;
    }
    // The filter remembers the previous sample and result, so one object can serve only one
    // channel, in order.
    double share, before = 0, out = 0;
};

// Looks at no more than the first seconds given by most. In a longer clip, last is the sample at
// that point, not the clip's end.
Measured measure(const Shared<AudioClip>& clip, double most = 12) {
    const size_t length = size_t(std::min(most, clip->length) * kRate) * 2;
    std::vector<float> all(length);
    SoundStream::open(clip, 1, false)->fill(all.data(), int(length * sizeof(float)));
    Measured m{.first = std::abs(all.front()), .last = std::abs(all.back())};
    // Counts both channels and is even, so a window always begins on the left.
    constexpr size_t kTenth = kRate / 10 * 2;
    HighPass low[] = {HighPass(300), HighPass(300)}, high[] = {HighPass(3000), HighPass(3000)};
    for (size_t from = 0; from < length; from += kTenth) {
        double power = 0;
        for (size_t i = from; i < std::min(length, from + kTenth); i++) {
            m.peak = std::max(m.peak, std::abs(all[i]));
            // The part above 300 Hz less its part above 3000 Hz leaves the band between them. The
            // remainder picks the filters of the sample's own channel.
            const double heard = low[i % 2](all[i]), voice = heard - high[i % 2](heard);
            power += voice * voice;
        }
        // The last window may be shorter but is divided by the full length too, so a brief rest
        // cannot pass for the loudest.
        m.loud = std::max(m.loud, float(std::sqrt(power / kTenth)));
    }
    return m;
}

}  // namespace

TEST(WorldSounds, NeitherClickNorClipAndVoicesStandAboveTheMusic) {
    resetAll();
    const TempFolder folder;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Loudspeaker::open());
    files::folders().shipped = worldFolder() + "/shipped";
    const auto names = [](const fs::path& of) {
        std::vector<std::string> all;
        // Without the ending, since clips are looked up by their bare names.
        for (const auto& file : fs::directory_iterator(of)) all.push_back(file.path().stem());
        return all;
    };

    std::map<std::string, float> music;
    for (const std::string& name : names(worldFolder() + "/shipped/BGM")) {
        const Measured m = measure(AudioClip::byName("BGM/" + name));
        EXPECT_LT(m.peak, 0.95) << name;
        // Weighted with the volume it is played at, to be compared with the others as they are
        // heard.
        music[name] = m.loud * ProjectConfig::VOLUMN_BGM;
    }
    for (const std::string& name : names(worldFolder() + "/shipped/SFX")) {
        const Measured m = measure(AudioClip::byName("SFX/" + name));
        EXPECT_LT(m.peak, 0.95) << name;
        EXPECT_LT(std::max(m.first, m.last), 0.1) << name << " clicks";
    }
    // Takes the volume the player hears the clip at. A missing clip ends only this call, so the
    // remaining ones are still checked.
    const auto expectClear = [&](const std::string& name, float volume, float over) {
        const auto clip = AudioClip::byName(name);
        ASSERT_TRUE(clip) << name;
        // Twice the amplitude, about 6 decibels.
        EXPECT_GT(measure(clip).loud * volume, over * 2) << name << " drowns in the music";
    };
    // Effects are turned down by their player, its source and the listener.
    for (int i = 1; i <= 12; i++)
        expectClear("SFX/" + std::to_string(i), std::pow(ProjectConfig::VOLUMN_SFX, 3.f), music["main"]);
    // Voices must be clear over whichever music is playing, while the effects are held against
    // "main" alone.
    const float loudest = std::ranges::max(std::views::values(music));
    int voices = 0;
    for (const auto& file : fs::directory_iterator(worldFolder() + "/content/android")) {
        const std::string bundle = file.path().filename();
        if (!bundle.starts_with("cv_")) continue;
        // Kept open through the round, while its lines are looked up by the bundle's name.
        const auto opened = New<Bundle>(bundle, file.path().string());
        for (const char* const line : {"home_0", "attack_0", "voice-05"})
            expectClear(bundle + "/" + line, ProjectConfig::VOLUMN_CV, loudest), voices++;
    }
    // Without a single voice bundle in the folder the loop would pass having checked nothing.
    EXPECT_GT(voices, 0);
    Loudspeaker::close();
    resetAll();
}
