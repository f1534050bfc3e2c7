/*
 * Feeds damaged text to the parsers and formatters that work on strings alone, from JSON and dates
 * to markup and scripts. Where a result can be checked without knowing the right answer, a rule is
 * tested: what is written reads back the same, an order turns round with its arguments, lines
 * leave no gaps. Elsewhere it is enough that the call returns or throws a GameError. Some inputs
 * serve twice, once as a value and once as a pattern.
 */
#include "core/caption.h"
#include "core/de_encode.h"
#include "core/html_like_parser.h"
#include "core/language_loader.h"
#include "core/misc_utilities.h"
#include "core/time_period.h"
#include "engine/base/utf8.h"
#include "engine/crypto/base64.h"
#include "engine/lua/lua_state.h"
#include "engine/records/json.h"
#include "engine/text/compare.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/text/url.h"
#include "engine/text_print/text_layout.h"
#include "engine/time/date_time.h"
#include "tests/fuzz/reader.h"

namespace {

// The first writing may change the form of the input, such as its spaces or quotes. From then on
// the text must stay the same, so the second writing is compared with the first and not with the
// input.
void readJson(const std::string& input) {
    const std::string once = json::write(json::read<JsonValue>(input));
    expect(json::write(json::read<JsonValue>(once)) == once, "written JSON reads back as something else");
}

void readDate(const std::string& input) {
    DateTime date;
    if (DateTime::parse(input, date))
        expect(DateTime::fromText(date.toIso()).addDays(0) == date.addDays(0), "a written date is another one");
    // The input now serves as the pattern for a fixed date, whether or not it was a date itself.
    date = DateTime::of(2024, 5, 9, 13, 7, 1);
    date.toText(input);
}

void readNumber(const std::string& input) {
    int64_t whole = 0;
    if (parseNumber(input, whole)) expect(numberOr(toText(whole), whole + 1) == whole, "a number is another one");
    double real = 0;
    float single = 0;
    int small = 0;
    if (parseNumber(input, real)) toText(real), toText(real, "0.00");
    if (parseNumber(input, single)) toText(single);
    parseNumber(input, small);
    // Here the input is the pattern, tried on zero, a negative fraction, a huge number and a
    // negative whole one.
    for (const double n : {0.0, -1.5, 1e300}) toText(n, input);
    toText(int64_t(-37), input);
}

// The first call has values for {0} to {3}, the second only for {0} and {1}. A pattern with {2}
// therefore meets both a value and none.
void readPattern(const std::string& input) {
    format(input, 7, "seven", 7.5, DateTime::of(2024, 5, 9));
    formatCaption(input, 7, "seven");
}

void readAddress(const std::string& input) {
    MiscUtilities::RebuildURL(input, {{"a", "b & c"}});
    MiscUtilities::ProcessingURL(input, [](const std::string&, const MiscUtilities::Parameters&) {});
    std::string address;
    MiscUtilities::IsWebviewURL(input, address);
    const Url url = Url::parse(input);
    for (const auto& [key, value] : url.query) encodeQueryValue(value);
}

void readMarkup(const std::string& input) {
    const TextLayout layout(input, {.size = 30, .width = 300});
    size_t items = 0;
    for (const TextLayout::Line& line : layout.lines()) {
        // Each line must begin where the one before ended, the first at 0. With the check after
        // the loop this means that every item stands in exactly one line.
        expect(line.firstItem == items && line.endItem >= items, "a line does not go on where the last one ends");
        items = line.endItem;
    }
    expect(items == layout.items().size(), "characters stand in no line");
    // The last two points lie outside the text, one of them very far, so a caret must be found for
    // any place.
    for (const Vec2 point : {Vec2(0, 0), Vec2(150, -50), Vec2(1e9, -1e9)})
        layout.caret(layout.caretAt(point)), layout.itemAt(point);
    TextLayout::shrunk(input, {.size = 30, .width = 300}, {300, 40});
}

// Cuts the input in half to get two texts: "card_2Card-10" has 13 characters and gives "card_2"
// and "Card-10", while "910" gives "9" and "10". Swapping the two must exactly negate the result,
// so equal texts must give 0.
void readOrder(const std::string& input) {
    const auto [a, b] = std::pair(input.substr(0, input.size() / 2), input.substr(input.size() / 2));
    expect(compareText(a, b) == -compareText(b, a), "two texts have no order");
    expect(compareNames(a, b) == -compareNames(b, a), "two names have no order");
}

void readText(const std::string& input) {
    const std::string text = textFromUtf8(input);
    // Mending a mended text must change nothing. A text that still begins with a byte order mark
    // is let off, as a second pass may take that mark away too.
    expect(textFromUtf8(text) == text || text.starts_with(kByteOrderMark), "a mended text is broken");
    LanguageLoader::ProcessString(text);
    HTMLlikeParser::KeepContent(text, "b");
    HTMLlikeParser::RemoveContent(text, "b", "-");
}

void readCipher(const std::string& input) {
    DeEncode::DecryptFast(input, "abcdefgh");
    DeEncode::Decrypt(input, DeEncode::cryptKey, DeEncode::cryptIV);
}

void readPeriod(const std::string& input) {
    const auto period = json::read<Shared<TimePeriod>>(input);
    // The JSON text null is valid and gives an empty pointer.
    if (!period) return;
    TimePeriod::RestTimeType type;
    period->IsInTime(DateTime::of(2024, 5, 9, 13));
    period->GetTC_RestTime(type);
    period->GetTC_DateEnd();
    period->GetTC_HourBegin();
}

void readScript(const std::string& input) {
    // A new state for each input, so globals set by one script are not there for the next.
    LuaState lua;
    lua.run(input);
}

}  // namespace

