/*
 * Carries out the command nodes of a tutorial script for TutorialStep::Read. Execute looks the
 * command up in a table of small handlers, which act on the step itself, on its children by name,
 * or on the lobby, the sound and the player's data. A handler that sets waitingEvent or waitTime
 * thereby stops the loop in Read, and SendWaitEvent or onFrame resumes it. changeScene stands
 * apart because it can end the script.
 */
#include <algorithm>

#include "core/music_manager.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/text/number.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "story/event_mode.h"
#include "ui/tutorial/tutorial_anchor.h"
#include "ui/tutorial/tutorial_step.h"

namespace {

void show(const Object& step, const TutorialStep::EventNode& node, bool on) {
    for (Object* const child : step.children()) {
        if (child->name() != node.param) continue;
        // The id is stored before the child is activated, so the anchor already has its new target
        // when it comes up. Switching off leaves the old id.
        if (TutorialAnchor* const anchor = on ? child->get<TutorialAnchor>() : nullptr)
            anchor->FollowButtonID = node.pointTo;
        child->active(on);
    }
}

void openQuests(std::string_view area) {
    int number;
    if (LobbyMode::IsInLobby() && parseNumber(area, number))
        CommandManager::Execute(CommandData(CommandType::QUEST, number, 0));
}

bool changeScene(std::string_view number) {
    int scene = -1;
    // Valid are the numbers from 0 to definedCount() - 1; text that is no number ends in the log
    // line and false as well.
    if (parseNumber(number, scene) && scene >= 0 && scene < Scene::definedCount())
        return bool(Scene::load(Scene::definedName(scene)));
    logError("Invalid change scene command!!");
    return false;
}

}  // namespace

void TutorialStep::WaitForStory() {
    // With no story running nothing is set, so the script goes straight on instead of waiting for
    // an event that would not come.
    if (EventMode::eventRunning()) waitingEvent = "wait_event_mode";  // which it sends when it ends
}

// An unknown command is passed over: scripts may be newer than the program.
bool TutorialStep::Execute(const EventNode& node) {
    struct Command {
        std::string_view name;
        void (*run)(TutorialStep& step, const EventNode& node);
    };
    static constexpr Command kCommands[] = {
        {"clear", [](auto& step, auto&) { step.Clear(), step.CurrentFace = -1; }},
        {"on", [](auto& step, auto& node) { show(step.object(), node, true); }},
        {"off", [](auto& step, auto& node) { show(step.object(), node, false); }},
        {"wait", [](auto& step, auto& node) { step.waitingEvent = node.param; }},
        {"wait_event_mode", [](auto& step, auto&) { step.WaitForStory(); }},
        {"waitSec", [](auto& step, auto& node) { step.waitTime = numberOr(node.param, 0.f); }},
        {"sprite_x", [](auto& step, auto& node) { step.MoveSpeaker(numberOr(node.param, 0.f)); }},
        {"setFlag", [](auto&, auto& node) { ClientData::instance->SetFlag(node.param); }},
        {"clearUI", [](auto&, auto&) { LobbyMode::instance->CloseAllUI(); }},
        {"QuestSelector", [](auto&, auto& node) { openQuests(node.param); }},
        {"updateUserData", [](auto&, auto&) { LobbyMode::instance->TriggerUpdateUserData(); }},
        {"mute", [](auto&, auto&) { MusicManager::stop(1); }},
        {"impact", [](auto&, auto&) { SystemSFX::GetInstance()->Play("fx_fistHit"); }},
        {"morale", [](auto&, auto&) { SystemSFX::GetInstance()->Play("charge"); }},
    };
    if (node.command == "changeScene") {
        Clear();
        // The result is turned round: a loaded scene gives false and ends the script, a failed one
        // gives true and Read goes on with the next node.
        return !changeScene(node.message);
    }
    const auto command = std::ranges::find(kCommands, std::string_view(node.command), &Command::name);
    if (command != std::end(kCommands)) guarded([&] { command->run(*this, node); });
    return true;
}
