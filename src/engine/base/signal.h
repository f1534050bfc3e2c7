#pragma once
#include <functional>
#include <vector>

#include "engine/base/log.h"

// Something many can listen to. Listeners may come and go while it runs; an error ends only the one listener.
template <class... Args>
class Signal {
public:
    int add(std::function<void(Args...)> listener) {
        listeners_.push_back({++lastId_, std::move(listener)});
        return lastId_;
    }
    void remove(int id) {
        std::erase_if(listeners_, [&](const auto& l) { return l.first == id; });
    }
    void clear() { listeners_.clear(); }

    void operator()(Args... args) {
        const auto running = listeners_;
        for (const auto& [id, listener] : running)
            if (isListening(id)) guarded([&] { listener(args...); });
    }

private:
    bool isListening(int id) const {
        for (const auto& l : listeners_)
            if (l.first == id) return true;
        return false;
    }
    std::vector<std::pair<int, std::function<void(Args...)>>> listeners_;
    int lastId_ = 0;
};
