#include "startup/force_re_login_mode.h"

#include "engine/base/reset.h"

Text ForceReLoginMode::reason;
MySceneManager::Type ForceReLoginMode::GoScene = MySceneManager::NONE;
static const ResetStep reset([] {
    ForceReLoginMode::reason = nullptr;
    ForceReLoginMode::GoScene = MySceneManager::NONE;
});
