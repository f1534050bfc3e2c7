#pragma once
#include <coroutine>
#include <exception>
#include <type_traits>

#include "engine/base/ref.h"
#include "engine/task/wait.h"

// A resumable routine: a function that runs in steps, each ending at a wait.
//
//   Routine UIPanel::FadeIn(float duration) {
//       co_await Wait::frame();
//       co_await Move(duration);      // a nested routine; without a wait in it, it costs no frame
//   }
//
// Parameters are values or Refs, never references, pointers or string views: they would die before the routine.
// A lambda that is a routine captures nothing, for the same reason. A member routine ends with its object, whoever
// started it.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&& other) noexcept { return std::swap(handle_, other.handle_), *this; }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    // Runs to the next wait, also one inside a nested routine. False: the routine has ended.
    // An error that leaves the routine ends it and reaches the caller.
    bool step();
    // What the last step gave back; whoever steps by hand decides whether to apply it.
    const Wait& wait() const;
    bool ended() const;

private:
    explicit Routine(Handle handle) : handle_(handle) {}
    Handle handle_;
};

struct Routine::promise_type {
    // The outermost routine keeps the innermost running one (none: it has ended) and the current wait.
    promise_type* outermost = this;
    promise_type* parent = nullptr;
    promise_type* innermost = this;
    Wait wait;
    std::exception_ptr error;
    Ref<const Target> self;  // of a member routine

    promise_type() = default;
    template <class Self, class... Args>
        requires std::is_base_of_v<Target, std::remove_cvref_t<Self>>
    explicit promise_type(Self& owner, Args&...) : self(&owner) {}

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return outermost->innermost = parent, std::suspend_always(); }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    // Ends it from outside, as if it had raised the error itself.
    void fail(const char* why) {
        error = std::make_exception_ptr(GameError(why));
        outermost->innermost = parent;
    }

    std::suspend_always await_transform(Wait next) { return outermost->wait = std::move(next), std::suspend_always(); }

    struct Nested {
        Routine routine;
        bool await_ready() const { return routine.ended(); }
        void await_suspend(Handle caller) const;
        void await_resume() const;
    };
    Nested await_transform(Routine routine) { return {std::move(routine)}; }

    struct WhenDone {
        bool done;
        bool await_ready() const { return done; }
        void await_suspend(Handle) const {}
        void await_resume() const {}
    };
    template <Waitable T>
    WhenDone await_transform(T thing) {
        const bool done = isDone(thing);
        if (!done) outermost->wait = Wait::until([thing = std::move(thing)] { return isDone(thing); });
        return {done};
    }
    template <std::derived_from<Target> T>
    WhenDone await_transform(T& thing) {
        return await_transform(Ref<T>(thing));
    }
};
