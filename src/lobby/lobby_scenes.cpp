// Whole scenes inside of the lobby.
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "ui/dialogs/ui_loading.h"

void LobbyMode::LoadSceneIntoLobby(MySceneManager::Type target, bool closeLobby, Callback<> cb) {
    // The first call for a target fixes closeLobby and cb; later calls reuse that entry.
    if (!scenes.contains(target)) scenes.set(target, {nullptr, closeLobby, std::move(cb)});
    const auto load = On(this, [this, target] { CoRoutineHub::GetInstance()->startTask(LoadScene(target)); });
    CustomBlockerStart(true, load, false, 0.5f);
}

Routine LobbyMode::LoadScene(MySceneManager::Type target) {
    UILoading::ResetAll();
    // A copy, so the root found below has to be written back through scenes[target]. A root still
    // held from an earlier load is shown again without loading.
    const LoadedScene known = scenes.get(target);
    Ref<Object> root = known.root;
    if (!root) {
        const Ref<Scene> scene = MySceneManager::GoScene(target, Scene::Mode::Additive);
        // The wait also ends when the scene vanishes, hence the repeated checks of scene after it.
        if (scene) co_await Wait::until([scene] { return !scene || scene->isLoaded(); });
        if (scene && !scene->roots().empty()) root = scene->roots().front();
        // Only the first root is switched on and off, so content under a second one would ignore
        // ReleaseScene.
        if (scene && scene->roots().size() != 1)
            logWarning("a scene in the lobby needs one root object: " + scene->name());
    }
    if (!root) {  // back to where the player was
        logWarning(format("Load invalid scene: {0}", target));
        CustomBlockerStart(false, nullptr, true, 0.2f);
        co_return;
    }
    scenes[target].root = root;
    root->active(true);
    if (known.closesLobby) LobbyUIRoot->active(false);
    CustomBlockerStart(false, known.whenThere, true, 0.2f);
}

void LobbyMode::ReleaseScene(MySceneManager::Type target, bool forceDestroy) {
    LobbyUIRoot->active(true);
    const LoadedScene scene = scenes.get(target);
    if (scene.closesLobby) CustomBlockerStart(false, nullptr, true, 1.45f);
    if (!scene.root) return;
    // The root stays in scenes, merely inactive, so that the next LoadScene can reuse it unless it
    // is unloaded here.
    scene.root->active(false);
    if (forceDestroy) scene.root->scene()->unload();
}
