#pragma once
#include <string>
#include <vector>

#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"

// What a motion changes of an object; all of it counts from the object's parent.
enum class MotionValue : int { x, y, z, angle, scaleX, scaleY, alpha, active };
inline constexpr int kMotionValues = 8;

// How one value runs over time, gently from key to key.
struct MotionCurve {
    std::string object;  // below the animated one: "door/left"; empty: itself
    MotionValue value;
    List<List<float>> keys;  // [seconds, value]

    float at(float seconds) const;
};

struct AnimationEvent {
    float at;  // seconds
    Text name, text;
};

// A motion with its length and what happens on the way, from a file such as
//
//   {"seconds": 2, "loops": true, "events": [{"at": 0.4, "name": "Door.Creak", "text": "3"}],
//    "curves": {"door/left.x": [[0, 0], [0.5, 120]], "alpha": [[0, 0], [1, 1]]}}
struct AnimationClip {
    Text name;
    float seconds = 1;
    bool loops = false;
    std::vector<MotionCurve> curves;
    std::vector<AnimationEvent> events;  // in the order of time

    // Raises an error that names what is wrong.
    static Shared<AnimationClip> parse(const std::string& json, std::string_view name);
    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<AnimationClip> byName(std::string_view path);
};
