/*
 * Listens to what the loudspeaker really gives out, by letting SDL's disk driver write it to a
 * file. A test makes tones in memory, starts them, waits until enough has been recorded and then
 * examines the samples for jumps, peaks and noise. The recording holds floats at 44100 a second,
 * left and right in turn, and keeps growing through a test, so positions count from the moment the
 * device was opened.
 */
#include "engine/sound/loudspeaker.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <numbers>

#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/sound/audio_clip.h"

namespace {

constexpr int kRate = 44100;

// A second of a loud tone.
Shared<AudioClip> tone(int rate = kRate, double hertz = 100) {
    std::string samples;
    for (int i = 0; i < rate; i++) {
        // Peaks at 0.9 of full scale, the number on which the expected peaks below are based.
        const auto s = int16_t(0.9 * 32767 * std::sin(2 * std::numbers::pi * hertz * i / rate));
        samples.append(reinterpret_cast<const char*>(&s), 2);
    }
    // Gives the four bytes as they lie in memory, which matches a WAV file on a little-endian
    // machine.
    const auto number = [](uint32_t n) { return std::string(reinterpret_cast<const char*>(&n), 4); };
    using namespace std::string_literals;
    // One channel of 16 bits: two bytes a sample, hence twice the rate in bytes a second. The s
    // suffix keeps the zeros inside the literals.
    const std::string head =
        "WAVEfmt "s + number(16) + "\1\0\1\0"s + number(uint32_t(rate)) + number(uint32_t(rate) * 2) + "\2\0\x10\0"s;
    const std::string data = "data" + number(uint32_t(samples.size())) + samples;
    return New<AudioClip>(AudioClip{"tone", "RIFF" + number(uint32_t(head.size() + data.size())) + head + data, 1});
}

// A device that writes down what it is given, faster than one could listen.
class Recorder : public testing::Test {
protected:
    Recorder() {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file_.c_str(), 1);
        // Milliseconds between two portions; this is what makes the recording run faster than real
        // time.
        setenv("SDL_DISKAUDIODELAY", "2", 1);
        EXPECT_TRUE(Loudspeaker::open());
    }
    ~Recorder() override {
        // Closed here, before the members go, because the device still writes into the temporary
        // folder.
        Loudspeaker::close();
        unsetenv("SDL_AUDIODRIVER");
    }

    void record(double seconds) const {
        const auto size = [this] { return std::filesystem::file_size(file_); };
        // Time is measured by the file's growth, not by a clock: 0.2 seconds are 0.2 * 44100 * 2 *
        // 4 = 70560 bytes. At least that much is recorded, unless the tries run out.
        const auto end = size() + uintmax_t(seconds * kRate) * 2 * sizeof(float);
        for (int tries = 0; size() < end && tries < 5000; tries++) SDL_Delay(1);
    }
    std::vector<float> heard() const {
        const std::string bytes = files::read(file_);
        std::vector<float> all(bytes.size() / sizeof(float));
        if (!all.empty()) std::memcpy(all.data(), bytes.data(), all.size() * sizeof(float));
        return all;
    }
    // The highest sample, and the largest step between two of the left side.
    std::pair<float, float> peakAndStep() const {
        const std::vector<float> all = heard();
        float peak = 0, step = 0;
        // Steps over the right side, and starts at the second left sample so that there is one
        // before it.
        for (size_t i = 2; i < all.size(); i += 2) {
            peak = std::max(peak, std::abs(all[i]));
            step = std::max(step, std::abs(all[i] - all[i - 2]));
        }
        return {peak, step};
    }

private:
    const TempFolder folder_;
    const std::string file_ = folder_ / "heard";
};

}  // namespace

TEST_F(Recorder, HearsNoClickWhereASoundStopsOrItsVolumeJumps) {
    const auto sound = Loudspeaker::start(tone(), {.loops = true});
    record(0.2);
    Loudspeaker::volume(sound, 0.2f);
    record(0.2);
    Loudspeaker::volume(sound, 1);
    record(0.2);
    Loudspeaker::stop(sound);
    record(0.2);
    const auto [peak, step] = peakAndStep();
    EXPECT_NEAR(peak, 0.85, 0.06);
    // A tone of 100 Hz moves by at most 0.9 * 2π * 100 / 44100 between samples. Cutting it off at
    // its peak would be a step of 0.9, so volume changes and stops have to be spread over many
    // samples.
    EXPECT_LT(step, 0.02) << "the tone's own steps are 0.013";
}

TEST_F(Recorder, HearsManyLoudSoundsWithoutTheirPeaksCutOff) {
    // One wave is exactly 512 samples, so the two tones add up peak on peak even if they begin
    // some portions apart.
    constexpr double kInStep = kRate / 512.0;  // whichever portion of the device's they begin with
    // Two clips, not one started twice, which would count as a single sound.
    for (int i = 0; i < 2; i++) Loudspeaker::start(tone(kRate, kInStep), {});
    record(0.3);
    const auto [peak, step] = peakAndStep();
    EXPECT_GT(peak, 0.95);
    // The sum would reach 1.8. Merely cutting it off would give exactly 1, so staying below shows
    // that the peaks are pressed down instead.
    EXPECT_LT(peak, 1);
}

TEST_F(Recorder, HearsWhatStartsSeveralTimesAtOnceNoLouderThanOnce) {
    const auto clip = tone();
    for (int i = 0; i < 5; i++) Loudspeaker::start(clip, {.volume = 0.3f});
    record(0.3);
    // One alone peaks at 0.3 * 0.9 = 0.27, while five added up would reach 1.35.
    EXPECT_NEAR(peakAndStep().first, 0.27, 0.02);
}

TEST_F(Recorder, HearsAPureToneWhateverTheFilesRate) {
    constexpr double kHertz = 2000;
    for (const double claimed : {1, 11}) {  // long ones are unpacked while they play
        const auto clip = tone(32000, kHertz);
        // Only the claim changes, the samples stay one second long; it decides whether the clip is
        // unpacked whole or streamed.
        clip->length = claimed;
        const size_t before = heard().size();
        const auto sound = Loudspeaker::start(clip, {.volume = 0.5f});
        record(0.6);
        const std::vector<float> all = heard();
        const auto silent = [](float s) { return s == 0; };
        // Skips the silence since the last round, then 5000 more samples of each side, so that the
        // beginning is not taken for noise.
        size_t i = size_t(std::find_if_not(all.begin() + long(before), all.end(), silent) - all.begin()) + 10000;
        // A sine follows from its last two samples.
        const double next = 2 * std::cos(2 * std::numbers::pi * kHertz / kRate);
        double noise = 0;
        // For a sine, the samples before and after one add up to that one times 2cos(w), whatever
        // its volume. What is left over was added by the change of rate. The neighbours lie two
        // apart, on the same side.
        for (const size_t end = i + 20000; i < end; i++)
            noise = std::max(noise, std::abs(all.at(i + 2) + all[i - 2] - next * all[i]));
        EXPECT_LT(noise, 0.003) << claimed;
        Loudspeaker::stop(sound);
        // Lets the tone end, so the next round finds silence before its own beginning.
        record(0.2);
    }
}