// Examples cover both uses of an input where there are two: the dates include a date pattern, the
// numbers include "0:00.##" and "X2". 9007199254740993 in the JSON is 2^53 + 1, the first whole
// number that a double cannot hold.
std::vector<Reader> textReaders() {
    return {
        {"json",
         {R"({"a":[1,-2.5e3,true,null,{"b":"\u00e9\ud83d\ude00"}],'c':'d'})", "[0.1,9007199254740993]"},
         readJson},
        {"date", {"2024/5/9 13:07:01.5+08:00", "2024-05-09T13:07:01Z", "yyyy/MM/dd hh:mm:ss tt ddd"}, readDate},
        {"number", {"-12", " 3.25e-7 ", "0:00.##", "X2", "9223372036854775807"}, readNumber},
        {"pattern", {"{0:000}/{1} {2:0.#} {3:yyyy-MM}", "{9}{{}}"}, readPattern},
        {"address", {"https://a.example:81/b/c?x=1&y=%20z&x=2#d", R"({"en":"https://a.example/"})"}, readAddress},
        {"markup",
         {"[FF8800]Wisp[-][b]holm[/b] [sub]2[/sub][url=a]b[/url]\n\xE7\x87\x88\xE7\xB1\xA0 [[x]"},
         readMarkup},
        {"order", {"card_2Card-10", "910"}, readOrder},
        {"text", {"#ui_ok", R"(@{"en":"Yes","tc":"\u662f"})", "<b>1</b> \xF0\x9F\x98\x80"}, readText},
        {"cipher",
         {DeEncode::EncryptString("abc", DeEncode::cryptKey, DeEncode::cryptIV), toBase64("abcdefgh")},
         readCipher},
        {"period",
         {R"({"dateBegin":"2024/05/01 0:00+08:00","dateEnd":"2024/6/1","weekdays":[0,6],"hourBegin":3,"hourEnd":9,"durationSec":60})"},
         readPeriod},
        {"script",
         {"local t = {b = 1, 2}; for k, v in pairs(t) do t[k] = v + math.random(3) end return string.rep('a', 9)"},
         readScript},
    };
}
