/*
 * Insets both sides equally by the notch, turned from pixels into interface units: 90 pixels at
 * 1.5 per unit make 60.
 */
#include "engine/toolkit/ui_safe_area.h"

#include "engine/device/device.h"
#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(UISafeArea)

void UISafeArea::arrange() {
    const Ref<UIRoot> root = UIRoot::first();
    const float margin = root ? float(device().notch) / root->pixelsPerUnit() : 0;
    if (anchor().left == margin) return;
    anchor({.left = margin, .right = margin, .bottom = 0, .top = 0});
}
