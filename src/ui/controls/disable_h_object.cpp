#include "ui/controls/disable_h_object.h"

#include "core/client_config.h"

DEFINE_COMPONENT(DisableHObject)
DEFINE_COMPONENT(DisableHCamera)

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
