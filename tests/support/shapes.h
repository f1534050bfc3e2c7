#pragma once
#include <string>

// A test failure for all that faultsOfScreen and longNames find on a phone, on a longer one with a notch, and on a
// tablet. With PICTURES in the environment it takes their pictures, as tools/pages wants them.
void checkEveryShape(const std::string& page, const std::string& language, int framesToSettle);
