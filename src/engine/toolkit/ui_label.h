#pragma once
#include "engine/text/number.h"
#include "engine/text_print/text_painter.h"
#include "engine/toolkit/ui_widget.h"

// A text. It is as large as the text needs; with a width it wraps, and gets smaller rather than break a word; with a
// height too it gets smaller until all of it fits.
class UILabel : public UIWidget {
    COMPONENT(UILabel, UIWidget)
public:
    const Text& text() const { return text_; }
    void text(Text text);
    template <class T>
        requires(std::is_arithmetic_v<T>)
    void text(T number) {
        text(Text(toText(number)));
    }

    SLOT(UILabel, twin);  // gets the same text, for another look of it

    int fontSize() const { return int(format_.size); }
    void fontSize(int size);
    TextAlign alignment() const { return format_.align; }
    void alignment(TextAlign align);
    // Where it has no width of its own, a longer text wraps; 0: it never does.
    int maxWidth() const { return maxWidth_; }
    void maxWidth(int width);
    // Where it has no height of its own, a longer text gets smaller; 0: it becomes as high as it needs.
    int maxHeight() const { return maxHeight_; }
    void maxHeight(int height);
    bool shrinks() const { return shrinks_; }
    void shrinks(bool on);  // false: it keeps its size where it does not fit
    bool ellipsis() const { return ellipsis_; }
    void ellipsis(bool on);  // for names: they shrink a little, then end in "…"; where a row lacks room they give way
    // While a text writes itself, its lines stand as they will in the end. -1: all are shown.
    int shownCharacters() const { return paint_.characters == INT_MAX ? -1 : paint_.characters; }
    void shownCharacters(int count);
    Vec2 spacing() const { return format_.spacing; }
    void spacing(Vec2 spacing);
    bool bold() const { return format_.bold; }
    void bold(bool on);
    bool markup() const { return format_.markup; }
    void markup(bool on);
    const SymbolSource* symbols() const { return format_.symbols; }
    void symbols(const SymbolSource* symbols);
    SymbolAlign symbolAlign() const { return format_.symbolAlign; }
    void symbolAlign(SymbolAlign align);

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
    ACCESSORS(int, maxWidth)
    ACCESSORS(int, maxHeight)
    ACCESSORS(bool, shrinks)
    ACCESSORS(bool, ellipsis)
    ACCESSORS(int, shownCharacters)
    ACCESSORS(Vec2, spacing)
    ACCESSORS(bool, bold)
    ACCESSORS(bool, markup)
    ACCESSORS(SymbolAlign, symbolAlign)
    ACCESSORS(bool, gradient)
    ACCESSORS(Color, gradientTop)
    ACCESSORS(Color, gradientBottom)
    ACCESSORS(TextEffect, effectStyle)
    ACCESSORS(Color, effectColor)
    ACCESSORS(Vec2, effectDistance)

protected:
    void paint(std::vector<WidgetQuads>& out) override;
    // False: somebody else draws them.
    void paintsSymbols(bool on) { change(paint_.symbols, on); }
    // To be called when the same text would now be set in another way.
    void renewText();
    int naturalWidth() const override;
    int naturalHeight() const override;

private:
    template <class T>
    void reset(T& place, T value);
    int wholeWidth() const;  // without wrapping
    TextLayout layoutFor(int width, int height) const;

    Text text_;
    TextFormat format_;
    TextPaint paint_;
    bool shrinks_ = true, ellipsis_ = false;
    int maxWidth_ = 0, maxHeight_ = 0;

    // The text set in lines for one size of the rectangle, and with the fonts of one language.
    mutable TextLayout layout_;
    mutable int setWidth_ = 0, setHeight_ = 0, setFonts_ = -1;
    mutable int wholeWidth_ = 0, wholeFonts_ = -1;
};
