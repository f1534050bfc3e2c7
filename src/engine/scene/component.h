#pragma once
#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "engine/records/record.h"
#include "engine/task/tasks.h"

class Component;
class Object;

// What the engine knows of a component class; COMPONENT and DEFINE_COMPONENT write it.
struct ComponentType {
    const char* name;
    const ComponentType* base;  // nullptr for the first one
    const RecordInfo& (*record)();
    Component* (*create)();  // nullptr for abstract classes
    bool early;              // its "created" and "enabled" come before those of others
    bool controller;         // of a scene: early, and its "first frame" comes after those of others
    bool listed;             // others keep lists of those that are on, by World::treeChanges()
    bool everyFrame, motion, lateFrame, fixedStep;

    bool is(const ComponentType& other) const {
        const ComponentType* type = this;
        while (type && type != &other) type = type->base;
        return type;
    }
    static const ComponentType* find(std::string_view name);
    static const List<const ComponentType*>& all();
};

// A piece of behaviour or looks on an object. Override the callbacks you need; an error in one ends only that one.
class Component : public Target {
public:
    RECORD(Component)

    Object& object() const { return *object_; }

    // Off: no calls every frame. Methods still answer and tasks go on.
    bool enabled() const { return enabled_; }
    void enabled(bool on);
    ACCESSORS(bool, enabled)
    // Enabled on an object that is active in the scene.
    bool isOn() const { return on_; }

    // Runs the first step at once. The task ends when the object is hidden or destroyed.
    Task startTask(Routine routine);
    void stopTasks();

    // Calls f after some game time, also while the object is hidden.
    void callLater(std::string name, double seconds, std::function<void()> f);
    void cancelCall(std::string_view name);

    virtual const ComponentType& type() const = 0;
    // Itself as a T, or nullptr. Screens ask thousands of times a frame, which a dynamic_cast is too slow for.
    template <class T>
    T* as();
    // The start of the whole component, from which its fields' offsets count.
    char* place() { return static_cast<char*>(dynamic_cast<void*>(this)); }

protected:
    virtual void onCreated() {}     // once, when the object is first active in the scene
    virtual void onEnabled() {}     // each time it gets active and enabled
    virtual void onFirstFrame() {}  // once, before it is first drawn
    virtual void onFrame() {}
    virtual void onMotion() {}  // after all tasks: whatever moves by itself, such as tweens
    virtual void onLateFrame() {}
    virtual void onFixedStep() {}
    virtual void onDisabled() {}
    virtual void onDestroyed() {}  // only after "created"

private:
    friend class Object;
    friend class World;
    friend struct Activation;
    friend struct ComponentMaker;
    Object* object_ = nullptr;
    bool enabled_ = true;
    bool created_ = false;
    bool on_ = false;
    bool hadFirstFrame_ = false;
    bool hasTasks_ = false;
};

// Finds out which callbacks a class overrides, so that the others are never called.
struct ComponentMaker {
    ComponentMaker(const ComponentType& type);

    template <class Base>
    static const ComponentType* baseOf() {
        if constexpr (std::is_same_v<Base, Component>)
            return nullptr;
        else
            return &Base::componentType;
    }
    template <class T>
    static ComponentType describe(const char* name) {
        using Callback = void (Component::*)();
        ComponentType type{.name = name, .base = baseOf<typename T::RecordBase>(), .record = &T::recordInfo};
        type.controller = requires { T::kController; };
        type.early = type.controller || requires { T::kEarly; };
        type.listed = requires { T::kListed; };
        type.everyFrame = !std::is_same_v<decltype(&T::onFrame), Callback>;
        type.motion = !std::is_same_v<decltype(&T::onMotion), Callback>;
        type.lateFrame = !std::is_same_v<decltype(&T::onLateFrame), Callback>;
        type.fixedStep = !std::is_same_v<decltype(&T::onFixedStep), Callback>;
        if constexpr (!std::is_abstract_v<T>) type.create = []() -> Component* { return new T(); };
        return type;
    }
};

template <class T>
T* Component::as() {
    if constexpr (std::is_same_v<T, Component>)
        return this;
    else if constexpr (requires { requires std::is_same_v<typename T::ComponentClass, T>; })
        return type().is(T::componentType) ? static_cast<T*>(this) : nullptr;
    else
        return dynamic_cast<T*>(this);  // such as TouchEvents, which any component may be too
}

// Describes a component class: COMPONENT(UIPanel, Component) first in it, DEFINE_COMPONENT(UIPanel) in its .cpp.
// FIELDs can be set by templates, SLOTs are other components of the template, OPERATIONs can be bound to events.
// `static constexpr bool kEarly = true;`, kController and kListed mark classes as ComponentType says.
#define COMPONENT(T, Base)                    \
    RECORD(T, Base)                           \
    friend struct ::ComponentMaker;           \
    using ComponentClass = T;                 \
    static const ComponentType componentType; \
    const ComponentType& type() const override { return componentType; }

#define DEFINE_COMPONENT(T)                                                 \
    DEFINE_RECORD(T)                                                        \
    const ComponentType T::componentType = ComponentMaker::describe<T>(#T); \
    static const ComponentMaker COMPONENT_MAKER(__COUNTER__)(T::componentType);
#define COMPONENT_MAKER(n) COMPONENT_MAKER2(n)
#define COMPONENT_MAKER2(n) componentMaker##n
