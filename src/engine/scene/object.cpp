/*
 * Keeps the tree of objects, their activity and their place. A root has a scene_ and no parent_, a
 * child has a parent_ and no scene_, and a loose object has neither; attach and detach keep these
 * pointers and the sibling lists in step. Moves in the tree end with Activation::refresh, so
 * callbacks meet a tree that is already linked. Matrices are computed when asked for and cached
 * until placeChanged marks them unknown.
 */
#include "engine/scene/object.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/activation.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"

Object::~Object() = default;

Object& Object::make(std::string name, Ref<Object> parent) {
    Object& o = World::own(new Object(std::move(name)));
    o.attach(parent.get(), SIZE_MAX);
    if (parent) o.layer_ = parent->layer_;
    // Marks the object as on if its surroundings are, so that a later add runs onCreated at once.
    Activation::refresh(o);
    return o;
}

Object& Object::makeLoose(std::string name) { return World::own(new Object(std::move(name))); }

void Object::layerOfTree(int layer) {
    layer_ = layer;
    for (Object* child : children_) child->layerOfTree(layer);
}

// --- The tree

void Object::attach(Object* parent, size_t at) {
    parent_ = parent;
    scene_ = parent ? nullptr : Scene::forNewObjects();
    auto& siblings = parent ? parent->children_ : scene_->roots_;
    // SIZE_MAX stands for the end: among 3 siblings min gives 3, the position behind the last.
    siblings.insert(siblings.begin() + ptrdiff_t(std::min(at, siblings.size())), this);
    World::treeChanged();
    changedAround();
}

void Object::detach() {
    // Comes first because it is the old parent that has to be told, and parent_ is cleared below.
    changedAround();
    if (parent_) std::erase(parent_->children_, this);
    if (scene_) std::erase(scene_->roots_, this);
    parent_ = nullptr;
    scene_ = nullptr;
}

void Object::parent(Ref<Object> to, bool keepWorldPlace) {
    Object* const parent = to.get();
    // Only a real parent that is already the current one returns early. With none given, a root or
    // loose object still goes on and becomes the last root of the scene for new objects.
    if (gone_ || (parent && parent == parent_)) return;
    // isInside counts the object itself too. A cycle would make the loops that climb by parent_
    // endless.
    if (parent && parent->isInside(*this)) throw GameError("\"" + name_ + "\" cannot go into itself");
    // Has to happen before detach, while the world values still follow from the old parent.
    if (keepWorldPlace) {
        const Vec3 size = worldScale(), above = parent ? parent->worldScale() : Vec3(1, 1, 1);
        // A world size of 6 under a parent of size 2 gives a local 3; under a parent of size 0 it
        // stays 6, which avoids the division.
        const auto ratio = [](float a, float b) { return b == 0 ? a : a / b; };
        position_ = parent ? parent->worldMatrix().inverse().point(worldMatrix().origin) : worldMatrix().origin;
        rotation_ = parent ? parent->worldRotation().inverse() * worldRotation() : worldRotation();
        scale_ = {ratio(size.x, above.x), ratio(size.y, above.y), ratio(size.z, above.z)};
    }
    detach();
    attach(parent, SIZE_MAX);
    // The cached world matrix still stems from the old parent.
    placeChanged();
    Activation::refresh(*this);
}

Object& Object::child(int i) const {
    if (i < 0 || size_t(i) >= children_.size()) raiseIndex(size_t(i), children_.size());
    return *children_[size_t(i)];
}

Object* Object::child(std::string_view name) const {
    for (Object* child : children_)
        if (child->name_ == name) return child;
    return nullptr;
}

int Object::indexInParent() const {
    // A loose object has no siblings; it searches its own children, is not found there and reports
    // 0.
    const auto& siblings = parent_ ? parent_->children_ : scene_ ? scene_->roots_ : children_;
    const auto it = std::ranges::find(siblings, this);
    return it == siblings.end() ? 0 : int(it - siblings.begin());
}

void Object::indexInParent(int index) {
    if (!parent_ && !scene_) return;
    auto& siblings = parent_ ? parent_->children_ : scene_->roots_;
    std::erase(siblings, this);
    // Clamped after the removal: of 4 siblings 3 are left, so an index of 9 becomes 3, the last
    // place, and a negative one becomes 0.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    World::treeChanged();
    changedAround();
}

Object* Object::ancestor(std::string_view name) const {
    for (Object* o = parent_; o; o = o->parent_)
        if (o->name_ == name) return o;
    return nullptr;
}

bool Object::isInside(const Object& ancestor) const {
    for (const Object* o = this; o; o = o->parent_)
        if (o == &ancestor) return true;
    return false;
}

