#pragma once
#include <string>

// Gives the client a static table or map file, enciphered as it comes from the server.
void addTable(const std::string& name, const std::string& json);
