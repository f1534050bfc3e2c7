#pragma once
#include <functional>

#include "engine/base/ref.h"

// What services outside the program have to say waits here for its place in the frame.
class OutsideAnswers {
public:
    // Dropped when its owner is gone by then.
    static void post(Ref<const Target> owner, std::function<void()> answer);
    // Step of the frame loop.
    static void deliver();
};
