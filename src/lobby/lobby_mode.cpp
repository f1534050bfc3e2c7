#include "lobby/lobby_mode.h"

#include "core/file_manager.h"
#include "engine/base/reset.h"

DEFINE_COMPONENT(LobbyMode)

Ref<LobbyMode> LobbyMode::instance;
bool LobbyMode::isFirstTime = true;
int LobbyMode::tmpLastLevel = 0;
static const ResetStep reset([] { LobbyMode::isFirstTime = true, LobbyMode::tmpLastLevel = 0; });

void LobbyMode::onCreated() { instance = this; }
bool LobbyMode::IsInLobby() { return instance && instance->object().isActiveInScene(); }

// Without a blocker to fade, the end comes at once.
void LobbyMode::CustomBlockerStart(bool, Callback<> endCallback, bool, float) { endCallback(); }

Ref<Object> LobbyMode::OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool) {
    return instance ? FileManager::OpenUI(bundleName, uiName, instance->object(), active) : nullptr;
}
