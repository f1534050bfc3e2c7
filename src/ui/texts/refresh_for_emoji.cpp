/*
 * Rebuilds the registered panel on request; before one registers, nothing happens.
 */
#include "ui/texts/refresh_for_emoji.h"

DEFINE_COMPONENT(refreshForEmoji)

Ref<refreshForEmoji> refreshForEmoji::instance;

void refreshForEmoji::Refresh() {
    if (instance && instance->uIRoot && instance->uIPanel) instance->uIPanel->rebuildAll();
}
