#pragma once
#include <string>

// A text among the assets: captions, story and battle scripts.
struct TextAsset {
    std::string text;
};
