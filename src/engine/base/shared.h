/*
 * Wraps a shared_ptr so that going through none raises an error, while get() and ptr() hand out
 * what is held unchecked. Copies and conversions to a base share ownership, New builds the record,
 * and equality and hash go by address, not content.
 */
#pragma once
#include <concepts>
#include <memory>
#include <utility>

#include "engine/base/error.h"

// A record shared by everyone who holds it; may be none. Using none raises an error instead of crashing.
template <class T>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    Shared(std::shared_ptr<T> p) : p_(std::move(p)) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Shared(const Shared<U>& o) : p_(o.ptr()) {}

    T* get() const { return p_.get(); }
    // The nullptr is there only to give the comma expression a pointer type.
    T* operator->() const { return p_ ? p_.get() : (raiseNone("record"), nullptr); }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return p_ != nullptr; }
    const std::shared_ptr<T>& ptr() const { return p_; }

    template <class U>
    Shared<U> as() const {
        // Gives none when the record is not a U; otherwise both share ownership.
        return Shared<U>(std::dynamic_pointer_cast<U>(p_));
    }

    friend bool operator==(const Shared& a, const Shared& b) { return a.p_ == b.p_; }
    friend bool operator==(const Shared& a, std::nullptr_t) { return !a.p_; }

private:
    std::shared_ptr<T> p_;
};

template <class T, class... Args>
Shared<T> New(Args&&... args) {
    return Shared<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

template <class T>
struct std::hash<Shared<T>> {
    size_t operator()(const Shared<T>& s) const noexcept { return std::hash<T*>()(s.get()); }
};
