/*
 * Opens a help topic by itself at most once for each time the component is enabled. onFrame holds
 * isDue until Flag is set, no tutorial runs and isTargetObjectOpening does not hold; then
 * CheckPageOpen compares the player's flags.
 */
#include "ui/tutorial/tutorial_page_trigger.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "ui/tutorial/tutorial_page.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(TutorialPageTrigger)

void TutorialPageTrigger::onFrame() {
    if (!isDue || Flag.empty() || TutorialSystem::InTutorial()) return;  // the topic may come with a reply
    if (isTargetObjectOpening && isTargetObjectOpening()) return;
    isDue = false;
    CheckPageOpen();
}

void TutorialPageTrigger::CheckPageOpen() {
    const ClientData& player = *ClientData::instance;
    if (player.HasFlag(Flag)) return;
    if (!triggerAfterFlag.empty() && !player.HasFlag(triggerAfterFlag)) return;
    // The topic counts as seen once a panel was found; otherwise the next enabling tries again.
    if (Open()) ClientData::instance->SetFlag(Flag);
}

bool TutorialPageTrigger::Open() {
    if (!Page)
        Page = LobbyMode::OpenUIByConfig<TutorialPage>(hasTex ? "2_lobby_tutorial" : "2_lobby_tutorialNoTex", false,
                                                       false);
    if (!Page) return false;
    Page->Open(Flag);
    return true;
}
