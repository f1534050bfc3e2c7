#pragma once
#include <string>
#include <string_view>
#include <vector>

// "unknown field 'txet'; did you mean 'text'?"
std::string nearestMatch(std::string_view wrong, const std::vector<std::string>& known);
// The same for what differs in so many letters at the most.
std::string nearestMatch(std::string_view wrong, const std::vector<std::string>& known, size_t letters);
