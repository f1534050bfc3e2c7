#include "ui/tutorial/tutorial_system.h"

#include "engine/base/reset.h"
#include "engine/text/text_tools.h"

bool TutorialSystem::isRunning = false;
Text TutorialSystem::waitingEvent;
static const ResetStep reset([] { TutorialSystem::isRunning = false, TutorialSystem::waitingEvent = nullptr; });

bool TutorialSystem::IsCurrentWaittingEvent(std::string_view eventID, std::string_view targetID) {
    constexpr std::string_view kSlot = "%slot%";
    if (eventID == targetID) return true;
    return eventID.find(kSlot) != eventID.npos && targetID.find(replaceAll(eventID, kSlot, "")) != targetID.npos;
}

void TutorialSystem::SendEvent(std::string_view eventName) {
    if (eventName == waitingEvent) waitingEvent = nullptr;
}
