/*
 * Decides whether a click gets through while a tutorial runs, and picks the sound of a click.
 */
#include "ui/controls/click_gate.h"

#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "ui/tutorial/tutorial_system.h"

bool passesTutorial(const Object& control, std::string_view id,
                    const std::function<bool(std::string_view)>& isAwaited) {
    if (!TutorialSystem::InTutorial() || TutorialSystem::IsBelow(control)) return true;
    const Text event = TutorialSystem::GetCurrentWaittingEventID();
    // The tutorial waits for no event just now, so the click is free.
    if (event.empty()) return true;
    // The caller judges whether the event is meant for it; id serves only the warning below.
    if (isAwaited(event)) {
        TutorialSystem::SendEvent(event);
        return true;
    }
    logWarning("In Tutorial: [Event] :" + event + " This: " + control.name() + " ID: " + std::string(id));
    TutorialSystem::Error();
    return false;
}

void playClick(const Shared<AudioClip>& own, std::string_view usual) {
    if (own)
        SystemSFX::GetInstance()->Play(own);
    else
        SystemSFX::GetInstance()->Play(usual);
}
