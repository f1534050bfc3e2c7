#pragma once
#include "lobby/command_data.h"

struct Benefit;

// Where a bonus helps; a command of the type NONE when one cannot go there.
CommandData placeOf(const Benefit& benefit);
