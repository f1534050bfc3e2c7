#pragma once
#include "engine/base/map.h"

// An empty list or map, where none would mean something else:
//   List<int> ids = kEmpty;
struct Empty {
    template <class T>
    operator List<T>() const {
        List<T> list;
        list.clear();
        return list;
    }
    template <class K, class V>
    operator Map<K, V>() const {
        Map<K, V> map;
        map.clear();
        return map;
    }
};
inline constexpr Empty kEmpty;
