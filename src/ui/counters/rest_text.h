#pragma once
#include <string>

#include "engine/time/time_span.h"

// The two largest units of what is left: "2d 04h", "3h 05m", "4m 09s".
std::string restText(TimeSpan rest);
