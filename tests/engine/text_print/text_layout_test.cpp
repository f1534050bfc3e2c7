/*
 * Checks how text becomes lines of placed items, without drawing anything. TextLayout reads marks
 * and symbols, breaks lines at a width, cuts or shrinks to an area, and converts between
 * characters and points. Coordinates start at the upper left with y falling, so at size 20 each
 * plain line lies 24 lower than the one before. Expected widths rest on an ideograph being as wide
 * as the font size.
 */
#include "engine/text_print/text_layout.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/text_print/font_face.h"
#include "engine/text_print/glyphs.h"

namespace {
// The text as it is broken into lines, "|" between them.
std::string broken(std::string_view text, float width, bool markup = true) {
    const TextLayout layout(text, {.size = 20, .width = width, .markup = markup});
    std::string result;
    for (const TextLayout::Line& line : layout.lines()) {
        // The bar goes before each line that does not start at item 0. Line breaks are not items
        // themselves, so a final one shows up as a bar with nothing behind it.
        if (line.firstItem) result += '|';
        for (size_t i = line.firstItem; i < line.endItem; i++) appendUtf8(result, layout.items()[i].character);
    }
    return result;
}

// Shows "[#wide]" as a picture twice as wide as high.
struct Smileys : SymbolSource {
    TextSymbol wide{"[#wide]", nullptr, {}, 100, 50, 100, {0, 0}};
    const TextSymbol* match(std::string_view text, int character) const override {
        // The position is an offset into the whole text and must not lie beyond its end, where
        // substr throws. The result points into this object, which therefore has to outlive its
        // use.
        return text.substr(size_t(character)).starts_with(wide.sequence) ? &wide : nullptr;
    }
};
}  // namespace

TEST(TextLayout, BreaksLinesWhereReadersExpectIt) {
    // Three ideographs fill a width of 60. With a full stop as fourth character, the third moves
    // down with it, giving two, then three with the stop. A word wider than the line is broken
    // inside, and "+7" stays in one piece.
    const struct {
        const char *text, *lines;
        float width;
    } cases[] = {
        {"one two three", "one |two |three", 60},
        {"one\ntwo\n", "one|two|", 100},
        {"one two +7", "one |two +7", 90},
        {"incomprehensible", "incom|prehe|nsible", 62},
        {"一二三四五六", "一二三|四五六", 60},
        {"一二三。四五", "一二|三。四|五", 60},  // never begins with a full stop
        {"一二「三四」", "一二|「三|四」", 60},  // never ends with an opening bracket
        {"一二abc三", "一二|abc三", 62},
        {"[ff0000]一二[-]三四", "一二三|四", 60},  // marks take no room
    };
    for (const auto& c : cases) EXPECT_EQ(broken(c.text, c.width), c.lines) << c.text;
}

TEST(TextLayout, CutsToWhatFits) {
    const TextFormat format{.size = 20};
    const auto shown = [&](const char* text) {
        // At a height of 30 one line of 24 fits and a second does not, so "one" ends in dots.
        // Breaks alone leave nothing to show, not even dots.
        const TextLayout layout = TextLayout::cut(text, format, {100, 30});
        std::string all;
        for (const TextLayout::Item& item : layout.items()) appendUtf8(all, item.character);
        return all;
    };
    EXPECT_EQ(shown("short"), "short");
    EXPECT_EQ(shown("one\ntwo"), "one…");
    EXPECT_EQ(shown("\n\n\n"), "");
}

TEST(TextLayout, ReadsMarksAndLeavesOtherBracketsAlone) {
    // A width of 0 turns wrapping off. Known marks vanish; unknown, empty or unclosed brackets
    // remain as text.
    EXPECT_EQ(broken("[b]a[/b] [u]b[/u] [00ff00]c[-] [d] [] [-", 0), "a b c [d] [] [-");
    EXPECT_EQ(broken("[b]a", 0, false), "[b]a");
    const TextLayout layout("a[ff0000]b[00ff0080]c[-]d[-]e[-]f[url=x:1]g", {});
    // Items hold an index into the list of marks. The lambda returns a copy of the entry.
    const auto marks = [&](size_t i) { return layout.marks()[size_t(layout.items()[i].marks)]; };
    EXPECT_EQ(marks(0).color, std::nullopt);
    EXPECT_EQ(marks(1).color, Color(1, 0, 0));
    EXPECT_EQ(marks(2).color, Color::bytes(0, 255, 0, 128));
    // Colours nest: the first closing mark returns from green to red, the second to no colour. The
    // third has nothing left to close and changes nothing.
    EXPECT_EQ(marks(3).color, Color(1, 0, 0));
    EXPECT_EQ(marks(5).color, std::nullopt);
    EXPECT_EQ(marks(6).link, "x:1");
}

