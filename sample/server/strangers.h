#pragma once
#include <string>

// The reply as a newer release would send it: each list has one more thing, of which no table knows.
std::string withStrangers(const std::string& json);
