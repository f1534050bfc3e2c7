#include "engine/toolkit/ui_label.h"

#include <cmath>

DEFINE_COMPONENT(UILabel)

template <class T>
void UILabel::change(T& place, T value) {
    if (place == value) return;
    place = std::move(value);
    isSet_ = false;
    markChanged();
}

void UILabel::text(Text text) { change(text_, std::move(text)); }
void UILabel::fontSize(int size) { change(format_.size, float(size)); }
void UILabel::alignment(TextAlign align) { change(format_.align, align); }
void UILabel::overflow(Overflow overflow) { change(overflow_, overflow); }
void UILabel::spacing(Vec2 spacing) { change(format_.spacing, spacing); }
void UILabel::bold(bool on) { change(format_.bold, on); }
void UILabel::markup(bool on) { change(format_.markup, on); }
void UILabel::symbols(const SymbolSource* symbols) { change(format_.symbols, symbols); }
void UILabel::gradient(bool on) { change(paint_.gradient, on); }
void UILabel::gradientTop(Color color) { change(paint_.top, color); }
void UILabel::gradientBottom(Color color) { change(paint_.bottom, color); }
void UILabel::effectStyle(TextEffect effect) { change(paint_.effect, effect); }
void UILabel::effectColor(Color color) { change(paint_.effectColor, color); }
void UILabel::effectDistance(Vec2 distance) { change(paint_.distance, distance); }

void UILabel::resolve() const {
    if (isSet_ && setWidth_ == plainWidth() && setHeight_ == plainHeight() && setFonts_ == Fonts::revision()) return;
    TextFormat format = format_;
    format.width = overflow_ == Overflow::ResizeFreely ? 0 : float(plainWidth());
    if (overflow_ == Overflow::Shrink)
        layout_ = TextLayout::shrunk(text_, format, Vec2(float(plainWidth()), float(plainHeight())));
    else
        layout_ = TextLayout(text_, format);
    const int w = int(std::ceil(layout_.size().x)), h = int(std::ceil(layout_.size().y));
    if (overflow_ == Overflow::ResizeFreely) resolvedSize(w, h);
    if (overflow_ == Overflow::ResizeHeight) resolvedSize(plainWidth(), h);
    isSet_ = true;
    setWidth_ = plainWidth();
    setHeight_ = plainHeight();
    setFonts_ = Fonts::revision();
}

const TextLayout& UILabel::layout() const { return resolve(), layout_; }

// The pivot says at which edge a text stands that is lower than its rectangle.
Vec2 UILabel::textOrigin() const {
    const Rect a = area();
    return {a.x, a.top() - (a.height - layout_.size().y) * (1 - pivot().y)};
}

void UILabel::paint(std::vector<WidgetQuads>& out) {
    TextPaint paint = paint_;
    paint.color = color();
    paint.effectColor.a *= color().a;
    std::vector<TextQuads> quads;
    paintText(layout_, paint, textOrigin(), quads);
    for (TextQuads& part : quads) out.push_back({part.texture, nullptr, std::move(part.quads)});
}
