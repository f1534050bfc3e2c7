#include "core/my_scene_manager.h"

#include <vector>

#include "core/cv_manager.h"
#include "core/title_step.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/asset_source.h"
#include "engine/frame/game_clock.h"
#include "lobby/lobby_mode.h"
#include "ui/dialogs/android_back_manager.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/tutorial/tutorial_system.h"

MySceneManager::Type MySceneManager::LastScene = NONE;
MySceneManager::Type MySceneManager::NextScene = NONE;

namespace {

std::vector<std::function<void()>>& titleSteps() {
    static auto& steps = *new std::vector<std::function<void()>>();
    return steps;
}

int locks = 0;  // of the back key, since the player started to leave

struct Way {
    MySceneManager::Type goal = MySceneManager::NONE;
    bool isFading = false;
    Ref<Scene> next;  // what comes after this frame
    // A scene that is being built may lead on at once.
    bool isGoing() const { return isFading || (next && !next->isLoaded() && Scene::forNewObjects() != next); }
} way;

const ResetStep reset([] {
    MySceneManager::LastScene = MySceneManager::NextScene = MySceneManager::NONE;
    locks = 0;
    way = {};
});

// Several may send the player away at once. A lost session comes first, and the title before whatever needs a log-in.
int urgency(MySceneManager::Type type) {
    switch (type) {
        case MySceneManager::FORCE_RE_LOGIN: return 3;
        case MySceneManager::TITLE: return 2;
        case MySceneManager::NONE: return 0;
        default: return 1;
    }
}

void releaseBackKey() {
    AndroidBackManager::GetInstance()->unlockBack();
    if (locks > 0) locks--;
}

void startLeaving() {
    CVManager::GetManager()->Stop();
    AndroidBackManager::GetInstance()->LockBack();
    locks++;
}

// The back key, locked when the player starts to leave, is free again once the scene has come; at once if none comes.
Ref<Scene> load(std::string_view name, Scene::Mode mode = Scene::Mode::Single) {
    const Ref<Scene> scene = name.empty() ? nullptr : Scene::load(name, mode);
    if (!scene) return releaseBackKey(), nullptr;
    if (mode == Scene::Mode::Single) way.next = scene;
    const auto id = std::make_shared<int>();
    *id = Scene::loaded.add([id](Ref<Scene>, Scene::Mode) {
        Scene::loaded.remove(*id);
        AssetSource::releaseUnused();  // what only the last scene showed
        do releaseBackKey();
        while (locks > 0);  // a switch during the fade of another has left its lock behind
    });
    return scene;
}

}  // namespace

TitleStep::TitleStep(std::function<void()> step) { titleSteps().push_back(std::move(step)); }

void MySceneManager::SwitchScene(Type type) {
    const bool isGoing = way.isGoing();
    if (isGoing && urgency(type) <= urgency(way.goal)) return;
    way.goal = type;
    if (way.isFading) return;  // the fade leads there
    GameClock::timeScale(1);   // the fade and the next scene must not stand still because a battle was paused
    startLeaving();
    if (isGoing) way.next->unload();
    if (isGoing || !LobbyMode::instance) return ExecuteSwitchScene(type);
    way.isFading = true;
    LobbyMode::CustomBlockerStart(
        true,
        [] {
            way.isFading = false;
            ExecuteSwitchScene(way.goal);
            releaseBackKey();
        },
        false, 1.45f);
}

void MySceneManager::ExecuteSwitchScene(Type type) {
    switch (type) {
        case TITLE: return GoTitle();
        case DOWNLOAD:
        case AVATAR: return GoDLAvatar();
        case LOBBY: return GoLobby();
        case BATTLE: return GoBattle();
        case FORCE_RE_LOGIN: load("80_ForceReLogin"); return;
        case RESOURCE_CHECK:
            record(type);
            load("90_ResourceCheck");
            return;
        default: releaseBackKey();
    }
}

void MySceneManager::record(Type type) {
    LastScene = NextScene;
    NextScene = type;
}

void MySceneManager::GoTitle() {
    record(TITLE);
    UILoading::ResetAll();
    for (const auto& forget : titleSteps()) guarded(forget);
    load("0_Title");
}

void MySceneManager::GoDLAvatar() {
    record(DOWNLOAD);
    load("1_Download_Avatar");
}

void MySceneManager::GoLobby() {
    record(LOBBY);
    UILoading::ResetAll();
    load("2_Lobby");
}

void MySceneManager::GoBattle() {
    record(BATTLE);
    load("4_battle");
}

Ref<Scene> MySceneManager::GoScene(Type type, Scene::Mode mode) {
    startLeaving();
    switch (type) {
        case GACHA: TutorialSystem::SendEvent(TutorialButtonEvent::UI_GACHA); return load("3_Gacha", mode);
        case GACHA_ANIM: return load("3_GachaAnimate", mode);
        case CASTLE_EDITOR: return load("10_CastleEditor", mode);
        default:
            logWarning("Didn't maintain this type.");
            releaseBackKey();
            return nullptr;
    }
}
