// Names in a template: which objects, components and operations they mean.
#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/template/bind_operation.h"
#include "engine/template/builder.h"
#include "engine/template/mistakes.h"
#include "engine/text/text_tools.h"

namespace {

Object* findInside(std::string_view name, Object& from) {
    if (from.name() == name) return &from;
    std::vector<Object*> level = from.children();
    while (!level.empty()) {
        std::vector<Object*> next;
        for (Object* o : level) {
            if (o->name() == name) return o;
            next.insert(next.end(), o->children().begin(), o->children().end());
        }
        level = std::move(next);
    }
    return nullptr;
}

// The object itself or the first of its components that the type accepts.
Target* accepted(const Type& type, Object& object) {
    if (type.link(nullptr, &object)) return &object;
    for (const auto& c : object.components())
        if (type.link(nullptr, c.get())) return c.get();
    return nullptr;
}

std::vector<std::string> namesInside(const Object& object) {
    std::vector<std::string> names{object.name()};
    for (const Object* child : object.children())
        for (std::string& name : namesInside(*child)) names.push_back(std::move(name));
    return names;
}

Component* componentNamed(std::string_view type, Object& object) {
    for (const auto& c : object.components())
        for (const RecordInfo* r = &c->type().record(); r; r = r->base())
            if (r->name() == type) return c.get();
    return nullptr;
}

Component* componentInside(std::string_view type, Object& object) {
    if (Component* c = componentNamed(type, object)) return c;
    for (Object* child : object.children())
        if (Component* c = componentInside(type, *child)) return c;
    return nullptr;
}

// The nearest component of that class around or inside; or, for an object's name, its component with that member.
Component* findHolder(std::string_view name, std::string_view member, Object& from) {
    Object* top = &from;
    for (Object* o = &from; o; o = o->parent()) {
        if (Component* c = componentNamed(name, *o)) return c;
        top = o;
    }
    if (Component* c = componentInside(name, *top)) return c;
    Object* const object = findNearest(name, from);
    if (!object) return nullptr;
    for (const auto& c : object->components())
        if (c->type().record().find(member)) return c.get();
    return nullptr;
}

// "Holder.member" into its parts.
std::pair<std::string_view, std::string_view> parts(std::string_view text) {
    const size_t dot = text.rfind('.');
    return dot == text.npos ? std::pair(std::string_view(), text)
                            : std::pair(text.substr(0, dot), text.substr(dot + 1));
}

}  // namespace

Object* findNearest(std::string_view name, Object& from) {
    for (Object* o = &from; o; o = o->parent())
        if (Object* found = findInside(name, *o)) return found;
    return nullptr;
}

void TemplateBuilder::link(const Pending& p) {
    const Type& type = *p.spot.field->type;
    const auto linkName = [&](const Type& to, void* memory, std::string_view name) {
        Object* const o = findNearest(name, p.spot.component->object());
        if (Target* t = o ? accepted(to, *o) : nullptr) {
            to.link(memory, t);
            return;
        }
        mistake(p.spot.offset,
                std::string(p.spot.field->key()) + (o ? ": \"" + std::string(name) + "\" has no component of that kind"
                                                      : ": no object is named \"" + std::string(name) + "\"" +
                                                            nearestMatch(name, namesInside(*root_))));
    };
    if (type.kind == Kind::Link && p.spot.field->access) {
        const auto fill = [&](const Type& to, void* temporary) { linkName(to, temporary, trim(p.text)); };
        p.spot.field->access->set(p.spot.memory(), (void*)&fill, [](void* c, const Type& to, void* temporary) {
            (*static_cast<decltype(fill)*>(c))(to, temporary);
            return true;
        });
        return;
    }
    if (type.kind == Kind::Link) return linkName(type, p.spot.memory(), trim(p.text));
    type.create(p.spot.memory());
    for (const Text& name : split(p.text, ",")) linkName(*type.item, type.add(p.spot.memory(), nullptr), trim(name));
}

void TemplateBuilder::fillSlots() {
    for (Component* c : components_)
        for (const Field& f : c->type().record().fields()) {
            void* const memory = c->place() + f.offset;
            if (f.type->kind != Kind::Link || f.access || f.type->linked(memory)) continue;
            Object* const o = findInside(f.key(), c->object());
            if (!o || o == &c->object()) continue;
            if (Target* const t = accepted(*f.type, *o))
                f.type->link(memory, t);
            else
                logWarning(file_ + ": \"" + o->name() + "\" is not what " + c->type().name + " wants by that name");
        }
}

void TemplateBuilder::bind(const Pending& p) {
    auto& handlers = *reinterpret_cast<Handlers*>(p.spot.memory());
    handlers.clear();
    for (const Text& text : split(p.text, ";")) {
        if (trim(text).empty()) continue;
        try {
            handlers.bind(bindOperation(trim(text), *p.spot.component));
        } catch (const FormatError& e) {
            mistake(p.spot.offset, e.what());
        }
    }
}

static const Field& findOperation(std::string_view name, const Component& component) {
    const Field* const operation = component.type().record().find(name);
    if (operation && operation->type->kind == Kind::Operation) return *operation;
    std::vector<std::string> known;
    for (const Field& f : component.type().record().fields())
        if (f.type->kind == Kind::Operation) known.emplace_back(f.key());
    throw FormatError(std::string(component.type().name) + " has no operation \"" + std::string(name) + "\"" +
                      nearestMatch(name, known));
}

Binding bindOperation(std::string_view text, Component& control) {
    const size_t open = text.find('(');
    const bool hasArgument = open != text.npos && text.back() == ')';
    const std::string_view argument = hasArgument ? text.substr(open + 1, text.size() - open - 2) : std::string_view();
    const auto [holder, operation] = parts(text.substr(0, open));
    Object& from = control.object();
    Component* const component = findHolder(holder, operation, from);
    if (!component) {
        const Object* top = &from;
        while (top->parent()) top = top->parent();
        throw FormatError("no component or object is named \"" + std::string(holder) + "\"" +
                          nearestMatch(holder, namesInside(*top)));
    }
    Binding b;
    b.target = component;
    b.operation = &findOperation(operation, *component);
    const Type* const wanted = b.operation->type->item;
    if (!wanted) return b;
    if (wanted->kind == Kind::Link) {
        Object* const o = argument == "control" || argument == "object" ? &from : findNearest(argument, from);
        b.link = argument == "control" ? &control : o ? accepted(*wanted, *o) : nullptr;
        if (!b.link) throw FormatError("no object for the argument \"" + std::string(argument) + "\"");
        return b;
    }
    if (const auto [other, field] = parts(argument); !other.empty()) {
        Component* const source = findHolder(other, field, from);
        const Field* const value = source ? source->type().record().find(field) : nullptr;
        if (value && value->type == wanted) {
            b.holder = source;
            b.value = value;
            return b;
        }
    }
    b.constant = argument;
    return b;
}
