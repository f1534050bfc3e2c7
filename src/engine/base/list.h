#pragma once
#include <algorithm>
#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/base/error.h"

// A list shared by everyone who holds it; copy() makes an own one. None reads as empty, and the first
// change of a none list creates it. A loop over a list bears changes made inside the loop.
template <class T>
class List {
    // Truth values are kept as bytes: a vector of bool has no items to refer to.
    using Items = std::vector<std::conditional_t<std::is_same_v<T, bool>, char, T>>;

public:
    using value_type = T;

    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> items) : items_(std::make_shared<Items>(items.begin(), items.end())) {}
    explicit List(Items items) : items_(std::make_shared<Items>(std::move(items))) {}

    size_t size() const { return items_ ? items_->size() : 0; }
    int count() const { return int(size()); }
    bool empty() const { return size() == 0; }
    decltype(auto) operator[](size_t i) const { return check(i), (*items_)[i]; }
    decltype(auto) front() const { return (*this)[0]; }
    decltype(auto) back() const { return (*this)[size() - 1]; }

    // The vector itself, for algorithms; created when the list is none.
    Items& items() const {
        if (!items_) items_ = std::make_shared<Items>();
        return *items_;
    }

    void add(T item) const { items().push_back(std::move(item)); }
    void addRange(const List& other) const {
        for (size_t i = 0, n = other.size(); i < n; i++) add(other[i]);
    }
    void insert(size_t at, T item) const {
        if (at > size()) raiseIndex(at, size());
        items().insert(items().begin() + ptrdiff_t(at), std::move(item));
    }
    void removeAt(size_t i) const { check(i), items_->erase(items_->begin() + ptrdiff_t(i)); }
    bool remove(const T& item) const {
        const int i = indexOf(item);
        if (i >= 0) removeAt(size_t(i));
        return i >= 0;
    }
    template <class F>
    int removeIf(F test) const {
        return items_ ? int(std::erase_if(*items_, test)) : 0;
    }
    void clear() const { items().clear(); }
    void reserve(size_t n) const { items().reserve(n); }

    int indexOf(const T& item) const {
        for (size_t i = 0; i < size(); i++)
            if ((*items_)[i] == item) return int(i);
        return -1;
    }
    bool contains(const T& item) const { return indexOf(item) >= 0; }
    // The first item that passes, or the type's empty value.
    template <class F>
    T find(F test) const {
        for (size_t i = 0; i < size(); i++)
            if (test((*items_)[i])) return (*items_)[i];
        return T();
    }
    template <class F>
    bool any(F test) const {
        for (size_t i = 0; i < size(); i++)
            if (test((*items_)[i])) return true;
        return false;
    }

    List copy() const { return items_ ? List(*items_) : List(); }
    bool sameAs(const List& o) const { return items_ == o.items_; }
    bool isNone() const { return !items_; }
    friend bool operator==(const List& l, std::nullptr_t) { return l.isNone(); }

    // Gives copies, which outlast whatever the loop does to the list; to change items in place, loop over items().
    struct Iterator {
        std::shared_ptr<Items> items;
        size_t i = 0;
        T operator*() const { return (*items)[i]; }
        Iterator& operator++() { return i++, *this; }
        bool operator==(std::nullptr_t) const { return !items || i >= items->size(); }
    };
    Iterator begin() const { return {items_}; }
    std::nullptr_t end() const { return nullptr; }

private:
    void check(size_t i) const {
        if (i >= size()) raiseIndex(i, size());
    }
    mutable std::shared_ptr<Items> items_;
};

template <class T>
List(std::vector<T>) -> List<T>;
