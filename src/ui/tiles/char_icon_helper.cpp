/*
 * Shows the parts of an icon that fit the chosen hair and face, and sorts the shown ones by a
 * common base depth.
 */
#include "ui/tiles/char_icon_helper.h"

#include "engine/text/number.h"
#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(CharIconHelperTag)
DEFINE_COMPONENT(CharIconHelper)

void CharIconHelperTag::onCreated() {
    if (!widget) widget = object().get<UIWidget>();
    origDepth = widget->depth();
}

// Counted from the depth at creation, so repeated calls don't add up.
void CharIconHelperTag::SetDepth(int baseDepth) { widget->depth(baseDepth + origDepth); }

void CharIconHelper::Setup(int hair, int face, int baseDepth) {
    object().eachInChildren<CharIconHelperTag>([&](CharIconHelperTag& part) {
        part.object().active(part.Tag.empty() || part.Tag == "Hair" + toText(hair) ||
                             part.Tag == "Face" + toText(face));
        if (part.object().active() && baseDepth) part.SetDepth(baseDepth);
    });
}
