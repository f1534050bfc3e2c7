#pragma once
#include <string>

// Makes the program's scenes known, each from its template "scenes/<name>", in the order of their build numbers.
void defineScenes();
// A scene that only shows one template file.
void defineShowScene(const std::string& file);
inline constexpr const char* kFirstScene = "Start";
