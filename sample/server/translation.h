#pragma once
#include <string>

#include "sample/server/tables.h"

// A reply for a player of this language: what "server/Translation" knows is said in it. Names stay as they are.
std::string translated(std::string_view reply, const std::string& language, Tables& tables);
