#pragma once
#include <string>

#include "engine/bundle/bundle.h"

// What battles need of the sample world, straight from its readable sources: for programs and tests that run without a
// content server. The scripts are there as long as this is.
class BattleWorld {
public:
    explicit BattleWorld(const std::string& folder = "sample");

private:
    Shared<Bundle> scripts;
};
