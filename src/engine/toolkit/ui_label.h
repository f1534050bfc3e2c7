#pragma once
#include "engine/text/number.h"
#include "engine/text_print/text_painter.h"
#include "engine/toolkit/ui_widget.h"

// A text. Its rectangle is given, or follows the text.
class UILabel : public UIWidget {
    COMPONENT(UILabel, UIWidget)
public:
    enum class Overflow {
        Shrink,        // the text gets smaller until it fits the rectangle
        Clip,          // it keeps its size and wraps at the rectangle's width
        ResizeHeight,  // it wraps, and the rectangle gets as high as the text
        ResizeFreely,  // the rectangle gets as large as the text
    };

    const Text& text() const { return text_; }
    void text(Text text);
    template <class T>
        requires(std::is_arithmetic_v<T>)
    void text(T number) { text(Text(toText(number))); }

    int fontSize() const { return int(format_.size); }
    void fontSize(int size);
    TextAlign alignment() const { return format_.align; }
    void alignment(TextAlign align);
    Overflow overflow() const { return overflow_; }
    void overflow(Overflow overflow);
    Vec2 spacing() const { return format_.spacing; }
    void spacing(Vec2 spacing);
    bool bold() const { return format_.bold; }
    void bold(bool on);
    bool markup() const { return format_.markup; }
    void markup(bool on);
    const SymbolSource* symbols() const { return format_.symbols; }
    void symbols(const SymbolSource* symbols);

    // Top and bottom colour, multiplied with the widget's.
    bool gradient() const { return paint_.gradient; }
    void gradient(bool on);
    Color gradientTop() const { return paint_.top; }
    void gradientTop(Color color);
    Color gradientBottom() const { return paint_.bottom; }
    void gradientBottom(Color color);
    TextEffect effectStyle() const { return paint_.effect; }
    void effectStyle(TextEffect effect);
    Color effectColor() const { return paint_.effectColor; }
    void effectColor(Color color);
    Vec2 effectDistance() const { return paint_.distance; }
    void effectDistance(Vec2 distance);

    // The text as it stands in lines, and where its upper left corner is in the label's own space.
    const TextLayout& layout() const;
    Vec2 textOrigin() const;

    ACCESSORS(Text, text)
    ACCESSORS(int, fontSize)
    ACCESSORS(TextAlign, alignment)
    ACCESSORS(Overflow, overflow)
    ACCESSORS(Vec2, spacing)
    ACCESSORS(bool, bold)
    ACCESSORS(bool, markup)
    ACCESSORS(bool, gradient)
    ACCESSORS(Color, gradientTop)
    ACCESSORS(Color, gradientBottom)
    ACCESSORS(TextEffect, effectStyle)
    ACCESSORS(Color, effectColor)
    ACCESSORS(Vec2, effectDistance)

protected:
    void paint(std::vector<WidgetQuads>& out) override;
    void resolve() const override;

private:
    template <class T>
    void change(T& place, T value);

    Text text_;
    TextFormat format_;
    TextPaint paint_;
    Overflow overflow_ = Overflow::Shrink;

    // The text set in lines for a size of the rectangle, and with the fonts of one language.
    mutable TextLayout layout_;
    mutable bool isSet_ = false;
    mutable int setWidth_ = 0, setHeight_ = 0, setFonts_ = 0;
};
