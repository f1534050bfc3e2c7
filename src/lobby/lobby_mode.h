#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"
#include "ui/dialogs/ui_pop_up.h"

// The hub from which every feature opens. Its features are still to come: it greets the player.
class LobbyMode : public Component {
    COMPONENT(LobbyMode, Component)
public:
    static constexpr bool kController = true;

    static Ref<LobbyMode> instance;
    static bool IsInLobby();

    static bool isFirstTime;  // the lobby has not been entered since the title
    static int tmpLastLevel;  // the player's level when the lobby last looked

    SLOT(Object, BackgroundRoot);
    SLOT(Object, PageRoot);  // holds the pages that were opened
    SLOT(UIPopUp_, MsgBox);
    SLOT(UIWidget, Blocker);  // black, over everything
    SLOT(UILabel, playerName);
    SLOT(UILabel, playerLevel);

    // Fades to black, or back to the lobby. A new fade replaces the running one, whose end never comes.
    static void CustomBlockerStart(bool isBeginingAtAlphaZero, Callback<> endCallback, bool needCloseBlockerWhenEnd,
                                   float duration);
    // The page sample/bundles/<bundleName>/<uiName>.xml, made when it is first opened and then kept.
    static Ref<Object> OpenUI(std::string_view bundleName, std::string_view uiName, bool active, bool isRoot);
    void MustTriggerAfterEveryGetUserData() {}

protected:
    void onCreated() override;
    void onFirstFrame() override;
};
