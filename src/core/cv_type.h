#pragma once

// What a character says a line for. The names are part of the voices' file names.
enum class CVType : int { stage = 1, attack = 2, home = 3, home_time = 4, home_sp = 5 };
