#pragma once
#include "sample/server/call.h"

// Points that come back with time, such as "ap"; the table DefPoint tells how fast and how many.
namespace points {
constexpr const char* kFull = "You cannot hold more than this. Use some first!";

double now(Call& call, std::string_view key);
void add(Call& call, std::string_view key, double amount);
double room(Call& call, std::string_view key);  // how many more there may be
// Writes down what has come back: the client shows what is stored.
void refresh(Call& call);
// False when there are too few: the call is then refused.
bool spend(Call& call, std::string_view key, double amount);
}  // namespace points
