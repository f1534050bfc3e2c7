#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <type_traits>

#include "engine/base/error.h"

// Whatever can be referred to safely. Retiring it (at the latest its destructor) empties every Ref to it.
class Target {
public:
    Target();
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;
    virtual ~Target();

    void retire();
    bool retired() const { return generations[slot_] != generation_; }

private:
    template <class T>
    friend class Ref;
    static uint32_t takeSlot();
    static uint32_t* generations;  // a plain array that outlives every static object
    const uint32_t slot_;
    const uint32_t generation_;
};

// A reference that reads as none once its target is gone; using it then raises an error.
template <class T>
class Ref {
public:
    Ref(std::nullptr_t = nullptr) {}
    Ref(T& t) : Ref(&t) {}
    Ref(T* t) : target_(t) {
        if (t) slot_ = t->slot_, generation_ = t->generation_;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& o) : target_(o.target_), slot_(o.slot_), generation_(o.generation_) {}

    T* get() const { return target_ && Target::generations[slot_] == generation_ ? target_ : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    T* operator->() const {
        if (T* t = get()) return t;
        raiseNone("object");
    }
    T& operator*() const { return *operator->(); }
    // Was set at some time, even if the target is gone now.
    bool wasSet() const { return target_ != nullptr; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.get(); }

private:
    template <class U>
    friend class Ref;
    T* target_ = nullptr;
    uint32_t slot_ = 0;
    uint32_t generation_ = 0;
};

template <class T>
Ref(T*) -> Ref<T>;

// Guards a lambda by an object that it uses: once the object is gone, the call is skipped with a log line.
void logSkipped();
template <class T, class F>
class Guarded {
public:
    Guarded(T* owner, F f) : owner_(owner), f_(std::move(f)) {}
    template <class... Args>
        requires std::invocable<F&, Args...>
    auto operator()(Args&&... args) const {
        using Result = std::invoke_result_t<F&, Args...>;
        if (owner_) return f_(std::forward<Args>(args)...);
        logSkipped();
        if constexpr (!std::is_void_v<Result>) return Result();
    }

private:
    Ref<const T> owner_;
    mutable F f_;
};
template <class T, class F>
Guarded<T, F> On(T* owner, F f) {
    return {owner, std::move(f)};
}
