#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/log.h"

// An action with 0 to 4 arguments that may be unset (calling it then does nothing) and may be joined
// from several: then an error is logged and ends only the one action. A running call is not affected by actions joined
// meanwhile.
// A lambda that touches a component belongs into On(this, ...): it then ends with the component.
template <class... Args>
class Callback {
    using Action = std::function<void(Args...)>;

public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class F>
        requires(std::invocable<F&, Args...> && !std::same_as<std::remove_cvref_t<F>, Callback>)
    Callback(F f) : actions_(std::make_shared<std::vector<Action>>(1, Action(std::move(f)))) {}

    void operator()(Args... args) const {
        const auto running = actions_;
        if (!running) return;
        if (running->size() == 1) return running->front()(args...);
        for (const Action& action : *running) guarded([&] { action(args...); });
    }
    explicit operator bool() const { return actions_ != nullptr; }
    friend bool operator==(const Callback& c, std::nullptr_t) { return !c.actions_; }

    Callback& operator+=(const Callback& more) {
        if (!more.actions_) return *this;
        auto joined = std::make_shared<std::vector<Action>>(actions_ ? *actions_ : std::vector<Action>());
        joined->insert(joined->end(), more.actions_->begin(), more.actions_->end());
        actions_ = joined;
        return *this;
    }

private:
    std::shared_ptr<const std::vector<Action>> actions_;
};
