#pragma once
#include "engine/scene/scene.h"

// All changes of scene. Callers name a type, never a scene's name.
class MySceneManager {
public:
    enum Type : int {
        NONE = 0,
        TITLE = 1,
        DOWNLOAD = 2,
        AVATAR = 3,
        LOBBY = 4,
        GACHA = 5,
        BATTLE = 6,
        CASTLE_EDITOR = 7,
        GACHA_ANIM = 20,
        FORCE_RE_LOGIN = 80,
        RESOURCE_CHECK = 999,
    };

    // Replaces the open scene, after a fade when the lobby is open.
    static void SwitchScene(Type type);
    // Adds the gacha, its animation or the castle editor to the lobby; none for other types.
    static Ref<Scene> GoScene(Type type, Scene::Mode mode);

    static Type LastScene;  // where the player came from
    static Type NextScene;  // where the player went last

private:
    static void ExecuteSwitchScene(Type type);
    static void record(Type type);
    static void GoTitle();
    static void GoDLAvatar();
    static void GoLobby();
    static void GoBattle();
};
