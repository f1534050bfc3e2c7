#pragma once
#include <string_view>
#include <vector>

#include "engine/text_print/fonts.h"
#include "engine/text_print/markup.h"
#include "engine/text_print/text_symbol.h"

enum class TextAlign { Left, Center, Right };
// Where a line's text stands when a symbol makes the line taller.
enum class SymbolAlign { Top, Center, Bottom };

// All that decides where the characters of a text go.
struct TextFormat {
    float size = 24;
    float width = 0;  // longer lines wrap; 0: only "\n" ends a line
    Vec2 spacing;     // added after each character and each line
    TextAlign align = TextAlign::Left;
    bool bold = false;
    bool markup = true;
    const SymbolSource* symbols = nullptr;
    SymbolAlign symbolAlign = SymbolAlign::Top;

    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

// A text set in lines; measuring needs no display. Characters are counted as the text has them, marks included.
// The origin is the upper left corner and y points up, so lines have negative places.
class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextFormat& format);
    // With the largest font size up to the format's own that fits the box; its height may be 0, for any. A word is only
    // broken where the text would become far too small otherwise.
    static TextLayout shrunk(std::string_view text, TextFormat format, Vec2 box);
    // As much as fits the box, with "…" behind it when something is left out.
    static TextLayout cut(std::string_view text, const TextFormat& format, Vec2 box);

    struct Item {
        char32_t character;
        int at;  // number of the character in the text
        float x, advance;
        float size;  // of the font; smaller for raised and lowered characters
        FontGlyph glyph;
        int marks;        // index into marks()
        int symbol = -1;  // index into symbols()
    };
    struct Line {
        int from, end;  // characters; the end is that of the next line or of the text
        size_t firstItem, endItem;
        float top, height;  // top is 0 or negative
        float width;        // without blanks at the end
        float textShift;    // how far the text moves down in a line made taller by a symbol
    };

    Vec2 size() const { return size_; }
    float fontSize() const { return format_.size; }
    float lineHeight() const { return format_.size * 1.2f + format_.spacing.y; }
    const std::vector<Line>& lines() const { return lines_; }
    const std::vector<Item>& items() const { return items_; }
    const std::vector<TextMarks>& marks() const { return marks_; }
    const std::vector<TextSymbol>& symbols() const { return symbols_; }
    // Where a line's items end when only so many characters of the text are shown.
    size_t shownEnd(const Line& line, int characters) const;
    // Where the picture of an item that has one is drawn.
    Rect symbolArea(const Line& line, const Item& item) const;

    // A bar of no width in front of a character.
    Rect caret(int character) const;
    // The character in front of which a caret set at this point stands.
    int caretAt(Vec2 point) const;
    // What is drawn at the point; nullptr between and beside the characters.
    const Item* itemAt(Vec2 point) const;

private:
    friend class TextSetter;
    const Line* lineAt(float y) const;

    TextFormat format_;
    std::vector<Item> items_;
    std::vector<Line> lines_;
    std::vector<TextMarks> marks_;
    std::vector<TextSymbol> symbols_;
    Vec2 size_;
    bool breaksWords_ = false;
};
