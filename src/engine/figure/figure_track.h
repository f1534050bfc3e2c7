#pragma once
#include <array>
#include <vector>

#include "engine/base/callback.h"
#include "engine/motion/clip_run.h"

// Where a figure or one of its layers is against its usual place, by MotionValue; it turns and grows about its joint,
// the whole figure about its feet.
using FigurePose = std::array<float, kMotionValues>;
inline constexpr FigurePose kStanding{0, 0, 0, 0, 1, 1, 1, 1};

// An animation that was started.
struct FigureEntry : ClipRun {
    std::vector<size_t> moved;  // by each of the clip's curves: 0 the whole figure, then the layers
    Callback<> onEnd = {};      // not when something else took its place
};

// One row of animations, of which the last one started plays.
class FigureTrack {
public:
    const Shared<FigureEntry>& entry() const { return entry_; }
    void start(Shared<FigureEntry> entry, float mixSeconds);
    void clear() { entry_ = before_ = nullptr; }

    void advance(float seconds, const Callback<Text, Text>& onEvent);
    // Of the whole figure and its layers.
    void addTo(std::vector<FigurePose>& poses) const;

private:
    Shared<FigureEntry> entry_, before_;
    float mixSeconds_ = 0, mixed_ = 0;
};
