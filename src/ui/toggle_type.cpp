/*
 * Holds nothing but the component definition of ToggleType.
 */
#include "ui/toggle_type.h"

DEFINE_COMPONENT(ToggleType)
