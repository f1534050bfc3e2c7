// Names in a template: which objects, components and operations they mean.
#include <algorithm>
#include <climits>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/template/bind_operation.h"
#include "engine/template/builder.h"
#include "engine/template/mistakes.h"
#include "engine/text/text_tools.h"

namespace {

// The object itself or the first of its components that the type accepts, or of what stands inside: a piece stands for
// what it is made of.
Target* accepted(const Type& type, Object& object) {
    // Without memory, link() serves as a question here: does the type take this target? The object
    // comes first, then its components, then its children in depth, each child with all that is
    // inside of it before the next.
    if (type.link(nullptr, &object)) return &object;
    for (const auto& c : object.components())
        if (type.link(nullptr, c.get())) return c.get();
    for (Object* const child : object.children())
        if (Target* const t = accepted(type, *child)) return t;
    return nullptr;
}

// Collected for suggestions in messages; names that occur twice are listed twice.
std::vector<std::string> namesInside(const Object& object) {
    std::vector<std::string> names{object.name()};
    for (const Object* child : object.children())
        for (std::string& name : namesInside(*child)) names.push_back(std::move(name));
    return names;
}

// Follows the base classes too, so the name of a base finds a component of a derived class.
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

// Any member counts, whether field or operation; callers check the kind themselves.
Component* componentWith(std::string_view member, Object& object) {
    for (const auto& c : object.components())
        if (c->type().record().find(member)) return c.get();
    for (Object* child : object.children())
        if (Component* c = componentWith(member, *child)) return c;
    return nullptr;
}

// The nearest component of that class around or inside; or, for an object's name, the one with that member in it.
Component* findHolder(std::string_view name, std::string_view member, Object& from) {
    // A class name goes before an object's name, and a component on the way up before any other in
    // the tree. The climb leaves the root in `top`, from which the whole tree is then searched.
    Object* top = &from;
    for (Object* o = &from; o; o = o->parent()) {
        if (Component* c = componentNamed(name, *o)) return c;
        top = o;
    }
    if (Component* c = componentInside(name, *top)) return c;
    // For "list.Refresh", when no class is called list: the object list, and in it the first
    // component that has a member Refresh.
    Object* const object = findNearest(name, from);
    return object ? componentWith(member, *object) : nullptr;
}

// "Holder.member" into its parts.
std::pair<std::string_view, std::string_view> parts(std::string_view text) {
    // The last dot divides, so "a.b.c" has the holder "a.b". Without a dot the holder is empty,
    // which bindOperation uses to tell plain values from fields.
    const size_t dot = text.rfind('.');
    return dot == text.npos ? std::pair(std::string_view(), text)
                            : std::pair(text.substr(0, dot), text.substr(dot + 1));
}

// A name that may yet mean something in the page around a piece.
struct UnknownName : FormatError {
    using FormatError::FormatError;
};

// Tells ownPart that an object on the way has a claim of its own to parts of this name.
bool hasSlot(const Object& object, std::string_view name) {
    return std::ranges::any_of(object.components(), [&](const auto& c) {
        const Field* const field = c->type().record().find(name);
        return field && field->type->kind == Kind::Link;
    });
}

}  // namespace

