/*
 * Delivers an event to the components of one object, looking at each again just before its turn,
 * since an earlier handler may have disabled or destroyed it.
 */
#include "engine/input/touch_events.h"

#include "engine/base/log.h"
#include "engine/scene/object.h"

void TouchEvents::tell(const Ref<Object>& object, const std::function<void(TouchEvents&)>& what) {
    if (!object) return;
    // A handler may hide or destroy the object, or add to it.
    std::vector<Ref<Component>> components;
    for (const auto& c : object->components()) components.emplace_back(c.get());
    for (const Ref<Component>& c : components) {
        if (!c || !c->enabled() || !c->object().isActiveInScene()) continue;
        if (auto* const events = dynamic_cast<TouchEvents*>(c.get())) guarded([&] { what(*events); });
    }
}

bool TouchEvents::anyWantsDrag(const Ref<Object>& object) {
    bool wants = false;
    // One component that wants the drag is enough; without listeners the answer is false.
    tell(object, [&](const TouchEvents& events) { wants |= events.wantsDrag(); });
    return wants;
}
