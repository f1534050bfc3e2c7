/*
 * A stack of spare objects: what is stored last is handed out first, and an empty stack makes a
 * new object instead. The reset action runs both on storing and on handing out, so it must bear
 * running twice in a row.
 */
#pragma once
#include <functional>
#include <vector>

// Keeps things that are not needed at present for the next time.
template <class T>
class ObjectPool {
public:
    using CreateFunc = std::function<T()>;
    using ResetAction = std::function<void(const T&)>;

    ObjectPool() = default;
    explicit ObjectPool(int poolSize, CreateFunc createFunc = nullptr, ResetAction resetAction = nullptr) {
        Init(poolSize, std::move(createFunc), std::move(resetAction));
    }

    // The callbacks are set before the stack is filled, since create() uses them. Calling it again
    // drops the spares kept so far.
    void Init(int poolSize, CreateFunc createFunc = nullptr, ResetAction resetAction = nullptr) {
        m_createFunc = std::move(createFunc);
        m_resetAction = std::move(resetAction);
        Clear();
        while (Count() < poolSize) m_objStack.push_back(create());
    }

    // The one stored last, made ready by the reset action, or a new one.
    T GetObject() {
        // New objects skip the reset action, so the create function has to deliver them ready for
        // use.
        if (m_objStack.empty()) return create();
        T obj = std::move(m_objStack.back());
        m_objStack.pop_back();
        reset(obj);
        return obj;
    }

    void Store(T obj) {
        if constexpr (requires { obj == nullptr; })
            if (obj == nullptr) return;
        reset(obj);
        m_objStack.push_back(std::move(obj));
    }

    void Clear() { m_objStack.clear(); }
    int Count() const { return int(m_objStack.size()); }
    const std::vector<T>& GetIter() const { return m_objStack; }

private:
    T create() const { return m_createFunc ? m_createFunc() : T(); }
    void reset(const T& obj) const {
        if (m_resetAction) m_resetAction(obj);
    }
    std::vector<T> m_objStack;
    CreateFunc m_createFunc;
    ResetAction m_resetAction;
};
