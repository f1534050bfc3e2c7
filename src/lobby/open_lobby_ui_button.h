#pragma once
#include "engine/scene/slot.h"

// A door: opens the page of the lobby that two configuration keys name; what begins with "#" is the name itself. The
// pieces `place` and `errand` have one. A page that is not there yet says so.
//
//   <errand icon="missions" key="2_lobby_task" bundleName="2_lobby_task_uiBundle" uiName="2_lobby_task_uiAsset"/>
class OpenLobbyUIButton : public Component {
    COMPONENT(OpenLobbyUIButton, Component)
public:
    FIELD(Text, bundleName);
    FIELD(Text, uiName);
    FIELD(bool, isRoot) = false;
    FIELD(Text, specifyDisplayType) = "";  // for the page, when a UIOpenPanel opens it
    OPERATION(Trigger)
    OPERATION(OpenKnight)

    void Trigger();
    // None where it cannot be opened.
    Ref<Object> TriggerGetGO(bool active);
    void OpenKnight() { OpenKnightUI(); }
    // What a tap gets where there is no page yet.
    static void TellMissing();
    // The page of the player's own order, or else the list of orders.
    static void OpenKnightUI();

protected:
    // For a tap, by configuration keys.
    static void openPage(std::string_view bundleKey, std::string_view assetKey);

private:
    bool CheckInput() const;
};
