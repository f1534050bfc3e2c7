/*
 * Fills a TextLayout in one pass over the text, taking at each place a symbol, a mark or a plain
 * character, in that order of preference. Symbols and characters become items at the pen through
 * add(), which remembers the last place where a break is allowed and calls wrap() once the line is
 * too wide. endLine() closes a line and resets the state for the next. Alignment comes at the very
 * end, because the widest line may be needed for it. A setter keeps its state and is meant for one
 * text.
 */
#include "engine/text_print/text_setter.h"

#include <algorithm>

#include "engine/base/utf8.h"
#include "engine/text_print/line_break.h"

namespace {
constexpr char32_t kSymbol = 0xFFFC;
constexpr float kScriptScale = 0.75f;

// Counts each UTF-8 byte that doesn't continue a character, that is, doesn't have the form
// 10xxxxxx.
int countCharacters(std::string_view text) {
    return int(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));
}

// From U+3000 on, where kana, ideographs and their punctuation begin.
bool isEastAsian(std::string_view text) {
    // U+3000 is E3 80 80 in UTF-8. Continuation bytes end at 0xBF, so they can't be taken for such
    // a first byte.
    return std::ranges::any_of(text, [](char c) { return uint8_t(c) >= 0xE3; });
}
}  // namespace

TextSetter::TextSetter(TextLayout& result) : out_(result), format_(result.format_) { takeMarks(); }

void TextSetter::set(std::string_view text) {
    const bool eastAsian = isEastAsian(text);
    for (std::string_view rest = text; !rest.empty();) {
        if (format_.symbols && takeSymbol(text, rest)) continue;
        const size_t before = rest.size();
        if (format_.markup && markup_.take(rest)) {
            // The mark's own characters are counted too, so that item numbers stay those of the
            // source text.
            at_ += countCharacters(text.substr(text.size() - before, before - rest.size()));
            takeMarks();
            continue;
        }
        size_t length = 0;
        const char32_t c = nextCharacter(rest, length);
        rest.remove_prefix(length);
        if (c == '\n') {
            // The newline gets a number but no item, and belongs to the line that it ends.
            endLine(out_.items_.size(), ++at_);
            continue;
        }
        const bool bold = format_.bold || out_.marks_.back().bold;
        const FontGlyph glyph = Fonts::glyph(c, {bold, eastAsian});
        add({c, at_++, 0, glyph.advance * fontSize(), fontSize(), glyph, int(out_.marks_.size()) - 1});
    }
    // Runs even without items: an empty text has one line, and a text ending in a newline has an
    // empty last one.
    endLine(out_.items_.size(), at_);
    alignLines();
}

float TextSetter::fontSize() const {
    return out_.marks_.back().script == TextMarks::Normal ? format_.size : format_.size * kScriptScale;
}

void TextSetter::takeMarks() { out_.marks_.push_back(markup_.marks()); }

bool TextSetter::takeSymbol(std::string_view text, std::string_view& rest) {
    const TextSymbol* symbol = format_.symbols->match(text, at_);
    if (!symbol || symbol->sequence.empty() || !rest.starts_with(symbol->sequence)) return false;
    const float size = fontSize(), advance = symbol->advance * symbol->scale(size);
    out_.symbols_.push_back(*symbol);
    add({kSymbol, at_, 0, advance, size, {}, int(out_.marks_.size()) - 1, int(out_.symbols_.size()) - 1});
    rest.remove_prefix(symbol->sequence.size());
    at_ += countCharacters(symbol->sequence);
    return true;
}

void TextSetter::add(TextLayout::Item item) {
    std::vector<TextLayout::Item>& items = out_.items_;
    // Must be decided before the item is pushed, while back() is still its neighbour; the new
    // item's index is then the possible start of the next line.
    if (items.size() > lineStart_ && mayBreakBetween(items.back().character, item.character)) breakAt_ = items.size();
    item.x = x_;
    x_ += item.advance + format_.spacing.x;
    items.push_back(item);
    const bool tooLong = format_.width > 0 && item.x + item.advance > format_.width + 0.01f;
    // Blanks may hang over the edge, and a line's only item stays even if it is too wide, as
    // moving it would leave an empty line.
    if (tooLong && item.character != ' ' && items.size() - lineStart_ > 1) wrap();
}

void TextSetter::wrap() {
    std::vector<TextLayout::Item>& items = out_.items_;
    const bool breaksWord = breakAt_ <= lineStart_;
    out_.breaksWords_ |= breaksWord;
    // Without a place to break, just the item that didn't fit moves on; otherwise everything from
    // the last allowed break does.
    const size_t next = breaksWord ? items.size() - 1 : breakAt_;
    const float shift = items[next].x;
    endLine(next, items[next].at);
    for (size_t i = next; i < items.size(); i++) items[i].x -= shift;
    // endLine() has set the pen to 0, but the moved items already stand on the new line, so the
    // pen goes behind them.
    x_ = items.back().x + items.back().advance + format_.spacing.x;
}

void TextSetter::endLine(size_t endItem, int endCharacter) {
    const float normal = out_.lineHeight();
    const float top = out_.lines_.empty() ? 0 : out_.lines_.back().top - out_.lines_.back().height;
    TextLayout::Line line{lineFrom_, endCharacter, lineStart_, endItem, top, normal, 0, 0};
    for (size_t i = lineStart_; i < endItem; i++) {
        const TextLayout::Item& item = out_.items_[i];
        if (item.character != ' ') line.width = item.x + item.advance;
        if (item.symbol < 0) continue;
        const TextSymbol& s = out_.symbols_[size_t(item.symbol)];
        line.height = std::max(line.height, (s.offset.y + s.height) * s.scale(item.size));
    }
    // The enum's values 0, 1 and 2 give none, half or all of the extra height.
    line.textShift = (line.height - normal) * (float(format_.symbolAlign) / 2);
    out_.lines_.push_back(line);
    out_.size_ = {std::max(out_.size_.x, line.width), line.height - top - format_.spacing.y};
    lineFrom_ = endCharacter;
    lineStart_ = breakAt_ = endItem;
    x_ = 0;
}

void TextSetter::alignLines() {
    if (format_.align == TextAlign::Left) return;
    const float room = format_.width > 0 ? format_.width : out_.size_.x;
    for (const TextLayout::Line& line : out_.lines_) {
        const float shift = (room - line.width) * (format_.align == TextAlign::Center ? 0.5f : 1.f);
        for (size_t i = line.firstItem; i < line.endItem; i++) out_.items_[i].x += shift;
    }
}
