/*
 * Keeps a text's layout and quads and redoes either only when something it was made from differs.
 * set must come before paint, which draws the layout it left.
 */
#include "engine/text_print/text_block.h"

#include "engine/text_print/glyphs.h"

const TextLayout& TextBlock::set(std::string_view text, const TextFormat& format) {
    if (isSet_ && fonts_ == Fonts::revision() && text_ == text && format_ == format) return layout_;
    text_ = text;
    format_ = format;
    fonts_ = Fonts::revision();
    layout_ = TextLayout(text_, format_);
    isSet_ = true;
    // The quads belong to the old layout, even if place and looks stay the same.
    isPainted_ = false;
    return layout_;
}

const std::vector<TextQuads>& TextBlock::paint(const TextPaint& paint, Vec2 upperLeft) {
    if (isPainted_ && scale_ == Glyphs::scale() && upperLeft_ == upperLeft && paint_ == paint) return quads_;
    paint_ = paint;
    upperLeft_ = upperLeft;
    scale_ = Glyphs::scale();
    quads_.clear();
    paintText(layout_, paint_, upperLeft_, quads_);
    isPainted_ = true;
    return quads_;
}
