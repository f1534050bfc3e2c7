/*
 * Has TextSetter fill a layout and answers questions about it. shrunk and cut build whole trial
 * layouts and search by halves for the largest size or the longest part that fits, so they cost
 * several layouts. The other methods only read lines and items, from a character to its place or
 * from a point to its character. y points up, so lines follow each other with falling tops.
 */
#include "engine/text_print/text_layout.h"

#include <algorithm>

#include "engine/text/characters.h"
#include "engine/text_print/text_setter.h"

TextLayout::TextLayout(std::string_view text, const TextFormat& format) : format_(format) {
    TextSetter(*this).set(text);
}

TextLayout TextLayout::shrunk(std::string_view text, TextFormat format, Vec2 box) {
    constexpr float kSmallest = 8, kSmallestWhole = 0.6f;
    const auto fits = [&](const TextLayout& l) { return l.size().x <= box.x && (box.y <= 0 || l.size().y <= box.y); };
    const float full = format.size;
    // First without breaking words, down to 8 or 0.6 of the full size, whichever is larger; if
    // that fails, with broken words, down to 8.
    for (const bool keepsWords : {true, false}) {
        format.size = full;
        TextLayout layout(text, format);
        if (fits(layout) && !(keepsWords && layout.breaksWords_)) return layout;
        // In whole sizes; the smallest one stands even if it does not fit.
        int fitting = int(std::min(full, keepsWords ? std::max(kSmallest, full * kSmallestWhole) : kSmallest));
        int tooLarge = int(std::ceil(full));
        const auto isGood = [&](int size) {
            format.size = float(size);
            layout = TextLayout(text, format);
            return fits(layout) && !(keepsWords && layout.breaksWords_);
        };
        if (keepsWords && !isGood(fitting)) continue;
        // The full size has failed above, so it bounds the search. From 12 and 20, with 17 the
        // largest that fits, it tries 16, 18 and 17.
        while (tooLarge - fitting > 1) {
            const int middle = (fitting + tooLarge) / 2;
            (isGood(middle) ? fitting : tooLarge) = middle;
        }
        format.size = float(fitting);
        break;
    }
    // The last size tried may have been too large, so the layout is made again.
    return TextLayout(text, format);
}

TextLayout TextLayout::cut(std::string_view text, const TextFormat& format, Vec2 box) {
    const auto fits = [&](const TextLayout& l) { return l.size().x <= box.x && l.size().y <= box.y; };
    const TextLayout whole(text, format);
    if (fits(whole) || whole.items().empty()) return whole;
    const auto shortened = [&](size_t items) {
        std::string part(firstCharacters(text, whole.items()[items].at));
        // Drops the blanks before the "…"; a part of blanks alone becomes empty, as npos + 1 is 0.
        part.resize(part.find_last_not_of(" \n") + 1);
        return TextLayout(part + "…", format);
    };
    size_t fitting = 0, tooMany = whole.items().size();
    while (tooMany - fitting > 1) {
        const size_t middle = (fitting + tooMany) / 2;
        (fits(shortened(middle)) ? fitting : tooMany) = middle;
    }
    // With 0 items the "…" stands alone, whether it fits or not.
    return shortened(fitting);
}

size_t TextLayout::shownEnd(const Line& line, int characters) const {
    size_t end = line.endItem;
    while (end > line.firstItem && items_[end - 1].at >= characters) end--;
    return end;
}

Rect TextLayout::symbolArea(const Line& line, const Item& item) const {
    const TextSymbol& s = symbols_[size_t(item.symbol)];
    const float scale = s.scale(item.size);
    const float extent = (s.offset.y + s.height) * scale;
    // Half the symbolAlign is the share of the free height left above the symbol: a line of 20 and
    // an extent of 10 give 5 for a value of 1.
    const float down = (line.height - extent) * (float(format_.symbolAlign) / 2) + s.offset.y * scale;
    const float height = s.height * scale;
    return {item.x + s.offset.x * scale, line.top - down - height, s.width * scale, height};
}

Rect TextLayout::caret(int character) const {
    if (lines_.empty()) return {};
    // The line before the first one that starts later holds the character; beyond the end that is
    // the last line.
    const auto after = std::ranges::find_if(lines_, [&](const Line& l) { return l.from > character; });
    const Line& line = after == lines_.begin() ? lines_.front() : *(after - 1);
    const auto first = items_.begin() + ptrdiff_t(line.firstItem), end = items_.begin() + ptrdiff_t(line.endItem);
    const auto item = std::find_if(first, end, [&](const Item& i) { return i.at >= character; });
    const float height = format_.size * 1.2f;
    const float emptyX = format_.width * float(format_.align) / 2;
    // At the item, else behind the line's last one; an empty line follows the alignment.
    const float x = item != end ? item->x : first != end ? (end - 1)->x + (end - 1)->advance : emptyX;
    return {x, line.top - line.textShift - height, 0, height};
}

const TextLayout::Line* TextLayout::lineAt(float y) const {
    const auto below = std::ranges::find_if(lines_, [&](const Line& l) { return l.top < y; });
    return lines_.empty() ? nullptr : below == lines_.begin() ? &lines_.front() : &*(below - 1);
}

int TextLayout::caretAt(Vec2 point) const {
    const Line* line = lineAt(point.y);
    if (!line) return 0;
    // The left half of an item means the place before it, the right half the place after.
    for (size_t i = line->firstItem; i < line->endItem; i++)
        if (point.x < items_[i].x + items_[i].advance / 2) return items_[i].at;
    // In front of the blank or line end that separates the line from the next, if there is one.
    const bool hasItems = line->firstItem < line->endItem;
    // No blank or line end follows the text here, as when a line breaks between two Japanese
    // characters; end - 1 would be in front of the last one.
    const bool endsInText =
        hasItems && items_[line->endItem - 1].at == line->end - 1 && items_[line->endItem - 1].character != ' ';
    return line == &lines_.back() || endsInText ? line->end : line->end - 1;
}

const TextLayout::Item* TextLayout::itemAt(Vec2 point) const {
    const Line* line = lineAt(point.y);
    // lineAt takes the nearest line, so points outside its height are turned away here.
    if (!line || point.y > line->top || point.y < line->top - line->height) return nullptr;
    for (size_t i = line->firstItem; i < line->endItem; i++)
        if (point.x >= items_[i].x && point.x < items_[i].x + items_[i].advance) return &items_[i];
    return nullptr;
}
