#pragma once

// One frame of the program: every part of the engine has its place in it.
void runFrame(double realSeconds);

// Ends the program after the running frame, with that code.
void quitProgram(int code = 0);
bool isQuitting();
int exitCode();
