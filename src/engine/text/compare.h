#pragma once
#include <string_view>

// All comparisons give a negative number, 0 or a positive one.

// The order of names and sort keys, the same on every device: blanks, punctuation, digits, letters without regard to
// case, then everything else. Texts that differ in case only: lower case first.
int compareText(std::string_view a, std::string_view b);

// The order of row names: whole 32-bit numbers first, by value, then the others as texts.
int compareNames(std::string_view a, std::string_view b);

// Numbers; not-a-number comes first, so that every list has one order.
template <class T>
int compareValues(T a, T b) {
    if (a < b) return -1;
    if (a > b) return 1;
    return int(a == a) - int(b == b);
}
