/*
 * Plays a story under the lobby's input root as a hub routine and then calls cb, even when a
 * missing lobby or an empty name means that nothing is played.
 */
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "lobby/lobby_mode.h"
#include "story/event_mode.h"

// Beside the pages, so that closing them ends no story.
static Routine playStory(Ref<Object> root, Text name, std::string outline, Callback<> cb, bool showSkipPoPUP,
                         int startIndex, int endIndex) {
    if (root && !name.empty()) {
        co_await EventMode::Play(FileManager::OpenUI("prefab", "EventMode", root, false), name, outline, showSkipPoPUP,
                                 startIndex, endIndex);
        // The lobby may have gone while the story ran, so root is tested again.
        if (root) LobbyMode::ReplayBGM();
    }
    cb();
}

void LobbyMode::TriggerEvent(Text name, std::string outline, Callback<> cb, bool showSkipPoPUP, int startIndex,
                             int endIndex) {
    CoRoutineHub::GetInstance()->startTask(playStory(instance ? Ref<Object>(instance->UIInputRoot) : nullptr, name,
                                                     outline, cb, showSkipPoPUP, startIndex, endIndex));
}
