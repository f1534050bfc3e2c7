#pragma once
#include "ui/tutorial/tutorial_step.h"

// A tutorial that waits for an event, until this ends.
struct RunningTutorial {
    explicit RunningTutorial(const char* event = "");
    ~RunningTutorial();
    RunningTutorial(const RunningTutorial&) = delete;

    Ref<Object> root;
    Ref<TutorialStep> step;
};
