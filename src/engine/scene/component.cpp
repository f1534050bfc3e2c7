/*
 * Keeps the registry of component types and ties a component's switch, tasks and delayed calls to
 * Activation, Tasks and World. Types enter the registry as their static ComponentMaker objects are
 * constructed, so lookups belong after static initialisation.
 */
#include "engine/scene/component.h"

#include "engine/base/log.h"
#include "engine/scene/activation.h"
#include "engine/scene/world.h"

DEFINE_RECORD(Component)

namespace {
Map<Text, const ComponentType*>& types() {
    // Made on first use, because makers in different .cpp files run in no fixed order, and not
    // freed, so it stays valid during exit.
    static auto& all = *new Map<Text, const ComponentType*>();
    return all;
}
}  // namespace

ComponentMaker::ComponentMaker(const ComponentType& type) { types()[type.name] = &type; }

const ComponentType* ComponentType::find(std::string_view name) { return types().get(name, nullptr); }

const List<const ComponentType*>& ComponentType::all() {
    // Filled once, at the first call; a type registered later would not appear in it.
    static const auto& list = *new List<const ComponentType*>([] {
        std::vector<const ComponentType*> all;
        for (const auto& [name, type] : types()) all.push_back(type);
        return all;
    }());
    return list;
}

void Component::enabled(bool on) {
    if (on == enabled_) return;
    enabled_ = on;
    Activation::refresh(*this);
    if (!type().listed) return;
    World::treeChanged();
    object().changedInside();
}

Task Component::startTask(Routine routine) {
    // The caller gets an empty Task, not an exception; for World::nowhere() even the log entry is
    // left out.
    if (!object().isActiveInScene()) {
        if (&object() != &World::nowhere())
            logError("task not started: \"" + object().name() + "\" is not active in the scene");
        return Task();
    }
    hasTasks_ = true;
    return Tasks::start(this, std::move(routine));
}

void Component::stopTasks() {
    if (hasTasks_) Tasks::stopAll(this);
    hasTasks_ = false;
}

void Component::callLater(std::string name, double seconds, std::function<void()> f) {
    if (&object() != &World::nowhere()) World::callLater(this, std::move(name), seconds, std::move(f));
}

void Component::cancelCall(std::string_view name) { World::cancelCall(this, name); }
