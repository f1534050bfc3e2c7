#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/matrix.h"
#include "engine/scene/component.h"

class Scene;

// A named thing in a scene: it has a place, one parent, ordered children, and components that do the work.
// Keep a Ref<Object> where you remember one; objects end with their scene.
class Object final : public Target {
public:
    // Without a parent it stands at the root of the active scene.
    static Object& make(std::string name, Ref<Object> parent = nullptr);
    // A tree that is not in any scene: a template to copy from.
    static Object& makeLoose(std::string name);
    // The copy has the source's own active flag; references inside the tree point into the copy.
    Object& copy(Ref<Object> parent = nullptr) const;
    Object& copyLoose() const;  // not in any scene
    ~Object();

    const std::string& name() const { return name_; }
    void name(std::string name) { name_ = std::move(name); }
    int layer() const { return layer_; }
    void layer(int layer) { layer_ = layer; }
    void layerOfTree(int layer);
    const std::string& tag() const { return tag_; }
    void tag(std::string tag) { tag_ = std::move(tag); }

    // --- The tree
    Object* parent() const { return parent_; }
    // None: to the root of the active scene. The place in the world stays, or else the local one.
    void parent(Ref<Object> parent, bool keepWorldPlace = true);
    int childCount() const { return int(children_.size()); }
    Object& child(int i) const;
    Object* child(std::string_view name) const;
    const std::vector<Object*>& children() const { return children_; }
    int indexInParent() const;
    void indexInParent(int index);
    Object* ancestor(std::string_view name) const;
    bool isInside(const Object& ancestor) const;  // true for itself too
    // In the order of the tree: parents before children, children in order, earlier scenes before later ones.
    bool isBefore(const Object& other) const;
    Scene* scene() const;
    void surviveScenes();

    // --- Activity
    bool active() const { return active_; }
    void active(bool on);
    bool isActiveInScene() const { return activeInScene_; }

    void destroy();  // when the frame removes destroyed objects; until then it is still found
    void destroyNow();
    void destroyAfter(double seconds);
    bool isLeaving() const { return leaving_; }

    // --- Components; a miss gives nullptr
    template <class T>
    T& add() {
        return static_cast<T&>(add(T::componentType));
    }
    Component& add(const ComponentType& type);
    template <class T>
    T* get() const;
    template <class T>
    T& getOrAdd();
    template <class T>
    T* getInChildren() const;  // itself first; hidden ones too
    template <class T>
    T* getInParents() const;  // itself first, nearest first
    template <class T, class F>
    void eachInChildren(F f) const;  // itself first, parents before children
    const std::vector<std::unique_ptr<Component>>& components() const { return components_; }
    // Everything but name, tree and components.
    void copyPlainStateOf(const Object& from);

    // --- The place; angles in degrees. Reading a position first has the layout done that was asked for; matrices tell
    // where things stand now.
    Vec3 position() const { return settled().position_; }
    void position(Vec3 p);
    const Rotation& rotation() const { return rotation_; }
    void rotation(const Rotation& r);
    Vec3 angles() const { return rotation_.euler(); }
    void angles(Vec3 degrees) { rotation(Rotation::euler(degrees)); }
    void turn(Vec3 degrees) { rotation(rotation_ * Rotation::euler(degrees)); }  // about its own axes
    Vec3 scale() const { return scale_; }
    void scale(Vec3 s);
    void scale(float s) { scale(Vec3(s, s, s)); }

    Vec3 worldPosition() const { return settled().worldMatrix().origin; }
    void worldPosition(Vec3 p);
    Rotation worldRotation() const;
    Vec3 worldScale() const;
    const Matrix& worldMatrix() const;
    const Matrix& localMatrix() const;
    // Its place seen from an object that it is inside of; does not change when that one moves.
    Matrix matrixIn(const Object& ancestor) const;
    // Changes whenever the place in the world did; compare it to see whether something moved.
    uint32_t placeVersion() const { return placeVersion_; }
    // Counts up whenever something in it moves against it, looks different, comes or goes.
    uint32_t changesInside() const { return changesInside_; }
    void changedInside();
    // The toolkit's layout, set only while it is owed: reading a place costs no more than this test.
    static inline void (*owedLayout)() = nullptr;
    const Object& settled() const {
        if (owedLayout) owedLayout();
        return *this;
    }

private:
    friend class World;
    friend class Scene;
    friend struct Activation;
    explicit Object(std::string name) : name_(std::move(name)) {}
    void attach(Object* parent, size_t at);
    void detach();
    void changedAround();
    void placeChanged();
    void aboveChanged();

    std::string name_, tag_;
    int layer_ = 0;
    Object* parent_ = nullptr;
    Scene* scene_ = nullptr;  // of roots
    std::vector<Object*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    bool active_ = true;
    bool activeInScene_ = false;
    bool leaving_ = false;
    bool gone_ = false;

    Vec3 position_, scale_{1, 1, 1};
    Rotation rotation_;
    mutable Matrix local_, world_;
    mutable bool localIsKnown_ = false, worldIsKnown_ = false;
    uint32_t placeVersion_ = 1, changesInside_ = 1;
};

template <class T>
T* Object::get() const {
    for (const auto& c : components_)
        if (T* t = c->as<T>()) return t;
    return nullptr;
}

template <class T>
T& Object::getOrAdd() {
    T* t = get<T>();
    return t ? *t : add<T>();
}

template <class T>
T* Object::getInChildren() const {
    if (T* t = get<T>()) return t;
    for (const Object* child : children_)
        if (T* t = child->getInChildren<T>()) return t;
    return nullptr;
}

template <class T>
T* Object::getInParents() const {
    for (const Object* o = this; o; o = o->parent_)
        if (T* t = o->get<T>()) return t;
    return nullptr;
}

template <class T, class F>
void Object::eachInChildren(F f) const {
    for (size_t i = 0; i < components_.size(); i++)
        if (T* t = components_[i]->template as<T>()) f(*t);
    for (size_t i = 0; i < children_.size(); i++) children_[i]->eachInChildren<T>(f);
}
