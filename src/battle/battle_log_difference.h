#pragma once
#include <string>
#include <string_view>

// Where two battle logs part: the turn, the entry, and both its forms. Empty when they are equal.
std::string battleLogDifference(std::string_view expected, std::string_view actual);
