#pragma once
#include "engine/scene/slot.h"

// Beside the texture that shows a card drawn off the screen: lets go of the card together with the texture.
class AutoReleaseRenderTexture : public Component {
    COMPONENT(AutoReleaseRenderTexture, Component)
public:
    SLOTS(Object, realeaseChildWhenChangeKey);  // what is in them goes when another card comes

    // Takes over one hold.
    void SetKey(Text key);

protected:
    void onDestroyed() override { Release(); }

private:
    void Release() const;
    Text key = "";
};
