/*
 * Converts instants to text and back. Parsing sends one Reader through date, time and zone in
 * turn; each step removes what it has read, and any rest makes the text invalid. The wall time
 * found is turned into an instant only at the end, when the zone is known. Writing splits the
 * instant into its parts and either follows a pattern, run by run of equal letters, or builds the
 * fixed ISO form. Day names come from a replaceable function shared by the whole program.
 */
#include <cstdio>

#include "engine/base/error.h"
#include "engine/base/reset.h"
#include "engine/time/date_time.h"

namespace {
// The weekday must be 0 to 6, as DateTime::parts() gives it.
std::string fixedDayName(int weekday) {
    static const char* const names[] = {"週日", "週一", "週二", "週三", "週四", "週五", "週六"};
    return names[weekday];
}
DayName dayName = fixedDayName;
// Puts the fixed names back in place of a function given to setDayNames().
const ResetStep reset([] { dayName = fixedDayName; });

// Reads a date text from front to back.
struct Reader {
    std::string_view rest;

    bool skip(char c) { return !rest.empty() && rest[0] == c && (rest.remove_prefix(1), true); }
    bool atDigit() const { return !rest.empty() && rest[0] >= '0' && rest[0] <= '9'; }
    void skipBlanks() {
        while (skip(' ')) {
        }
    }
    // Takes at most the given number of digits and leaves further ones for the next step to
    // reject. The digits are gone from the rest even when there were too few, so a failure ends
    // the parse. No caller asks for more than seven, which keeps n within an int.
    bool number(size_t fewest, size_t most, int& n) {
        size_t digits = 0;
        for (n = 0; digits < most && digits < rest.size() && rest[digits] >= '0' && rest[digits] <= '9'; digits++)
            n = n * 10 + (rest[digits] - '0');
        rest.remove_prefix(digits);
        return digits >= fewest;
    }
};

bool readDate(Reader& in, DateParts& p) {
    if (!in.number(4, 4, p.year)) return false;
    // Whichever separator follows the year must also follow the month, so 2024/1-31 is refused.
    const char mark = in.rest.empty() ? 0 : in.rest[0];
    if (mark != '/' && mark != '-') return false;
    if (!in.skip(mark) || !in.number(1, 2, p.month) || !in.skip(mark) || !in.number(1, 2, p.day)) return false;
    static constexpr int days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    if (p.year < 1 || p.month < 1 || p.month > 12 || p.day < 1) return false;
    // 2000 and 2024 are leap years, 1900 is not. The bool adds 1 to the 28 days of February.
    const bool leap = p.year % 4 == 0 && (p.year % 100 != 0 || p.year % 400 == 0);
    return p.day <= days[p.month - 1] + (leap && p.month == 2);
}

bool readTime(Reader& in, DateParts& p) {
    if (!in.number(1, 2, p.hour) || !in.skip(':') || !in.number(2, 2, p.minute)) return false;
    if (in.skip(':')) {
        if (!in.number(2, 2, p.second)) return false;
        if (in.skip('.')) {
            const size_t before = in.rest.size();
            if (!in.number(1, 7, p.ticks)) return false;
            // Scales the fraction to seven digits: ".5" is read as 5 and becomes 5000000 ticks.
            // Digits after the seventh are dropped, not rounded.
            for (size_t digits = before - in.rest.size(); digits < 7; digits++) p.ticks *= 10;
            while (in.atDigit()) in.rest.remove_prefix(1);
        }
    }
    return p.hour < 24 && p.minute < 60 && p.second < 60;
}

bool readZone(Reader& in, Zone& zone) {
    if (in.skip('Z')) return zone = Zone::utc(), true;
    const bool west = !in.rest.empty() && in.rest[0] == '-';
    // No zone is a success too and leaves the caller's default. Anything unexpected here is caught
    // by the final check for an empty rest.
    if (!west && (in.rest.empty() || in.rest[0] != '+')) return true;
    in.rest.remove_prefix(1);
    int hours = 0, minutes = 0;
    if (!in.number(2, 2, hours)) return false;
    in.skip(':');
    if (!in.rest.empty() && !in.number(2, 2, minutes)) return false;
    if (hours > 14 || minutes > 59) return false;
    // "-03:30" gives 210 minutes, then -210, so the sign covers the minutes as well.
    const int offset = hours * 60 + minutes;
    return zone = Zone::minutes(west ? -offset : offset), true;
}

void appendNumber(std::string& out, int n, size_t width) {
    const std::string digits = std::to_string(n);
    if (digits.size() < width) out.append(width - digits.size(), '0');
    out += digits;
}

// One run of the same letter, as in "yyyy"; false when the letter stands for itself.
bool appendPart(std::string& out, const DateParts& p, char letter, size_t run) {
    // A single letter gives the number without padding, a longer run at least two digits.
    const size_t width = run < 2 ? 1 : 2;
    switch (letter) {
        // The year 2005 is "5" for y, "05" for yy and "2005" for three or more.
        case 'y': return appendNumber(out, run < 3 ? p.year % 100 : p.year, run < 3 ? width : 4), true;
        case 'M': return appendNumber(out, p.month, width), true;
        case 'd': return run < 3 ? appendNumber(out, p.day, width) : void(out += dayName(p.weekday)), true;
        case 'H': return appendNumber(out, p.hour, width), true;
        // Hours 0 and 12 both become 12, and 13 becomes 1.
        case 'h': return appendNumber(out, (p.hour + 11) % 12 + 1, width), true;
        case 'm': return appendNumber(out, p.minute, width), true;
        case 's': return appendNumber(out, p.second, width), true;
        // A single t is not a pattern and is copied as it is.
        case 't': return run > 1 && (out += p.hour < 12 ? "上午" : "下午", true);
        default: return false;
    }
}
}  // namespace

