/*
 * Registers the row's component, which has no behaviour of its own.
 */
#include "ui/marks/ui_buff_info.h"

DEFINE_COMPONENT(UIBuffInfo)
