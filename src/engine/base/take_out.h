#pragma once
#include <utility>
#include <vector>

// Removes the items that pass and gives them back; both sides keep their order.
template <class T, class F>
std::vector<T> takeOut(std::vector<T>& from, F test) {
    std::vector<T> taken;
    size_t kept = 0;
    for (size_t i = 0; i < from.size(); i++) {
        if (test(from[i]))
            taken.push_back(std::move(from[i]));
        else if (kept++ != i)
            from[kept - 1] = std::move(from[i]);
    }
    from.erase(from.begin() + ptrdiff_t(kept), from.end());
    return taken;
}
