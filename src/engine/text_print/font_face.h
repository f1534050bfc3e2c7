#pragma once
#include <string>

struct FT_FaceRec_;

// One face of a font file, opened when its first character is asked for. A missing file has no characters.
class FontFace {
public:
    FontFace(std::string file, int index) : file_(std::move(file)), index_(index) {}
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    // The glyph's number; 0 when the face lacks the character.
    unsigned glyph(char32_t character);
    // The pen's way past a glyph, for a font size of 1.
    float advance(unsigned glyph);
    FT_FaceRec_* handle();

private:
    std::string file_;
    int index_;
    bool opened_ = false;
    FT_FaceRec_* face_ = nullptr;
};
