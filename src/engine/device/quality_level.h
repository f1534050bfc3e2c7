#pragma once

// 1 is the full quality. 0 saves power: the picture changes half as often.
int qualityLevel();
void qualityLevel(int level);
double secondsPerFrame();
