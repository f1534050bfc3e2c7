/*
 * Works out which objects are on and brings their components in line. A tree is walked and marked
 * as a whole while its components are gathered; callbacks run only afterwards, so the first of
 * them already meets objects in their new state.
 */
#include "engine/scene/activation.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"

namespace {
using Components = std::vector<Component*>;

template <class F>
void inOrder(const Components& components, F f) {
    for (Component* c : components)
        if (c->type().early) f(*c);
    for (Component* c : components)
        if (!c->type().early) f(*c);
}
}  // namespace

// A root depends on its scene where a child depends on its parent. The parent's stored state is
// read, so parents must be updated before children.
bool Activation::isDue(const Object& o) {
    const bool above = o.parent_ ? o.parent_->activeInScene_ : o.scene_ && o.scene_->isLive();
    return above && o.active_ && !o.gone_;
}

void Activation::refresh(Object& root) {
    if (isDue(root) != root.activeInScene_) refresh(std::vector<Object*>{&root});
}

// Objects are freed between frames only, so plain pointers hold during a call.
void Activation::refresh(const std::vector<Object*>& roots) {
    Components shown, hidden;
    const auto visit = [&](auto& self, Object& o) -> void {
        const bool now = isDue(o);
        // The children's parent has not changed state, so the walk need not go deeper.
        if (now == o.activeInScene_) return;
        o.activeInScene_ = now;
        for (const auto& c : o.components_) (now ? shown : hidden).push_back(c.get());
        for (Object* child : o.children_) self(self, *child);
    };
    for (Object* root : roots) visit(visit, *root);
    if (shown.empty() && hidden.empty()) return;
    World::treeChanged();

    for (Component* c : hidden) turnOff(*c);
    // A callback above may have shown the object again; its tasks then go on.
    for (Component* c : hidden)
        if (!c->object_->activeInScene_) c->stopTasks();

    inOrder(shown, [](Component& c) {
        // An earlier callback may have hidden this object, or created the component in a nested
        // refresh.
        if (c.created_ || !c.object_->activeInScene_) return;
        c.created_ = true;
        guarded([&] { c.onCreated(); });
    });
    inOrder(shown, [](Component& c) { refresh(c); });
    World::treeChanged();  // callbacks may have looked when only some of them were on
}

void Activation::refresh(Component& c) {
    const bool now = c.enabled_ && c.created_ && c.object_->activeInScene_;
    if (now == c.on_) return;
    if (!now) return turnOff(c);
    // Set before the callback, so that a refresh from inside onEnabled finds nothing left to do.
    c.on_ = true;
    World::listen(c);
    guarded([&] { c.onEnabled(); });
}

void Activation::turnOff(Component& c) {
    if (!c.on_) return;
    c.on_ = false;
    World::unlisten(c);
    guarded([&] { c.onDisabled(); });
}
