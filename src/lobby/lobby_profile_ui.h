#pragma once

// The lobby's header with the player's profile.
class LobbyProfileUI {
public:
    inline static bool needForceUpdateUI = false;  // what it shows has changed
};
