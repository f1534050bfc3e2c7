#pragma once
#include <string>
#include <string_view>

// A battle log for people: a line for each entry, with the names of units, skills and buffs.
std::string battleLogText(std::string_view log);
