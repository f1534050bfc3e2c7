#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <utility>

// What a task gives back after each step: when it wants to go on. A wait always lasts at least one frame.
//
//   co_await Wait::seconds(0.5);
struct Wait {
    enum class Kind : uint8_t { Frames, Seconds, RealSeconds, Until, EndOfFrame };

    Kind kind = Kind::Frames;
    double time = 1;             // frames or seconds
    std::function<bool()> over;  // of Until: asked once a frame

    static Wait frame() { return {}; }
    static Wait frames(int n) { return {Kind::Frames, double(n < 1 ? 1 : n), {}}; }
    static Wait seconds(double s) { return {Kind::Seconds, s, {}}; }  // of game time
    static Wait realSeconds(double s) { return {Kind::RealSeconds, s, {}}; }
    static Wait until(std::function<bool()> condition) { return {Kind::Until, 0, std::move(condition)}; }
    static Wait whilst(std::function<bool()> condition) {
        return until([condition = std::move(condition)] { return !condition(); });
    }
    static Wait endOfFrame() { return {Kind::EndOfFrame, 0, {}}; }
};

// Anything that gets done by itself can be waited for: transfers, loads, scenes, animations, other tasks.
template <class T>
concept Waitable = requires(const T& t) {
    { t->done() } -> std::convertible_to<bool>;
};

// What is gone will not go on.
template <Waitable T>
bool isDone(const T& thing) {
    if constexpr (requires { thing.wasSet(); })
        if (thing.wasSet() && !thing) return true;
    return thing->done();
}