// Goes level by level, so that an object higher up wins over a deeper one, and the first child
// wins within a level. `from` itself is not considered.
Object* findBelow(std::string_view name, const Object& from) {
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

// Climbs one parent at a time and searches everything below each. Two copies of a piece can
// therefore use the same names inside, and each finds its own part first.
Object* findNearest(std::string_view name, Object& from) {
    for (Object* o = &from; o; o = o->parent()) {
        if (o->name() == name) return o;
        if (Object* found = findBelow(name, *o)) return found;
    }
    return nullptr;
}

void TemplateBuilder::link(const Pending& p) {
    const Type& type = *p.spot.field->type;
    const auto linkName = [&](const Type& to, void* memory, std::string_view name) {
        // The search starts at the component's own object, and "." means that object itself.
        Object& from = p.spot.component->object();
        Object* const o = name == "." ? &from : findNearest(name, from);
        if (Target* t = o ? accepted(to, *o) : nullptr) {
            to.link(memory, t);
            return;
        }
        // Nothing is written in this case, so the field keeps what it had.
        mistake(p.spot.offset,
                std::string(p.spot.field->key()) + (o ? ": \"" + std::string(name) + "\" has no component of that kind"
                                                      : ": no object is named \"" + std::string(name) + "\"" +
                                                            nearestMatch(name, namesInside(*root_))));
    };
    if (type.kind == Kind::Link && p.spot.field->access) {
        const auto fill = [&](const Type& to, void* temporary) { linkName(to, temporary, trim(p.text)); };
        // The accessor takes a plain function and a pointer, so `fill` is passed by address. A
        // name that is not found has been reported by linkName already, hence the result is true
        // either way.
        p.spot.field->access->set(p.spot.memory(), (void*)&fill, [](void* c, const Type& to, void* temporary) {
            (*static_cast<decltype(fill)*>(c))(to, temporary);
            return true;
        });
        return;
    }
    if (type.kind == Kind::Link) return linkName(type, p.spot.memory(), trim(p.text));
    // Each name gets an item, even one that is not found: "a,b,c" makes three items, so that
    // places in the list match places in the text.
    type.create(p.spot.memory());
    for (const Text& name : split(p.text, ",")) linkName(*type.item, type.add(p.spot.memory(), nullptr), trim(name));
}

// Links that are still empty get the object inside that is named like the field: a field "icon"
// takes the part called icon. It needs the finished tree, since that part may be a child element
// handed to a piece.
void TemplateBuilder::fillSlots() {
    const std::function<void(Object&)> add = [&](Object& o) {
        // The keys only view the names of the objects, so no object may be renamed while the map
        // is in use.
        byName_.emplace(o.name(), &o);
        for (Object* const child : o.children()) add(*child);
    };
    add(*root_);
    for (const Added& added : components_) {
        Component& c = *added.component;
        for (const Field& f : c.type().record().fields()) {
            void* const memory = c.place() + f.offset;
            // Links set by an attribute, or already filled when the piece was built, stay as they
            // are.
            if (f.type->kind != Kind::Link || f.access || f.type->linked(memory)) continue;
            Object* const o = ownPart(f.key(), c.object());
            if (!o) continue;
            if (Target* const t = accepted(*f.type, *o))
                f.type->link(memory, t);
            else
                logWarning(file_ + ": \"" + o->name() + "\" is not what " + c.type().name + " wants by that name");
        }
        // Components with an offset of -1 came with a piece and are not told about here.
        if (Template::tellsEmptySlots && added.offset >= 0) tellEmpty(added);
    }
}

// The nearest object of that name inside; not one that belongs to a component in between.
Object* TemplateBuilder::ownPart(std::string_view name, const Object& object) const {
    // Suppose a list with a slot "item" holds another such list. The way up from the inner item
    // meets the inner list first and stops there, so the outer list does not take it.
    Object* nearest = nullptr;
    int least = INT_MAX;
    const auto [first, end] = byName_.equal_range(name);
    for (auto it = first; it != end; ++it) {
        int levels = 0;
        // Starts above the candidate, so an object cannot fill its own slot. A direct child counts
        // 0 levels.
        const Object* o = it->second->parent();
        for (; o && o != &object && !hasSlot(*o, name); o = o->parent()) levels++;
        if (o != &object || levels > least) continue;
        // The map does not keep the order of the tree; at equal depth isBefore decides, so that
        // the result does not depend on hashing.
        if (levels == least && nearest->isBefore(*it->second)) continue;
        least = levels, nearest = it->second;
    }
    return nearest;
}

// Most may stay empty; but where an object has nearly the name, it was meant.
void TemplateBuilder::tellEmpty(const Added& added) const {
    Component& c = *added.component;
    const RecordInfo& record = c.type().record();
    std::vector<std::string> names = namesInside(c.object());
    // A name that is exactly a member's is not a misspelling and would only disturb the search.
    std::erase_if(names, [&](const std::string& name) { return name.empty() || record.find(name); });
    for (const Field& f : record.fields()) {
        if (f.type->kind != Kind::Link || f.access || f.type->linked(c.place() + f.offset)) continue;
        // The limit grows with the key: 4 letters give 0, 5 give 1, 9 give 2. Short keys would
        // otherwise resemble too many names.
        const std::string match = nearestMatch(f.key(), names, (f.key().size() - 1) / 4);
        if (!match.empty())
            mistake(added.offset,
                    std::string(c.type().name) + " has nothing for \"" + std::string(f.key()) + "\"" + match);
    }
}

void TemplateBuilder::bind(const Pending& p) {
    // Holds because only fields of the kind Event get into events_, either through set() or from a
    // piece's open events.
    auto& handlers = *reinterpret_cast<Handlers*>(p.spot.memory());
    // Drops what a copied piece had bound, so the new text replaces it instead of adding to it.
    handlers.clear();
    for (const Text& text : split(p.text, ";")) {
        if (trim(text).empty()) continue;
        try {
            // UnknownName has to be caught before FormatError, from which it derives. In a page, a
            // faulty entry is reported and the others are still bound.
            handlers.bind(bindOperation(trim(text), *p.spot.component));
        } catch (const UnknownName& e) {
            if (!isPiece()) {
                mistake(p.spot.offset, e.what());
                continue;
            }
            // The whole text is handed on, with the operations that were found, so those bound so
            // far are dropped here and bound anew in the page.
            handlers.clear();
            return leaveOpen(p);
        } catch (const FormatError& e) {
            mistake(p.spot.offset, e.what());
        }
    }
}

void TemplateBuilder::leaveOpen(const Pending& p) {
    // Stored as path, index and field, because pointers into this tree mean nothing in a copy.
    // takeOpenEvents finds the same component again from them.
    const Object& object = p.spot.component->object();
    const auto at = std::ranges::find(object.components(), p.spot.component, [](const auto& c) { return c.get(); });
    uses_.openEvents.push_back({pathOf(object), size_t(at - object.components().begin()), p.spot.field, p.text});
}

// Throws a plain FormatError: the component is known, so no page around the piece could supply the
// operation, and bind() reports it at once.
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
    // "Shop.Buy(7)" has 11 characters with the parenthesis at 8, so the argument is the one
    // character from 9 on. The holder is split off from the text before the parenthesis, so dots
    // in the argument do not matter.
    const size_t open = text.find('(');
    const bool hasArgument = open != text.npos && text.back() == ')';
    const std::string_view argument = hasArgument ? text.substr(open + 1, text.size() - open - 2) : std::string_view();
    const auto [holder, operation] = parts(text.substr(0, open));
    Object& from = control.object();
    Component* const component = findHolder(holder, operation, from);
    if (!component) {
        // Suggestions come from the whole tree, as the search itself does.
        const Object* top = &from;
        while (top->parent()) top = top->parent();
        throw UnknownName("no component or object is named \"" + std::string(holder) + "\"" +
                          nearestMatch(holder, namesInside(*top)));
    }
    Binding b;
    b.control = &control;
    b.target = component;
    b.operation = &findOperation(operation, *component);
    // The type of the operation's argument. Without one the binding is complete, whatever stands
    // in parentheses.
    const Type* const wanted = b.operation->type->item;
    if (!wanted) return b;
    if (wanted->kind == Kind::Link) {
        // "control" is the component that has the event, "object" the object it sits on. Other
        // names are looked up from there, and a missing one may still be found by the page.
        Object* const o = argument == "control" || argument == "object" ? &from : findNearest(argument, from);
        b.link = argument == "control" ? &control : o ? accepted(*wanted, *o) : nullptr;
        if (!b.link) throw UnknownName("no object for the argument \"" + std::string(argument) + "\"");
        return b;
    }
    // Taken as a field only if the holder exists and the field has the very type that is wanted.
    // "1.5" also splits, into "1" and "5", but finds no such holder and goes on as a constant.
    if (const auto [other, field] = parts(argument); !other.empty()) {
        Component* const source = findHolder(other, field, from);
        const Field* const value = source ? source->type().record().find(field) : nullptr;
        if (value && value->type == wanted) {
            // Keeps the field and not its present value.
            b.holder = source;
            b.value = value;
            return b;
        }
    }
    b.constant = argument;
    return b;
}
