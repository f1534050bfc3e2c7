#pragma once
#include <string>

// The address as it may be logged: without the values that identify the player.
std::string withoutIdentity(const std::string& address);
