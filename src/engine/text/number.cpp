/*
 * Turns numbers into texts and back, independent of the locale. For a pattern, digitsOf splits the
 * number into decimal digits around the point, round fits the fraction to the places of the
 * pattern, and fillWhole and fillFraction lay the digits into it. Patterns starting with "X"
 * bypass these steps. All reading of numbers goes through parse, which sets the result only on
 * success.
 */
#include "engine/text/number.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/text/text_tools.h"

namespace {
template <class T>
std::string general(T n, int digits) {
    if (std::isnan(n)) return "NaN";
    if (std::isinf(n)) return n < 0 ? "-Infinity" : "Infinity";
    // Catches negative zero too, which to_chars would write as "-0".
    if (n == 0) return "0";
    char buffer[40];
    const auto end = std::to_chars(buffer, buffer + sizeof buffer, n, std::chars_format::general, digits).ptr;
    for (char* c = buffer; c != end; c++)
        if (*c == 'e') *c = 'E';
    return std::string(buffer, end);
}

// A decimal number as its digits, before and after the point.
struct Digits {
    bool negative;
    std::string whole;  // without leading zeros
    std::string fraction;
};

Digits digitsOf(int64_t n) {
    std::string whole = std::to_string(n);
    // The sign is cut from the text because the lowest int64_t cannot be negated.
    if (n < 0) whole.erase(0, 1);
    return {n < 0, n == 0 ? "" : whole, ""};
}

// The scientific form gives digits and exponent. At precision 7, 1234.5 is "1.234500e+03": the
// point goes behind four digits, leaving "1234" and "500". For 0.05 the exponent is -2, so one
// zero goes before the digits.
Digits digitsOf(double n, int precision) {
    char buffer[40];
    const double size = std::abs(n);
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, size, std::chars_format::scientific, precision - 1).ptr;
    const std::string_view text(buffer, size_t(end - buffer));
    const size_t mark = text.find('e');
    int exponent = 0;
    // The exponent may read "+03"; from_chars alone would refuse the plus, which parseNumber
    // drops.
    parseNumber(text.substr(mark + 1), exponent);
    std::string digits(text.substr(0, mark));
    digits.erase(1, 1);
    if (size == 0) return {false, "", ""};
    if (exponent < 0) return {n < 0, "", std::string(size_t(-exponent - 1), '0') + digits};
    const size_t point = size_t(exponent) + 1;
    if (digits.size() < point) digits.append(point - digits.size(), '0');
    return {n < 0, digits.substr(0, point), digits.substr(point)};
}

void round(Digits& d, size_t decimals) {
    // Decided before resize cuts the digit off.
    const bool up = decimals < d.fraction.size() && d.fraction[decimals] >= '5';
    d.fraction.resize(decimals, '0');
    // The carry runs from the fraction into the whole part: 9.96 with one decimal turns "9" and
    // "9" into zeros, and the "1" put in front makes 10.0.
    for (std::string* part : {&d.fraction, &d.whole}) {
        if (!up) return;
        for (size_t i = part->size(); i-- > 0;) {
            if ((*part)[i] != '9') return void((*part)[i]++);
            (*part)[i] = '0';
        }
    }
    d.whole.insert(0, 1, '1');
}

bool isDigitMark(char c) { return c == '0' || c == '#'; }
size_t marks(std::string_view pattern) { return size_t(std::count_if(pattern.begin(), pattern.end(), isDigitMark)); }

std::string fillWhole(const std::string& digits, std::string_view pattern) {
    std::string out;
    size_t places = marks(pattern), at = 0;
    const size_t comma = pattern.find(',');
    // A comma groups only with digit places on both sides; otherwise it is a literal.
    const bool isGrouped =
        comma != pattern.npos && marks(pattern.substr(0, comma)) > 0 && marks(pattern.substr(comma)) > 0;
    const auto add = [&](char digit, size_t following) {
        out += digit;
        // A comma follows when the digits still to come are a multiple of three: 1234567 by "#,0"
        // gives "1,234,567".
        if (isGrouped && following > 0 && following % 3 == 0) out += ',';
    };
    bool started = false;
    for (const char c : pattern) {
        if (!isDigitMark(c)) {
            if (!isGrouped || c != ',') out += c;
            continue;
        }
        // The first place takes all that have no own one.
        for (; digits.size() - at > places; at++) add(digits[at], digits.size() - at - 1);
        // With fewer digits left than places, this place has none of its own: 7 in "000" gets two
        // zeros first.
        const bool hasDigit = digits.size() - at == places;
        // Once something is written, later "#" places give zeros too, so 7 by "0##" is "007".
        started = started || hasDigit || c == '0';
        places--;
        if (started) add(hasDigit ? digits[at++] : '0', places);
    }
    return out;
}

