#pragma once
#include "lobby/open_lobby_ui_button.h"
#include "net/campaign_info.h"

// The doors to the arenas. Players below a level only know the one against the computer.
class OpenLobbyUIButton_arena : public OpenLobbyUIButton {
    COMPONENT(OpenLobbyUIButton_arena, OpenLobbyUIButton)
public:
    FIELD(CampaignInfo::Type, buttonType) = CampaignInfo::Type::NONE;
    OPERATION(OpenArena)
    OPERATION(OpenArenaLayer2)

    static int arenaAccountLv();
    void OpenArena() { OpenArenaUI(); }
    static void OpenArenaUI();
    // Empty: whoever is sent to the arena of this campaign may go in.
    static std::string whyClosed(std::string_view kind);
    // From the page on which one chooses an arena.
    void OpenArenaLayer2(CampaignInfo::Type type);

private:
    static void openEntrance(std::string_view kind);
};
