#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_sprite.h"

// One star of a row: of a rarity, of a limit break, or for a condition that was met.
class StarAnimation : public Component {
    COMPONENT(StarAnimation, Component)
public:
    SLOT(UISprite, reach);
    SLOT(UISprite, reach_new);  // over it, for one that is new

    void Setup(bool isReach, bool isNew);
    void SetActive(bool isActive);

    // Shows the first `max` stars, of which `starSize` are reached; those from `origSize` on are new. They lie in
    // the grid. One that is a tally, such as the piece `signs`, needs no list and shows those that are reached.
    static void AutoInitializeList(const Ref<Object>& grid, const List<Slot<StarAnimation>>& list, int max,
                                   int starSize, int origSize);

protected:
    void onEnabled() override;
};
