#pragma once
#include "core/my_scene_manager.h"

// The scene between a lost session and the title.
class ForceReLoginMode {
public:
    static Text reason;                   // chooses the message
    static MySceneManager::Type GoScene;  // where the player goes next
};
