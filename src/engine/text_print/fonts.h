#pragma once
#include <string_view>

class FontFace;

// A character as the fonts have it. Faces live until the end of the program.
struct FontGlyph {
    FontFace* face = nullptr;  // none: nothing to draw
    unsigned index = 0;
    float advance = 0;  // for a font size of 1
};

// Which face has a character first. Quotes, dashes and dots are wide in East Asian texts and narrow elsewhere.
struct FontStyle {
    bool bold = false, eastAsian = false;
};

// The faces that draw all texts. A character comes from the first one that has it.
class Fonts {
public:
    // Which forms the characters take that Chinese, Japanese and Korean share: "ja", "ko", "zh-Hans", "zh-Hant".
    static void language(std::string_view code);
    // Another number whenever characters may look different from before.
    static int revision();
    static FontGlyph glyph(char32_t character, FontStyle style);
};
