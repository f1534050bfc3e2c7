#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"

// An operation of a component that a template bound to an event, with the argument it names there.
struct Binding {
    Ref<Component> target;
    const Field* operation = nullptr;
    std::string constant;   // the argument as text,
    Ref<Target> link;       // or an object or component,
    Ref<Component> holder;  // or the value that another component has at that time
    const Field* value = nullptr;
    Ref<Component> control;  // that the player taps

    void run() const;
};

// Runs the operation of that name on every component of the object that has one; it may be none.
void sendMessage(const Object& to, std::string_view operation, Ref<Component> argument = nullptr);

// What runs when something happens to a control: in order, each on its own.
class Handlers {
public:
    void add(std::function<void()> f);
    void bind(Binding binding) { list_.push_back({nullptr, std::move(binding)}); }
    void clear() { list_.clear(); }
    void replaceFirst(std::function<void()> f);
    bool empty() const { return list_.empty(); }
    void run() const;

    // In a copied tree: bindings lead into the copy; what code added speaks of the source and stays with it.
    void relink(const std::function<Target*(Target*)>& to);

private:
    struct Handler {
        std::function<void()> f;  // or a binding
        Binding binding;
    };
    std::vector<Handler> list_;
};

template <>
struct TypeOf<Handlers> : PlainType<Kind::Event, Handlers> {};

// OPERATION(ClickDoAction): a method that templates may bind to an event; it takes one value or none.
template <class T, auto Method>
struct OperationOf;
template <class T, class C, void (C::*Method)()>
struct OperationOf<T, Method> {
    static constexpr Type type{.kind = Kind::Operation};
    static constexpr Access access{.set = [](void* object, void*, Fill) { (static_cast<T*>(object)->*Method)(); }};
};
template <class T, class C, class Argument, void (C::*Method)(Argument)>
struct OperationOf<T, Method> {
    using Value = std::remove_cvref_t<Argument>;
    static constexpr Type type{.kind = Kind::Operation, .item = typeOf<Value>};
    static constexpr Access access{.set = [](void* object, void* context, Fill fill) {
        Value value{};
        if (fill(context, *typeOf<Value>, &value)) (static_cast<T*>(object)->*Method)(std::move(value));
    }};
};
#define OPERATION(name) \
    FIELD_ENTRY(name, 0, (&OperationOf<Self, &Self::name>::type), (&OperationOf<Self, &Self::name>::access))