// Compares the paths from the roots down, and the first difference decides. For a/b/x and a/c
// these are b and c, so their order under a counts, whatever the depth of x.
bool Object::isBefore(const Object& other) const {
    const auto path = [](const Object* o) {
        std::vector<const Object*> up;
        for (; o; o = o->parent_) up.insert(up.begin(), o);
        return up;
    };
    const auto mine = path(this), its = path(&other);
    const auto [a, b] = std::ranges::mismatch(mine, its);
    // This path ended first, so this object is an ancestor of the other and comes before it. If
    // both ended, they are the same object and the answer is false.
    if (a == mine.end()) return b != its.end();
    if (b == its.end()) return false;
    if ((*a)->parent_ || (*a)->scene_ == (*b)->scene_) return (*a)->indexInParent() < (*b)->indexInParent();
    return Scene::isBefore((*a)->scene_, (*b)->scene_);
}

Scene* Object::scene() const {
    const Object* root = this;
    while (root->parent_) root = root->parent_;
    return root->scene_;
}

void Object::surviveScenes() {
    if (parent_ || gone_) return;
    detach();
    // Not done by attach, which would put a root into the scene for new objects.
    scene_ = &Scene::survivors();
    scene_->roots_.push_back(this);
    Activation::refresh(*this);
}

// --- Activity

void Object::active(bool on) {
    if (on == active_ || this == &World::nowhere()) return;
    active_ = on;
    World::changed();
    changedAround();
    Activation::refresh(*this);
}

void Object::destroyAfter(double seconds) {
    World::callLater(this, "destroy", seconds, [this] { destroy(); });
}

Component& Object::add(const ComponentType& type) {
    if (!type.create) throw GameError(std::string("no component can be made of the abstract ") + type.name);
    Component& c = *components_.emplace_back(type.create());
    c.object_ = this;
    changedInside();
    if (activeInScene_) {
        // Set before the callback so that a refresh from inside it does not run onCreated twice;
        // the refresh below also needs it to turn the component on. On an object that is off,
        // Activation does both later.
        c.created_ = true;
        guarded([&] { c.onCreated(); });
        Activation::refresh(c);
        World::treeChanged();
    }
    return c;
}

// --- The place

void Object::changedInside() {
    // Every object up to the root counts the change, so comparing two readings of one counter
    // shows whether something below it changed.
    for (Object* o = this; o; o = o->parent_) o->changesInside_++;
}

void Object::changedAround() {
    if (parent_) parent_->changedInside();
}

// An object whose matrix is not known has no descendant whose matrix is.
void Object::placeChanged() {
    changedAround();
    // Only this object's local matrix depends on its own values; descendants keep theirs and lose
    // just the world matrix.
    localIsKnown_ = false;
    aboveChanged();
}

void Object::aboveChanged() {
    World::changed();
    placeVersion_++;
    // Everything below is then unknown already. Moving an object twice with no reading in between
    // walks its children only once.
    if (!worldIsKnown_) return;
    worldIsKnown_ = false;
    for (Object* child : children_) child->aboveChanged();
}

const Matrix& Object::worldMatrix() const {
    if (!worldIsKnown_) {
        // Asking the parent makes its matrix known before this one, which keeps the rule stated at
        // placeChanged.
        world_ = parent_ ? parent_->worldMatrix() * localMatrix() : localMatrix();
        worldIsKnown_ = true;
    }
    return world_;
}

Rotation Object::worldRotation() const { return parent_ ? parent_->worldRotation() * rotation_ : rotation_; }

Vec3 Object::worldScale() const { return parent_ ? parent_->worldScale().scaled(scale_) : scale_; }

const Matrix& Object::localMatrix() const {
    if (!localIsKnown_) local_ = Matrix::of(position_, rotation_, scale_);
    localIsKnown_ = true;
    return local_;
}

// Multiplies the local matrices from just below the ancestor down to this object. If the ancestor
// is not above it, the climb ends at the root and the result is the world matrix.
Matrix Object::matrixIn(const Object& ancestor) const {
    if (this == &ancestor) return Matrix();
    return parent_ && parent_ != &ancestor ? parent_->matrixIn(ancestor) * localMatrix() : localMatrix();
}

void Object::position(Vec3 p) {
    if (p == position_) return;
    position_ = p;
    placeChanged();
}

void Object::rotation(const Rotation& r) {
    if (r == rotation_) return;
    rotation_ = r;
    placeChanged();
}

void Object::scale(Vec3 s) {
    if (s == scale_) return;
    scale_ = s;
    placeChanged();
}

// A child's position counts in its parent's space, so the point goes through the inverse of the
// parent's matrix; a root takes it unchanged.
void Object::worldPosition(Vec3 p) { position(parent_ ? parent_->worldMatrix().inverse().point(p) : p); }