TEST(TextLayout, MeasuresWithoutADisplay) {
    const TextLayout one("一二", {.size = 20}), wide("一二\n三", {.size = 20, .spacing = {5, 6}});
    EXPECT_FLOAT_EQ(one.size().x, 40);
    EXPECT_FLOAT_EQ(one.size().y, 24);
    // Spacing lies between characters and between lines, not after the last: 20 + 5 + 20 wide and
    // 24 + 6 + 24 high.
    EXPECT_FLOAT_EQ(wide.size().x, 45);
    EXPECT_FLOAT_EQ(wide.size().y, 54);
    EXPECT_FLOAT_EQ(TextLayout("…一", {.size = 20}).size().x, 40) << "dots are wide beside ideographs";
    EXPECT_LT(TextLayout("…a", {.size = 20}).size().x, 32);
    EXPECT_FLOAT_EQ(TextLayout("", {.size = 20}).size().x, 0);
    const TextLayout fitted = TextLayout::shrunk("一二三四五六七八", {.size = 40}, {200, 100});
    // Without a width in the format the text stays on one line, so eight ideographs share 200 and
    // get 25 each.
    EXPECT_FLOAT_EQ(fitted.fontSize(), 25);
}

TEST(TextLayout, CaretAndHitAgreeWithTheCharacters) {
    const TextLayout layout("一二\n\n三四[b]五", {.size = 20, .width = 45});
    const struct {
        int character;
        float x;
        int line;
    } carets[] = {{0, 0, 0}, {1, 20, 0}, {2, 40, 0}, {3, 0, 1}, {4, 0, 2}, {5, 20, 2}, {9, 0, 3}, {10, 20, 3}};
    for (const auto& c : carets) {
        const Rect caret = layout.caret(c.character);
        EXPECT_FLOAT_EQ(caret.x, c.x) << c.character;
        EXPECT_FLOAT_EQ(caret.top(), float(c.line) * -24) << c.character;
        // Points slightly right of the caret, so the nearest position is this one and the way back
        // must give the same character.
        EXPECT_EQ(layout.caretAt({c.x + 1, caret.center().y}), c.character);
    }
    // caretAt settles on the nearest position even far outside, while itemAt gives null where no
    // item lies.
    EXPECT_EQ(layout.caretAt({-50, 500}), 0);
    EXPECT_EQ(layout.itemAt({25, -10})->character, U'二');
    EXPECT_EQ(layout.itemAt({45, -10}), nullptr);
    EXPECT_EQ(layout.itemAt({5, -500}), nullptr);
}

TEST(TextLayout, SymbolsTakeTheirRoomAndRaiseTheirLine) {
    Smileys smileys;
    TextFormat format{.size = 20, .symbols = &smileys};
    const TextLayout plain("a[#wide]b[#no]", format);
    // The letter, the picture, the second letter and the five characters of the unmatched "[#no]"
    // make eight items. The picture is one item but spans 7 characters, so the next item is at 8.
    ASSERT_EQ(plain.items().size(), 8u);
    EXPECT_FLOAT_EQ(plain.items()[2].x - plain.items()[1].x, 32);
    EXPECT_EQ(plain.items()[2].at, 8);
    EXPECT_FLOAT_EQ(plain.symbolArea(plain.lines()[0], plain.items()[1]).top(), 0);

    smileys.wide.offset.y = 50;  // now 32 high, 8 more than the line
    for (const auto& [align, textShift] :
         {std::pair(SymbolAlign::Top, 0.f), {SymbolAlign::Center, 4.f}, {SymbolAlign::Bottom, 8.f}}) {
        // The line grows from 24 to 32, and the alignment decides how much of the extra 8 lies
        // above the text: none, half or all. The picture fills the whole height each time, and the
        // next line starts at -32.
        format.symbolAlign = align;
        const TextLayout tall("[#wide]\nb", format);
        EXPECT_FLOAT_EQ(tall.lines()[0].textShift, textShift);
        EXPECT_FLOAT_EQ(tall.lines()[1].top, -32);
        EXPECT_FLOAT_EQ(tall.symbolArea(tall.lines()[0], tall.items()[0]).y, -32);
    }
}

TEST(FontFace, AMissingFileHasNoCharactersAndIsNamedOnce) {
    const LogCapture log;
    FontFace face("/no/such/font.ttf", 0);
    EXPECT_EQ(face.glyph('a'), 0u);
    EXPECT_EQ(face.advance(3), 0);
    // Both calls above had to do without the file, yet one error is logged.
    EXPECT_EQ(log.count(LogLevel::Error), 1);
    EXPECT_TRUE(log.contains("/no/such/font.ttf"));
    EXPECT_FALSE(Glyphs::image({&face, 3, 1}, 20, 0).texture);
}
