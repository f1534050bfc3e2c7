/*
 * Creates the hub on the first request, marks its object to survive scenes if the world is
 * playing, and keeps it for later requests.
 */
#include "core/co_routine_hub.h"

#include "engine/scene/world.h"

DEFINE_COMPONENT(CoRoutineHub)

Ref<CoRoutineHub> CoRoutineHub::instance;

Ref<CoRoutineHub> CoRoutineHub::GetInstance() {
    if (instance) return instance;
    Object& object = Object::make("CoRoutineHub");
    if (World::isPlaying) object.surviveScenes();
    return instance = &object.add<CoRoutineHub>();
}
