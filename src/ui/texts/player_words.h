#pragma once
#include <string>
#include <string_view>

// What characters say to the player: "<name>" and "<title>" become the player's own.
std::string withPlayerWords(std::string_view text);
