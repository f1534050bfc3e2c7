#pragma once
#include "engine/text_print/text_painter.h"

// What a label keeps: its text is set anew only when the text or its format changed, and painted anew only when its
// looks or its place changed. Both may be asked for every frame.
class TextBlock {
public:
    const TextLayout& set(std::string_view text, const TextFormat& format);
    const std::vector<TextQuads>& paint(const TextPaint& paint, Vec2 upperLeft);
    // After a change that the arguments do not show, such as other symbols.
    void renew() { isSet_ = isPainted_ = false; }

private:
    std::string text_;
    TextFormat format_;
    TextLayout layout_;
    int fonts_ = 0;
    bool isSet_ = false;

    TextPaint paint_;
    Vec2 upperLeft_;
    float scale_ = 0;
    std::vector<TextQuads> quads_;
    bool isPainted_ = false;
};
