#pragma once
#include <string>
#include <vector>

// The battle as a program of its own: client --battle ...  Gives the exit code.
int runBattleProgram(const std::vector<std::string>& arguments);
