#pragma once
#include <string>

struct Player;

// What the program says of its player's belongings, beside the server's book; empty when both say the same.
// now: by the server's clock, in milliseconds.
std::string differenceFrom(const Player& book, int64_t now);
