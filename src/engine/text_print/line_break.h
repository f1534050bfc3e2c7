#pragma once

// Whether a line may end between two characters that follow each other.
bool mayBreakBetween(char32_t before, char32_t after);
