#pragma once
#include "engine/scene/object.h"

// A piece of equipment on its detail page.
class UIEquipmentInfo : public Component {
    COMPONENT(UIEquipmentInfo, Component)
};
