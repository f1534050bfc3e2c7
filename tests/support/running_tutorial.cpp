/*
 * Builds a tutorial of one step in the scene and takes it down again.
 */
#include "tests/support/running_tutorial.h"

#include "tests/support/player.h"
#include "ui/tutorial/tutorial_system.h"

RunningTutorial::RunningTutorial(const char* event) : root(Object::make("tutorial")) {
    // Stays inactive until the system has its step.
    root->active(false);
    step = Object::make("step", root).add<TutorialStep>();
    root->add<TutorialSystem>().Step.add(step);
    root->active(true);
    player::frames(1);
    step->waitingEvent = event;
}

RunningTutorial::~RunningTutorial() {
    if (root) root->destroyNow();
}
