#pragma once
#include "engine/scene/slot.h"

class UIEquipmentInfo;

// On the page of a piece of gear: hides what can be done with it where it is one of those that stay as they are.
class UISystemManag : public Component {
    COMPONENT(UISystemManag, Component)
public:
    SLOT(UIEquipmentInfo, uiEquipInfo);  // beside it
    SLOT(Object, equipMenu);

    void uiEquipInfoClickBtn();

protected:
    void onEnabled() override { uiEquipInfoClickBtn(); }
    void onFirstFrame() override { uiEquipInfoClickBtn(); }
};
