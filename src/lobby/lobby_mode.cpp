#include "lobby/lobby_mode.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "engine/base/reset.h"
#include "engine/tween/tween_color.h"
#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_COMPONENT(LobbyMode)

Ref<LobbyMode> LobbyMode::instance;
bool LobbyMode::isFirstTime = true;
int LobbyMode::tmpLastLevel = 0;
static const ResetStep reset([] { LobbyMode::isFirstTime = true, LobbyMode::tmpLastLevel = 0; });

void LobbyMode::onCreated() {
    instance = this;
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    CustomBlockerStart(true, nullptr, false, 0);
}

void LobbyMode::onFirstFrame() {
    if (BackgroundRoot) FileManager::OpenUI("bg", "hall", BackgroundRoot, true);
    if (const auto& player = ClientData::instance->myProfile) {
        playerName->text(player->name);
        playerLevel->text(Caption::Get("2_lobby_playerLevel", player->GetLevel()));
    }
    MusicManager::play(ProjectConfig::MUSIC_LOBBY, 1, 1);
    CustomBlockerStart(false, nullptr, true, 1.45f);
}

bool LobbyMode::IsInLobby() { return instance && instance->object().isActiveInScene(); }

void LobbyMode::CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration) {
    const Ref<UIWidget> blocker = instance ? Ref<UIWidget>(instance->Blocker) : nullptr;
    if (!blocker) return endCallback();
    const float target = isBeginingAtAlphaZero ? 1 : 0;
    if (!blocker->object().active()) {
        blocker->alpha(1 - target);
        blocker->object().active(true);
    }
    TweenAlpha& fade = TweenAlpha::Begin(blocker->object(), duration, target);
    fade.ease = Ease::InOutSine;
    fade.whenDone([blocker, endCallback, needCloseBlockerWhenEnd] {
        if (needCloseBlockerWhenEnd) blocker->object().active(false);
        endCallback();
    });
}

Ref<Object> LobbyMode::OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool) {
    if (!instance) return nullptr;
    const std::string key = std::string(bundleName) + "_" + std::string(uiName);
    if (Object* const page = instance->PageRoot->child(key)) {
        page->active(active);
        return page;
    }
    const Ref<Object> page = FileManager::OpenUI(bundleName, uiName, instance->PageRoot, active);
    if (page) page->name(key);
    return page;
}
