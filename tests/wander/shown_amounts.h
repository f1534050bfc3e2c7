#pragma once
#include <string>

struct Player;

// What the header, the bag and all other places that show belongings say otherwise than the server's book; empty:
// nothing.
std::string wrongAmount(const Player& book);
