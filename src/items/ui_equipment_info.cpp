/*
 * Defines a component that adds no behaviour of its own.
 */
#include "items/ui_equipment_info.h"

DEFINE_COMPONENT(UIEquipmentInfo)
