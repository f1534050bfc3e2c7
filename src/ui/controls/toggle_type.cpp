/*
 * Holds only the component's definition; its code is in the header.
 */
#include "ui/controls/toggle_type.h"

DEFINE_COMPONENT(ToggleType)
