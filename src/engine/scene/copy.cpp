/*
 * Duplicates an object with its components and children. copyLoose leaves the result without a
 * parent or scene; copy then attaches it and refreshes its activation, so created and enabled
 * callbacks come after all fields and links are in place.
 */
#include <algorithm>

#include "engine/records/field_value.h"
#include "engine/scene/activation.h"
#include "engine/scene/handlers.h"
#include "engine/scene/world.h"

namespace {

// Copies a tree: first everything that can be pointed to, then the fields, with links turned into the copy.
class TreeCopy {
public:
    explicit TreeCopy(const Object& source) : root_(copyTree(source, Object::makeLoose(source.name()))) {
        std::ranges::sort(copies_);
        const Relink relink = [this](Target* t) {
            const auto it = std::ranges::lower_bound(copies_, t, {}, &Copied::first);
            // A target that is not among the copied ones, such as an object outside the tree,
            // keeps its link as it is.
            return it == copies_.end() || it->first != t ? t : it->second;
        };
        for (const auto& [from, to] : components_) {
            cloneFields(from->type().record(), to->place(), from->place(), relink);
            relinkHandlers(*to, relink);
        }
    }
    Object& root() const { return root_; }

private:
    Object& copyTree(const Object& from, Object& to) {
        copies_.emplace_back(const_cast<Object*>(&from), &to);
        to.copyPlainStateOf(from);
        for (const auto& c : from.components()) {
            // Nothing has turned the loose object on, so add does not run onCreated on a component
            // whose fields are still unset.
            Component& copy = to.add(c->type());
            copies_.emplace_back(c.get(), &copy);
            components_.emplace_back(c.get(), &copy);
        }
        for (const Object* child : from.children()) {
            Object& copy = Object::makeLoose(child->name());
            copyTree(*child, copy);
            // With false the local place just copied is kept; true would work it out anew from
            // world places.
            copy.parent(to, false);
        }
        return to;
    }

    static void relinkHandlers(Component& c, const Relink& relink) {
        for (const Field& field : c.type().record().fields()) {
            // A field with access goes through functions, so its offset does not lead to a
            // Handlers object.
            if (field.type->kind != Kind::Event || field.access) continue;
            reinterpret_cast<Handlers*>(c.place() + field.offset)->relink(relink);
        }
    }

    using Copied = std::pair<Target*, Target*>;  // from, to
    std::vector<Copied> copies_;                 // by what they were copied from
    std::vector<std::pair<Component*, Component*>> components_;
    // Has to stay the last member: its initialiser runs copyTree, which fills both vectors above,
    // and members are constructed in order of declaration.
    Object& root_;
};

}  // namespace

void Object::copyPlainStateOf(const Object& from) {
    layer_ = from.layer_;
    tag_ = from.tag_;
    active_ = from.active_;
    position_ = from.position_;
    rotation_ = from.rotation_;
    scale_ = from.scale_;
}

Object& Object::copyLoose() const { return TreeCopy(*this).root(); }

// Without a parent the copy becomes a root of the scene for new objects. It keeps the layer of its
// source, where make takes that of the parent.
Object& Object::copy(Ref<Object> parent) const {
    Object& copy = copyLoose();
    copy.attach(parent.get(), SIZE_MAX);
    Activation::refresh(copy);
    return copy;
}
