#pragma once
#include <string>
#include <vector>

// What a player would stumble over on the screen as it is now: texts that are cut off, tiny or on top of each other;
// controls that are out of sight, under something else or smaller than a thumb; texts and controls behind a notch. What
// lies on a page below the topmost one does not count, nor what a list has scrolled away.
std::vector<std::string> faultsOfScreen();
