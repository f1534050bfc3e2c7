/*
 * Decides where lines may end, by a row of tests whose order matters: blanks, then hyphens, then
 * the two lists for East Asian text.
 */
#include "engine/text_print/line_break.h"

#include <string_view>

namespace {
constexpr std::u32string_view kNeverFirst =
    U"!%),.:;?]}"
    U"¢°’”‥…—、。々〉》」』】〕〗〞・ーぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ！％），．：；？］｝～｡｣､･";
constexpr std::u32string_view kNeverLast = U"#$([{‘“£¥〈《「『【〔〖〝＃＄（［｛￡￥｢";

// Characters that are written without blanks between words.
bool standsAlone(char32_t c) { return c >= 0x2E80; }
bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }
}  // namespace

bool mayBreakBetween(char32_t before, char32_t after) {
    if (after == ' ') return false;
    if (before == ' ') return after != '+';  // "Health +20" is one thing
    if (before == '-') return !isDigit(after);
    // Letters of one word stay together; "日本" may part, but "日。" may not, as "。" is in the first
    // list.
    if (!standsAlone(before) && !standsAlone(after)) return false;
    return kNeverFirst.find(after) == std::u32string_view::npos && kNeverLast.find(before) == std::u32string_view::npos;
}
