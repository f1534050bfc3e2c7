#pragma once
#include "engine/scene/handlers.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"

// A reference that a template fills. Left empty, it swallows every call and reads give the defaults; once filled,
// it behaves like any other Ref.
template <class T>
class Slot {
public:
    Slot(std::nullptr_t = nullptr) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Slot(const Ref<U>& target) : target_(target) {}
    Slot(T* target) : target_(target) {}
    Slot(T& target) : target_(target) {}

    T* operator->() const { return target_.wasSet() ? target_.operator->() : &blank(); }
    T& operator*() const { return *operator->(); }
    T* get() const { return target_.get(); }
    template <class U>
        requires std::convertible_to<T*, U*>
    operator Ref<U>() const {
        return target_;
    }
    explicit operator bool() const { return bool(target_); }
    friend bool operator==(const Slot& a, const Slot& b) { return a.target_ == b.target_; }
    friend bool operator==(const Slot& a, std::nullptr_t) { return a.target_ == nullptr; }

private:
    static T& blank();
    Ref<T> target_;
};

template <class T>
T& Slot<T>::blank() {
    if constexpr (std::is_same_v<T, Object>)
        return World::nowhere();
    else
        return static_cast<T&>(World::blank(T::componentType));
}

template <class T>
consteval bool isIncluded() {
    constexpr bool known = requires { sizeof(T); };
    static_assert(known, "a SLOT or Ref field needs the header of its class: include it in the .cpp");
    return known;
}

template <class T, class Holder>
struct LinkType {
    static bool link(void* to, Target* target) {
        if constexpr (isIncluded<T>()) {
            T* const found = dynamic_cast<T*>(target);
            if (target && !found) return false;
            if (to) *static_cast<Holder*>(to) = found;
        }
        return true;
    }
    static Target* linked(const void* from) {
        if constexpr (requires { sizeof(T); }) return static_cast<const Holder*>(from)->get();
        return nullptr;
    }
    static constexpr Type value{.kind = Kind::Link, .link = link, .linked = linked};
};
template <class T>
struct TypeOf<Ref<T>> : LinkType<T, Ref<T>> {};
template <class T>
struct TypeOf<Slot<T>> : LinkType<T, Slot<T>> {};

// SLOT(UILabel, titleLabel); is filled by the template's object of that name, or by an attribute that names another.
#define SLOT(T, name) FIELD(Slot<T>, name)
// A list of them; the attribute names the objects.
#define SLOTS(T, name) FIELD(List<Slot<T>>, name)
