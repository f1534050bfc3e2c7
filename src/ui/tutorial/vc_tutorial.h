#pragma once
#include "engine/base/map.h"
#include "engine/scene/slot.h"

// A hint that is shown until the player has once done, on this device, what it tells.
class VCTutorial : public Component {
    COMPONENT(VCTutorial, Component)
public:
    FIELD(Text, Key) = "";  // also the setting that remembers it

    static void Done(const Text& key);

protected:
    void onCreated() override;

private:
    static Map<Text, Ref<VCTutorial>> keys;
};
