#pragma once

// Makes the program's scenes known, each from its template "scenes/<name>", in the order of their build numbers.
void defineScenes();
inline constexpr const char* kFirstScene = "Start";
