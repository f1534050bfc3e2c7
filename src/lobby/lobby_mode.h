#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

// The hub from which every feature opens. Its sources are by concern: lobby_mode.cpp the arrival, lobby_pages.cpp the
// pages, lobby_blocker.cpp the black that hides changes of scene. Keep this header light: everybody includes it.
class LobbyMode : public Component {
    COMPONENT(LobbyMode, Component)
public:
    static constexpr bool kController = true;

    static Ref<LobbyMode> instance;
    static bool IsInLobby();

    static bool isFirstTime;  // the lobby has not been entered since the title
    static int tmpLastLevel;  // the player's level when the lobby last looked

    SLOT(Object, BackgroundRoot);
    SLOT(Object, PageRoot);     // holds the pages that were opened
    SLOT(Object, UIInputRoot);  // holds the dialogs of all pages, and is never hidden
    SLOT(Object, customBlackBlocker);

    // --- Pages
    // The page sample/bundles/<bundleName>/<uiName>.xml, made when it is first opened and then kept. It lies over those
    // that are open.
    static Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool isRoot);

    // --- The blocker
    // Fades to black, or back to the lobby. The callback always comes: at once when another fade replaces this one.
    static void CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration);

    // --- After each refresh of the player's data
    void MustTriggerAfterEveryGetUserData() {}

protected:
    void onCreated() override;
    void onFirstFrame() override;
};