void setDayNames(DayName names) { dayName = names; }

bool DateTime::parse(std::string_view text, DateTime& result) {
    Reader in{text};
    in.skipBlanks();
    DateParts p{};
    Zone zone;
    if (!readDate(in, p)) return false;
    // After a "T" a time must follow. After a blank it is optional, because the blank may also
    // stand before a zone or at the end.
    const bool hasTime = in.skip('T') || (in.skip(' ') && (in.skipBlanks(), in.atDigit()));
    if (hasTime && !readTime(in, p)) return false;
    in.skipBlanks();
    if (!readZone(in, zone)) return false;
    in.skipBlanks();
    if (!in.rest.empty()) return false;
    // Using UTC here keeps the wall time unshifted, so the fraction can be added before the real
    // zone is applied. The result is written only after every check has passed.
    const int64_t wall = of(p.year, p.month, p.day, p.hour, p.minute, p.second, Zone::utc()).utc_ + p.ticks;
    result = fromWallTicks(wall, zone);
    return true;
}

DateTime DateTime::fromText(std::string_view text) {
    DateTime result;
    if (!parse(text, result))
        throw FormatError("\"" + std::string(text) +
                          "\": expected a date such as 2024/1/31 08:00:00 or 2024-01-31T08:00:00Z");
    return result;
}

std::string DateTime::toText(std::string_view pattern, Zone zone) const {
    const DateParts p = parts(zone);
    std::string out;
    for (size_t i = 0, run = 1; i < pattern.size(); i += run) {
        run = 1;
        while (i + run < pattern.size() && pattern[i + run] == pattern[i]) run++;
        // An unknown letter is copied with its whole run. There is no way to quote, so a letter
        // such as d in plain words is replaced as well.
        if (!appendPart(out, p, pattern[i], run)) out.append(pattern.substr(i, run));
    }
    return out;
}

std::string DateTime::toIso() const {
    // "Unset" and "no end" are written in UTC, so that reading them back gives the same special
    // values on any device.
    const bool fixed = isUnset() || isNoEnd();
    const Zone zone = fixed ? Zone::utc() : Zone::device();
    const DateParts p = parts(zone);
    char text[64];
    int length = std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d", p.year, p.month, p.day, p.hour,
                               p.minute, p.second);
    if (p.ticks) {
        // 5000000 ticks give ".5000000", cut to ".5". The loop ends at a digit other than 0, which
        // exists because ticks isn't 0.
        length += std::snprintf(text + length, sizeof text - size_t(length), ".%07d", p.ticks);
        while (text[length - 1] == '0') length--;
    }
    std::string out(text, size_t(length));
    if (fixed) return out + "Z";
    // The offset is what this instant's wall time differs from UTC, so it follows clock changes.
    // The sign is written separately, which keeps it for -30 minutes: "-00:30".
    const int64_t minutes = (ticks() - utc_) / TimeSpan::kMinute;
    out += minutes < 0 ? '-' : '+';
    appendNumber(out, int(std::abs(minutes)) / 60, 2);
    out += ':';
    appendNumber(out, int(std::abs(minutes)) % 60, 2);
    return out;
}
