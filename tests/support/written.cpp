/*
 * Looks through the labels under the active scene's roots for one that is active and begins with
 * the given text.
 */
#include "tests/support/written.h"

#include "engine/scene/scene.h"
#include "engine/toolkit/ui_label.h"

bool isWritten(std::string_view start) {
    bool isAny = false;
    for (const Object* root : Scene::active().roots())
        root->eachInChildren<UILabel>([&](const UILabel& label) {
            // An empty start fits every active label.
            isAny |= label.object().isActiveInScene() && label.text().starts_with(start);
        });
    return isAny;
}
