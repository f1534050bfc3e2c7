#pragma once
#include <string>
#include <string_view>
#include <vector>

// "unknown field 'txet'; did you mean 'text'?"
std::string nearestMatch(std::string_view wrong, const std::vector<std::string>& known);
