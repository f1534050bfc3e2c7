#pragma once
#include "engine/base/callback.h"
#include "engine/scene/object.h"

// The hub from which every feature opens.
class LobbyMode : public Component {
    COMPONENT(LobbyMode, Component)

public:
    static Ref<LobbyMode> instance;
    static bool IsInLobby();

    static bool isFirstTime;  // the lobby has not been entered since the title
    static int tmpLastLevel;  // the player's level when the lobby last looked

    static void CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration);
    // The page of that name, made when it is first opened.
    static Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool isRoot);
    void MustTriggerAfterEveryGetUserData() {}

protected:
    void onCreated() override;
};
