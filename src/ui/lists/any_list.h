#pragma once
#include "engine/base/list.h"

// A shared list whose items may be of any type.
class AnyList {
    struct Held {
        virtual ~Held() = default;
        virtual int count() const = 0;
        virtual bool isNone(int i) const = 0;
    };
    template <class T>
    struct HeldList : Held {
        explicit HeldList(List<T> list) : list(std::move(list)) {}
        int count() const override { return list.count(); }
        bool isNone(int i) const override {
            if constexpr (requires(const T& item) { item == nullptr; }) return list[size_t(i)] == nullptr;
            return false;
        }
        List<T> list;
    };

public:
    AnyList() = default;
    template <class T>
    AnyList(List<T> list) {
        if (!list.isNone()) held_ = std::make_shared<HeldList<T>>(std::move(list));
    }

    int count() const { return held_ ? held_->count() : 0; }
    bool isNone(int i) const { return held_->isNone(i); }  // the item
    bool isNone() const { return !held_; }                 // the list

    // The list itself; none when its items are of another type.
    template <class T>
    List<T> as() const {
        const auto held = std::dynamic_pointer_cast<const HeldList<T>>(held_);
        return held ? held->list : List<T>();
    }

private:
    std::shared_ptr<const Held> held_;
};
