#pragma once
#include <initializer_list>
#include <string>
#include <utility>

#include "engine/files/temp_folder.h"

// A fresh device whose program knows three languages (tc, en, and fr without texts of its own) and these captions.
class CaptionWorld : public TempFolder {
public:
    using Captions = std::initializer_list<std::pair<const char*, const char*>>;
    explicit CaptionWorld(Captions english = {});
};

void chooseLanguage(const std::string& tag);
