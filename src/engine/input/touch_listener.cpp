/*
 * Supplies the component definition for the listener that calls callbacks.
 */
#include "engine/input/touch_listener.h"

DEFINE_COMPONENT(TouchListener)
