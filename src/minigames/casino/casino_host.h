#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"

// Who keeps a table of the casino, and has something to say to all that happens there.
class CasinoHost : public Component {
    COMPONENT(CasinoHost, Component)
public:
    SLOT(UITexture, face);
    SLOT(UILabel, words);
    FIELD(Text, caption);  // the beginning of what is said, such as "2_lobby_casino_dice"
    FIELD(Shared<Texture>, calm);
    FIELD(Shared<Texture>, happy);

    void Ask() { Say("_ask", happy); }
    void Watch() { Say("_watch", calm); }
    void Cheer();
    void Comfort() { Say("_lost", calm); }

private:
    void Say(const char* what, const Shared<Texture>& look);
};
