/*
 * Keeps one table of named callbacks for all buttons; a button stores just a name and looks it up
 * at each trigger, so its callback has to be registered before the tap.
 */
#include "lobby/lobby_action_button.h"

#include "engine/base/log.h"
#include "engine/base/map.h"
#include "engine/base/reset.h"
#include "ui/tutorial/vc_tutorial.h"

DEFINE_COMPONENT(LobbyActionButton)

static Map<Text, Callback<>> actionList;
static const ResetStep reset(LobbyActionButton::Clear);

void LobbyActionButton::Register(const Text& functionName, Callback<> action) {
    if (!actionList.contains(functionName)) actionList.set(functionName, std::move(action));
}

void LobbyActionButton::Clear() { actionList = nullptr; }

void LobbyActionButton::Trigger() {
    if (functionName.empty()) return logWarning("Function name empty.");
    if (!actionList.contains(functionName)) return logWarning("Function name didn't register.");
    // Held here by value, so emptying the table does not end the callback while it runs.
    const Callback<> action = actionList.get(functionName);  // it may lead to another lobby
    action();
    VCTutorial::Done("LobbyChange");
}
