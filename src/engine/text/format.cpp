/*
 * Fills placeholders in texts. The loop in fill copies the text and asks a reader at each "{"
 * whether a placeholder starts there; if so, a put function appends the argument. The readers hold
 * the syntax: readComposite takes numbers of up to four digits with an optional pattern,
 * readCaption a single digit, and formatCaptionWith picks one of them by the kind of the argument.
 */
#include "engine/text/format.h"

#include "engine/text/number.h"
#include "engine/time/date_time.h"

namespace {
bool isDigit(char c) { return c >= '0' && c <= '9'; }

// Copies a text and calls put(number, pattern) for every placeholder that read recognises at a "{".
struct Placeholder {
    size_t length = 0;  // 0: none here
    size_t number = 0;
    std::string_view pattern;
};

template <class Read, class Put>
std::string fill(std::string_view text, Read read, Put put) {
    std::string out;
    out.reserve(text.size() + 16);
    for (size_t open; (open = text.find('{')) != text.npos;) {
        out.append(text.substr(0, open));
        text.remove_prefix(open);
        const Placeholder found = read(text);
        if (found.length)
            put(out, found);
        else
            out += '{';
        // Without a placeholder only the brace is passed, so "{{0}" gives "{" and then the
        // argument. Inserted text is not searched again.
        text.remove_prefix(found.length ? found.length : 1);
    }
    return out.append(text);
}

Placeholder readComposite(std::string_view text) {
    size_t i = 1, number = 0;
    // Four digits at most keep the number small; a fifth one is neither "}" nor ":" and makes the
    // whole no placeholder.
    for (; i < text.size() && i < 5 && isDigit(text[i]); i++) number = number * 10 + size_t(text[i] - '0');
    const size_t close = text.find('}', i);
    if (i == 1 || close == text.npos) return {};
    if (close == i) return {close + 1, number, ""};
    // For "{12:000}" i is 3 and close is 7: length 8, pattern "000".
    return text[i] == ':' ? Placeholder{close + 1, number, text.substr(i + 1, close - i - 1)} : Placeholder();
}

Placeholder readCaption(std::string_view text) {
    if (text.size() < 3 || !isDigit(text[1]) || text[2] != '}') return {};
    return {3, size_t(text[1] - '0'), ""};
}

bool hasPattern(std::string_view text) { return text.size() > 3 && isDigit(text[1]) && text[2] == ':'; }
}  // namespace

void FormatArg::appendTo(std::string& out, std::string_view pattern) const {
    const bool plain = pattern.empty();
    // kind_ tells which member of the union may be read.
    switch (kind_) {
        case Whole: out += plain ? toText(whole_) : toText(whole_, pattern); break;
        case Single: out += plain ? toText(float(real_)) : toText(float(real_), pattern); break;
        case Real: out += plain ? toText(real_) : toText(real_, pattern); break;
        case Words: out += text_; break;
        case Date: out += plain ? date_->toText() : date_->toText(pattern); break;
    }
}

std::string formatWith(std::string_view pattern, std::initializer_list<FormatArg> args) {
    return fill(pattern, readComposite, [&](std::string& out, const Placeholder& p) {
        // For a missing argument nothing is appended, but fill still skips the placeholder.
        if (p.number < args.size()) args.begin()[p.number].appendTo(out, p.pattern);
    });
}

std::string formatCaptionWith(std::string_view caption, std::initializer_list<FormatArg> args) {
    const auto read = [&](std::string_view text) {
        if (!hasPattern(text)) return readCaption(text);
        const size_t number = size_t(text[1] - '0');
        // With a text or a missing argument, "{0:00}" stays in the caption as it is written.
        return number < args.size() && !args.begin()[number].isText() ? readComposite(text) : Placeholder();
    };
    return fill(caption, read, [&](std::string& out, const Placeholder& p) {
        if (p.number < args.size()) args.begin()[p.number].appendTo(out, p.pattern);
    });
}

std::string formatCaption(std::string_view caption, const List<Text>& args) {
    return fill(caption, readCaption, [&](std::string& out, const Placeholder& p) {
        if (p.number < args.size()) out += args[p.number];
    });
}