std::string fillFraction(const std::string& digits, std::string_view pattern) {
    std::string out;
    const std::string_view required = pattern.substr(0, pattern.rfind('0') + 1);
    // Enough digits for the last one that is not zero and for the last "0" of the pattern: by
    // "0.0#", 1.5 stays "1.5" and 2 becomes "2.0".
    const size_t needed = std::max(digits.find_last_not_of('0') + 1, marks(required));
    bool started = false;
    size_t at = 0;
    for (const char c : pattern) {
        if (!isDigitMark(c)) {
            out += c;
        } else if (at < needed) {
            // The point waits for the first digit, so 3 by "0.##" is "3".
            if (!started) out += '.';
            started = true;
            out += digits[at++];
        }
    }
    return out;
}

std::string fill(Digits d, std::string_view pattern) {
    const size_t point = std::min(pattern.find('.'), pattern.size());
    const std::string_view fraction = pattern.substr(std::min(point + 1, pattern.size()));
    round(d, marks(fraction));
    // Checked after rounding, so that -0.004 by "0.00" gives "0.00" without a sign.
    const bool isZero = d.whole.empty() && d.fraction.find_first_not_of('0') == std::string::npos;
    return (d.negative && !isZero ? "-" : "") + fillWhole(d.whole, pattern.substr(0, point)) +
           fillFraction(d.fraction, fraction);
}

bool isHexPattern(std::string_view pattern) { return pattern.starts_with('X'); }

std::string_view number(std::string_view text) {
    text = trim(text);
    // "+-5" keeps its plus and is therefore refused.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T>
bool parse(std::string_view text, T& result) {
    text = number(text);
    T n{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), n);
    // from_chars stops at the first character that does not fit; the check of end refuses "12a".
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // from_chars also reads "inf" and "nan".
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(n)) return false;
    result = n;
    return true;
}
}  // namespace

std::string toText(int64_t n) { return std::to_string(n); }
std::string toText(float n) { return general(n, 7); }
std::string toText(double n) { return general(n, 15); }

std::string toText(int64_t n, std::string_view pattern) {
    if (!isHexPattern(pattern)) return fill(digitsOf(n), pattern);
    char buffer[20];
    // What fits into 32 bits is shown in 32, so -1 gives eight F, not sixteen.
    const uint64_t bits = n == int32_t(n) ? uint32_t(n) : uint64_t(n);
    const std::string hex(buffer, std::to_chars(buffer, buffer + sizeof buffer, bits, 16).ptr);
    // "X4" pads 255 to "00FF"; a bare "X" pads nothing.
    const size_t width = size_t(std::clamp(numberOr(pattern.substr(1), 0), 0, 16));
    return std::string(width > hex.size() ? width - hex.size() : 0, '0') + upperCase(hex);
}

std::string toText(float n, std::string_view pattern) {
    // Seven digits hide what widening to double adds: 0.1f stays 0.1. Infinity and NaN have no
    // digits and ignore the pattern.
    return std::isfinite(n) ? fill(digitsOf(double(n), 7), pattern) : toText(n);
}
std::string toText(double n, std::string_view pattern) {
    return std::isfinite(n) ? fill(digitsOf(n, 15), pattern) : toText(n);
}

bool parseNumber(std::string_view text, int32_t& result) { return parse(text, result); }
bool parseNumber(std::string_view text, int64_t& result) { return parse(text, result); }
bool parseNumber(std::string_view text, float& result) { return parse(text, result); }
bool parseNumber(std::string_view text, double& result) { return parse(text, result); }

bool parseBool(std::string_view text, bool& result) {
    text = trim(text);
    if (!equalsIgnoreCase(text, "true") && !equalsIgnoreCase(text, "false")) return false;
    // Only "true" has four letters.
    result = text.size() == 4;
    return true;
}
