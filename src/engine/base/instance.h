#pragma once
#include <memory>

#include "engine/base/reset.h"

// The process's one T, made at its first use; tests begin with a new one.
//   static Settings* GetInstance() { return instanceOf<Settings>(); }
template <class T>
T* instanceOf() {
    static std::unique_ptr<T> instance;
    static const ResetStep reset([] { instance = nullptr; });
    if (!instance) instance = std::make_unique<T>();
    return instance.get();
}
