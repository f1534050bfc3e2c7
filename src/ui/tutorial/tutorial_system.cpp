/*
 * Runs the steps of a guide one after another and passes on to the current one what the player has
 * done. onFrame activates the next step as soon as the current one is inactive; after the last,
 * end sets doneFlag and destroys the object. Static methods such as SendEvent and Error reach the
 * guide through `ins` and do nothing without one.
 */
#include "ui/tutorial/tutorial_system.h"

#include "core/caption.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/camera/drawable.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "ui/tutorial/tutorial_step.h"

DEFINE_COMPONENT(TutorialSystem)

Ref<TutorialSystem> TutorialSystem::ins;

void TutorialSystem::onCreated() {
    ins = this;
    for (const auto& step : Step)
        if (step) step->object().active(false);
}

void TutorialSystem::onFrame() {
    // A loop, so that empty slots and steps that are inactive again right away can be passed
    // within one frame.
    while (!current || !current->object().active()) {
        if (next >= Step.count()) return end();
        current = Step[size_t(next++)];
        if (current) current->object().active(true);
    }
}

void TutorialSystem::onDestroyed() {
    // A guide created meanwhile has taken `ins` over and must keep it.
    if (ins != this) return;
    ins = nullptr;
    if (forceTriggerNext && LobbyMode::IsInLobby()) LobbyMode::instance->MustTriggerAfterEveryGetUserData();
}

void TutorialSystem::Skip() {
    SystemSFX::GetInstance()->Play("cancel");
    object().active(false);
    end();
}

void TutorialSystem::end() {
    if (!doneFlag.empty()) ClientData::instance->SetFlag(doneFlag);
    object().destroy();
}

Text TutorialSystem::GetCurrentWaittingEventID() { return ins && ins->current ? ins->current->waitingEvent : Text(""); }

bool TutorialSystem::IsCurrentWaittingEvent(std::string_view eventID, std::string_view targetID) {
    constexpr std::string_view kSlot = "%slot%";
    if (eventID == targetID) return true;
    // "Card%slot%" is cut to "Card", which is found in "Card3" but not in "Shop".
    return eventID.find(kSlot) != eventID.npos && targetID.find(replaceAll(eventID, kSlot, "")) != targetID.npos;
}

void TutorialSystem::SendEvent(std::string_view eventName) {
    if (ins && ins->current) ins->current->SendWaitEvent(eventName);
}

void TutorialSystem::Error() {
    if (!ins) return;
    if (!ins->Caption) return logWarning("Error Caption is null.");
    // On the dialogue's upper edge, where neither the light nor the guide's own words are.
    if (const auto step = ins->current)
        ins->Caption->position(step->dialogue->object().position() + Vec3(0, float(step->dialogue->height()) / 2, 0));
    const bool reads = GetCurrentWaittingEventID().empty();
    ins->hint->text(::Caption::Get(reads ? "tutorial_tapToReadOn" : "tutorial_tapTheLight"));
    // Switched off first, because a caption that still shows would not be enabled anew by
    // active(true) alone.
    ins->Caption->active(false);
    ins->Caption->active(true);
}

bool TutorialSystem::IsTutorial(const Ref<Object>& page) { return page && page->get<TutorialSystem>(); }

bool TutorialSystem::IsBelow(const Object& control) {
    // Without a guide `mine` is null and the answer is false.
    const Drawable* const mine = ins ? Drawable::pageOf(ins->object()) : nullptr;
    const Drawable* const page = Drawable::pageOf(control);
    return mine && page && Drawable::isBehind(*mine, *page);
}
