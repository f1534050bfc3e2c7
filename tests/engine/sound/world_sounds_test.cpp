#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>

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
    float peak = 0, loud = 0, first = 0, last = 0;  // loud: the loudest tenth of a second
};

Measured measure(const Shared<AudioClip>& clip, double most = 12) {
    const size_t length = size_t(std::min(most, clip->length) * kRate) * 2;
    std::vector<float> all(length);
    SoundStream::open(clip, 1, false)->fill(all.data(), int(length * sizeof(float)));
    Measured m{.first = std::abs(all.front()), .last = std::abs(all.back())};
    constexpr size_t kTenth = kRate / 10 * 2;
    for (size_t from = 0; from < length; from += kTenth) {
        double power = 0;
        for (size_t i = from; i < std::min(length, from + kTenth); i++) {
            m.peak = std::max(m.peak, std::abs(all[i]));
            power += double(all[i]) * all[i];
        }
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
        for (const auto& file : fs::directory_iterator(of)) all.push_back(file.path().stem());
        return all;
    };

    float music = 0;
    for (const std::string& name : names(worldFolder() + "/shipped/BGM")) {
        const Measured m = measure(AudioClip::byName("BGM/" + name));
        EXPECT_LT(m.peak, 0.95) << name;
        music = std::max(music, m.loud);
    }
    for (const std::string& name : names(worldFolder() + "/shipped/SFX")) {
        const Measured m = measure(AudioClip::byName("SFX/" + name));
        EXPECT_LT(m.peak, 0.95) << name;
        EXPECT_LT(std::max(m.first, m.last), 0.1) << name << " clicks";
    }
    int voices = 0;
    for (const auto& file : fs::directory_iterator(worldFolder() + "/content/android")) {
        const std::string bundle = file.path().filename();
        if (!bundle.starts_with("cv_")) continue;
        const auto opened = New<Bundle>(bundle, file.path().string());
        for (const char* const line : {"home_0", "attack_0", "voice-05"}) {
            const auto clip = AudioClip::byName(bundle + "/" + line);
            ASSERT_TRUE(clip) << bundle;
            EXPECT_GT(measure(clip).loud, music * 1.1f) << bundle << " " << line;
            voices++;
        }
    }
    EXPECT_GT(voices, 0);
    Loudspeaker::close();
    resetAll();
}
