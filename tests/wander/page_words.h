#pragma once
#include <map>
#include <string>

// What the open pages tell, by where it stands: texts and numbers, and what is on and off. Times are left out, since
// they pass.
using PageWords = std::map<std::string, std::string>;
PageWords pageWords();

// What two looks at the same page have in common.
PageWords common(const PageWords& a, const PageWords& b);

// The first thing that `a` tells otherwise than `b`; empty: nothing.
std::string differenceOf(const PageWords& a, const PageWords& b);
