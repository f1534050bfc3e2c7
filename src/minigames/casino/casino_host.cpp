/*
 * Changes a table keeper's face and spoken line together, and makes the face hop when a play is
 * won.
 */
#include "minigames/casino/casino_host.h"

#include "core/caption.h"
#include "engine/tween/sequence.h"

DEFINE_COMPONENT(CasinoHost)

void CasinoHost::Say(const char* what, const Shared<Texture>& look) {
    // Without a label the face keeps its look as well, though Cheer still hops.
    if (!words) return;
    face->mainTexture(look);
    words->text(Caption::Get(caption + what));
}

void CasinoHost::Cheer() {
    constexpr float kHop = 70, kSeconds = 0.45f;
    Say("_won", happy);
    Sequence().append(Motion::jump(face->object(), face->object().position(), kHop, kSeconds));
}
