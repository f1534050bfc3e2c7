#include "engine/records/json_scanner.h"

#include <charconv>
#include <cmath>
#include <cstring>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

#include "engine/base/error.h"
#include "engine/base/utf8.h"

namespace {
constexpr int kMaxDepth = 200;

bool isDigit(char c) { return uint8_t(c - '0') < 10; }
}  // namespace

// The scanner relies on the 0 that ends every std::string.
JsonScanner::JsonScanner(const std::string& text)
    : begin_(text.data()), p_(text.data()), end_(text.data() + text.size()) {
    if (text.starts_with("\xEF\xBB\xBF")) p_ += 3;
}

void JsonScanner::fail(const char* expected) const {
    std::string message = std::string("JSON: ") + expected + " expected at byte " + std::to_string(p_ - begin_);
    if (*where) message += std::string(", field \"") + where + "\"";
    throw FormatError(message);
}

char JsonScanner::peek() {
    while (*p_ == ' ' || *p_ == '\n' || *p_ == '\r' || *p_ == '\t') p_++;
    return *p_;
}

void JsonScanner::expect(char c, const char* expected) {
    if (!take(c)) fail(expected);
}

bool JsonScanner::take(char c) {
    if (peek() != c || p_ == end_) return false;
    p_++;
    return true;
}

void JsonScanner::literal(std::string_view word) {
    if (!std::string_view(p_, size_t(end_ - p_)).starts_with(word)) fail("value");
    p_ += word.size();
}

void JsonScanner::enter() {
    if (++depth_ > kMaxDepth) fail("less nesting");
}

// To the next quote, backslash or control character; the final 0 is one.
const char* JsonScanner::findQuote(const char* q, char quote) const {
#ifdef __SSE2__
    const __m128i quotes = _mm_set1_epi8(quote), slashes = _mm_set1_epi8('\\'), controls = _mm_set1_epi8(0x1f);
    for (; end_ - q >= 16; q += 16) {
        const __m128i v = _mm_loadu_si128(reinterpret_cast<const __m128i*>(q));
        const __m128i hit = _mm_or_si128(_mm_or_si128(_mm_cmpeq_epi8(v, quotes), _mm_cmpeq_epi8(v, slashes)),
                                         _mm_cmpeq_epi8(_mm_max_epu8(v, controls), controls));
        if (const int mask = _mm_movemask_epi8(hit)) return q + __builtin_ctz(unsigned(mask));
    }
#endif
    while (*q != quote && *q != '\\' && uint8_t(*q) > 0x1f) q++;
    return q;
}

void JsonScanner::quoted(std::string& to) {
    if (!atQuote()) fail("text");
    const char quote = *p_++;
    to.clear();
    for (;;) {
        const char* stop = findQuote(p_, quote);
        to.append(p_, stop);
        p_ = stop;
        if (*p_ == quote) break;
        if (*p_ == '\\') {
            escape(to);
        } else if (p_ < end_ && (*p_ == '\n' || *p_ == '\t' || *p_ == '\r')) {
            to += *p_++;
        } else {
            fail("end of the text");
        }
    }
    p_++;
}

void JsonScanner::escape(std::string& to) {
    p_++;
    switch (const char c = *p_++) {
        case 'n': to += '\n'; return;
        case 't': to += '\t'; return;
        case 'r': to += '\r'; return;
        case 'b': to += '\b'; return;
        case 'f': to += '\f'; return;
        case '"':
        case '\'':
        case '\\':
        case '/': to += c; return;
        case 'u': break;
        default: p_--; fail("escape sequence");
    }
    unsigned c = hex4();
    if (c >= 0xD800 && c < 0xDC00 && p_[0] == '\\' && p_[1] == 'u') {
        const char* back = p_;
        p_ += 2;
        const unsigned low = hex4();
        if (low >= 0xDC00 && low < 0xE000)
            c = 0x10000 + ((c - 0xD800) << 10) + (low - 0xDC00);
        else
            p_ = back;
    }
    appendUtf8(to, char32_t(c));
}

unsigned JsonScanner::hex4() {
    unsigned value = 0;
    if (end_ - p_ < 4) fail("four hexadecimal digits");
    const auto r = std::from_chars(p_, p_ + 4, value, 16);
    if (r.ptr != p_ + 4) fail("four hexadecimal digits");
    p_ += 4;
    return value;
}

bool JsonScanner::takeKey(std::string_view guess) {
    const size_t n = guess.size();
    if (size_t(end_ - p_) < n + 2 || p_[0] != '"' || p_[n + 1] != '"' || std::memcmp(p_ + 1, guess.data(), n))
        return false;
    p_ += n + 2;
    return true;
}

bool JsonScanner::parseNumber(std::string_view text, Number& to) {
    const char* const end = text.data() + text.size();
    to.token = text;
    auto r = std::from_chars(text.data(), end, to.integer);
    if (r.ec == std::errc() && r.ptr == end) return to.whole = true;
    r = std::from_chars(text.data(), end, to.real);
    if (r.ec != std::errc() || r.ptr != end || !std::isfinite(to.real)) return false;
    to.whole = false;
    return true;
}

JsonScanner::Number JsonScanner::number() {
    Number n;
    peek();
    const char* q = p_ + (*p_ == '-');
    if (!isDigit(*q)) fail("value");
    uint64_t value = 0;
    const char* const digits = q;
    while (isDigit(*q)) value = value * 10 + uint64_t(*q++ - '0');
    if (*q != '.' && (*q | 32) != 'e' && q - digits < 19) {
        n.integer = *p_ == '-' ? -int64_t(value) : int64_t(value);
        n.token = {p_, size_t(q - p_)};
    } else {
        while (isDigit(*q) || *q == '.' || *q == '-' || *q == '+' || (*q | 32) == 'e') q++;
        if (!parseNumber({p_, size_t(q - p_)}, n)) fail("number");
    }
    p_ = q;
    return n;
}

void JsonScanner::skip() {
    switch (const char c = peek()) {
        case '"':
        case '\'':
            for (p_ = findQuote(p_ + 1, c); *p_ != c; p_ = findQuote(p_, c)) {
                if (p_ >= end_) fail("end of the text");
                p_ += *p_ == '\\' && p_ + 1 < end_ ? 2 : 1;
            }
            p_++;
            return;
        case '{':
        case '[': {
            const char close = c == '{' ? '}' : ']';
            p_++;
            if (take(close)) return;
            enter();
            do {
                if (close == '}') {
                    if (!atQuote()) fail("name");
                    skip();
                    expect(':', "':'");
                }
                skip();
            } while (take(','));
            leave();
            expect(close, close == '}' ? "',' or '}'" : "',' or ']'");
            return;
        }
        case 't': return literal("true");
        case 'f': return literal("false");
        case 'n': return literal("null");
        default: number();
    }
}
