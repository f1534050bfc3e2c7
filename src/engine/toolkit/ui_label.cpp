#include "engine/toolkit/ui_label.h"

#include <cmath>

DEFINE_COMPONENT(UILabel)

template <class T>
void UILabel::reset(T& place, T value) {
    if (place == value) return;
    place = std::move(value);
    renewText();
}

void UILabel::renewText() {
    setFonts_ = wholeFonts_ = -1;
    markChanged();
}

void UILabel::text(Text text) {
    reset(text_, std::move(text));
    if (twin) twin->text(text_);
}
void UILabel::fontSize(int size) { reset(format_.size, float(size)); }
void UILabel::alignment(TextAlign align) { reset(format_.align, align); }
void UILabel::maxWidth(int width) { reset(maxWidth_, width); }
void UILabel::maxHeight(int height) { reset(maxHeight_, height); }
void UILabel::shrinks(bool on) { reset(shrinks_, on); }
void UILabel::ellipsis(bool on) { reset(ellipsis_, on); }
void UILabel::shownCharacters(int count) { change(paint_.characters, count < 0 ? INT_MAX : count); }
void UILabel::spacing(Vec2 spacing) { reset(format_.spacing, spacing); }
void UILabel::bold(bool on) { reset(format_.bold, on); }
void UILabel::markup(bool on) { reset(format_.markup, on); }
void UILabel::symbols(const SymbolSource* symbols) { reset(format_.symbols, symbols); }
void UILabel::symbolAlign(SymbolAlign align) { reset(format_.symbolAlign, align); }
void UILabel::gradient(bool on) { change(paint_.gradient, on); }
void UILabel::gradientTop(Color color) { change(paint_.top, color); }
void UILabel::gradientBottom(Color color) { change(paint_.bottom, color); }
void UILabel::effectStyle(TextEffect effect) { change(paint_.effect, effect); }
void UILabel::effectColor(Color color) { change(paint_.effectColor, color); }
void UILabel::effectDistance(Vec2 distance) { change(paint_.distance, distance); }

const TextLayout& UILabel::layout() const {
    const int wrapped = maxWidth_ && wholeWidth() > maxWidth_ ? maxWidth_ : 0;
    const int w = hasSetWidth() ? width() : wrapped;
    const int h = w && (shrinks_ || ellipsis_) ? hasSetHeight() ? height() : maxHeight_ : 0;
    if (w == setWidth_ && h == setHeight_ && setFonts_ == Fonts::revision()) return layout_;
    layout_ = layoutFor(w, h);
    setWidth_ = w;
    setHeight_ = h;
    setFonts_ = Fonts::revision();
    return layout_;
}

TextLayout UILabel::layoutFor(int width, int height) const {
    TextFormat format = format_;
    format.width = float(width);
    const Vec2 box{float(width), float(height)};
    if (ellipsis_ && width > 0) {
        constexpr float kSmallestCut = 0.8f;
        const Vec2 room = height > 0 ? box : Vec2(box.x, format.size * 1.2f + format.spacing.y);
        TextLayout whole(text_, format);
        const auto fits = [&] { return whole.size().x <= room.x && whole.size().y <= room.y; };
        while (shrinks_ && !fits() && format.size - 1 >= format_.size * kSmallestCut)
            format.size--, whole = TextLayout(text_, format);
        return fits() ? whole : TextLayout::cut(text_, format, room);
    }
    return shrinks_ && width > 0 ? TextLayout::shrunk(text_, format, box) : TextLayout(text_, format);
}

int UILabel::naturalWidth() const {
    if (maxWidth_) return std::min(maxWidth_, wholeWidth());
    return hasSetWidth() ? wholeWidth() : int(std::ceil(layout().size().x));
}

int UILabel::wholeWidth() const {
    if (wholeFonts_ != Fonts::revision()) wholeWidth_ = int(std::ceil(TextLayout(text_, format_).size().x));
    wholeFonts_ = Fonts::revision();
    return wholeWidth_;
}

int UILabel::naturalHeight() const { return int(std::ceil(layout().size().y)); }

// The pivot says at which edge a text stands that is lower than its rectangle.
Vec2 UILabel::textOrigin() const {
    const Rect a = area();
    return {a.x, a.top() - (a.height - layout().size().y) * (1 - pivot().y)};
}

void UILabel::paint(std::vector<WidgetQuads>& out) {
    TextPaint paint = paint_;
    paint.color = color();
    paint.effectColor.a *= color().a;
    std::vector<TextQuads> quads;
    paintText(layout(), paint, textOrigin(), quads);
    for (TextQuads& part : quads) out.push_back({part.texture, nullptr, std::move(part.quads)});
}
