#pragma once
#include <string>

// Gives the scene a message dialog that tests can read and answer.
void addDialog();
std::string dialogMessage();
void confirmDialog();
