/*
 * Runs what is attached to events, be it functions from code or operations bound by templates. A
 * Binding calls its method through the operation's Access, which calls back into fill if the
 * method takes an argument. sendMessage uses the same path with bindings made on the spot.
 */
#include "engine/scene/handlers.h"

#include "engine/base/log.h"
#include "engine/records/field_value.h"
#include "engine/scene/object.h"

void Binding::run() const {
    // A value field wins and is read from the holder at this moment; next comes the link, if the
    // argument is one, and last the constant text. When this returns false, the operation is not
    // called.
    const auto fill = [](void* context, const Type& type, void* to) {
        const auto& b = *static_cast<const Binding*>(context);
        if (b.value) return copyField(*b.value, b.holder->place(), type, to);
        if (type.kind == Kind::Link) return type.link(to, b.link.get());
        return readText(type, to, b.constant);
    };
    try {
        operation->access->set(target->place() + operation->offset, const_cast<Binding*>(this), fill);
    } catch (const std::exception& e) {
        // The target may be gone by now, so its type is asked for only if it is still there.
        const std::string where = control ? "\"" + control->object().name() + "\": " : "";
        const std::string holder = target ? target->type().name : "gone";
        throw GameError(where + holder + "." + std::string(operation->key()) + ": " + e.what());
    }
}

void sendMessage(const Object& to, std::string_view operation, Ref<Component> argument) {
    // Collected before any of them runs, since an operation may add components to the object.
    std::vector<Binding> bindings;
    for (const auto& c : to.components()) {
        const Field* const field = c->type().record().find(operation);
        if (field && field->type->kind == Kind::Operation) bindings.push_back({c.get(), field, "", argument});
    }
    for (const Binding& b : bindings) guarded([&] { b.run(); });
}

void Handlers::add(std::function<void()> f) {
    if (f) list_.push_back({std::move(f), {}});
}

void Handlers::replaceFirst(std::function<void()> f) {
    if (list_.empty())
        add(std::move(f));
    else
        list_.front() = {std::move(f), {}};
}

void Handlers::run() const {
    const auto running = list_;  // handlers may change the list
    for (const Handler& h : running) guarded([&] { h.f ? h.f() : h.binding.run(); });
}

void Handlers::relink(const std::function<Target*(Target*)>& to) {
    std::erase_if(list_, [](const Handler& h) { return bool(h.f); });
    for (auto& [f, b] : list_) {
        // Components are paired with components in a copy, so the casts hold.
        b.target = static_cast<Component*>(to(b.target.get()));
        b.link = to(b.link.get());
        b.holder = static_cast<Component*>(to(b.holder.get()));
        b.control = static_cast<Component*>(to(b.control.get()));
    }
}
