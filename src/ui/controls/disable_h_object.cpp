/*
 * Each component reads the setting anew when it is enabled, then hides its objects or paints its
 * widget.
 */
#include "ui/controls/disable_h_object.h"

#include "core/client_config.h"

DEFINE_COMPONENT(DisableHObject)
DEFINE_COMPONENT(DisableHCamera)
DEFINE_COMPONENT(UIShadowkMode)

static bool isShadowed() { return ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode); }

void DisableHObject::onEnabled() {
    for (const auto& part : objs)
        if (part) part->active(!isShadowed());
}

void DisableHCamera::onCreated() {
    if (!cam) cam = object().child("Camera");
}
void DisableHCamera::onEnabled() {
    if (cam) cam->active(!isShadowed());
}

void UIShadowkMode::onCreated() {
    // A target given in the page keeps the originColor given there. One found here lends its own
    // colour, which has to be read before onEnabled paints it black.
    if (target || !object().get<UIWidget>()) return;
    target = object().get<UIWidget>();
    originColor = target->color();
}
void UIShadowkMode::onEnabled() { target->color(isShadowed() ? kBlack : originColor); }
