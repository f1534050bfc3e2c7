#include "lobby/lobby_mode.h"

#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "engine/toolkit/toggle.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"

DEFINE_COMPONENT(LobbyMode)

Ref<LobbyMode> LobbyMode::instance;
bool LobbyMode::isFirstTime = true;
int LobbyMode::tmpLastLevel = 0;
static const ResetStep reset([] { LobbyMode::isFirstTime = true, LobbyMode::tmpLastLevel = 0; });
static const TitleStep atTitle([] { LobbyMode::isFirstTime = true; });

void LobbyMode::onCreated() {
    instance = this;
    UIPopUp_::InitUIPopUp(UIInputRoot);
    UIPopUpInput::InitUIPopUp(UIInputRoot);
    UIPopUpDoubleInput::InitUIPopUp(UIInputRoot);
    UIPopUpNoReply::InitUIPopUp(UIInputRoot);
    UIPopUpOptions::InitUIPopUp(UIInputRoot);
    CustomBlockerStart(true, nullptr, false, 0);
}

void LobbyMode::onFirstFrame() {
    if (BackgroundRoot) FileManager::OpenUI("bg", "hall", BackgroundRoot, true);
    MusicManager::play(ProjectConfig::MUSIC_LOBBY, 1, 1);
    CustomBlockerStart(false, nullptr, true, 1.45f);
}

bool LobbyMode::IsInLobby() { return instance && instance->object().isActiveInScene(); }
