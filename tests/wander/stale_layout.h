#pragma once
#include <string>

// The layout leaves out what did not change. Does all of it anew, and tells what then stands elsewhere; empty: nothing.
std::string staleLayout();
