#pragma once
#include "engine/scene/slot.h"

// Plays a page's music while the page is shown, and the lobby's again afterwards.
class CasinoCloseCallback : public Component {
    COMPONENT(CasinoCloseCallback, Component)
public:
    FIELD(Text, music) = "race_pre";
    OPERATION(CloseHandle)

    void CloseHandle();

protected:
    void onEnabled() override;
    void onDisabled() override { CloseHandle(); }
};
