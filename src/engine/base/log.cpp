/*
 * Sends log lines to one replaceable handler and to the captures alive at the time. The level
 * functions all end in write, which cleans the text first and then hands the same cleaned line to
 * everyone. A LogCapture enters itself in the list when built and leaves it when destroyed.
 * Handler and list are process-wide and have no lock of their own.
 */
#include "engine/base/log.h"

#include <algorithm>
#include <cstdio>
#include <exception>

#include "engine/base/ref.h"
#include "engine/base/reset.h"

namespace {
void toStandardError(LogLevel level, std::string_view line) {
    static const char* const names[] = {"", "warning: ", "error: ", "exception: "};
    std::fprintf(stderr, "%s%.*s\n", names[int(level)], int(line.size()), line.data());
}
LogHandler handler = toStandardError;
const ResetStep reset([] { handler = toStandardError; });
std::vector<LogCapture*> captures;

// Much of it comes from outside: nothing there may pass for a line of its own, or speak to the terminal.
std::string harmless(std::string_view text) {
    std::string line;
    for (size_t i = 0; i < text.size(); i++) {
        const auto c = (unsigned char)text[i];
        // U+0080 to U+009F are control characters written as two bytes, C2 80 to C2 9F. Both bytes
        // become one '?', while C2 A0 and above pass unchanged.
        const bool isC1 = c == 0xC2 && i + 1 < text.size() && (unsigned char)text[i + 1] < 0xA0;
        if (c == '\n')
            line += "\n    ";
        else if (isC1)
            line += '?', i++;
        else
            line += (c < ' ' && c != '\t') || c == 0x7F ? '?' : char(c);
    }
    return line;
}

void write(LogLevel level, std::string_view text) {
    const std::string line = harmless(text);
    for (LogCapture* c : captures) c->lines.push_back({level, line});
    if (handler) handler(level, line);
}
}  // namespace

void logInfo(std::string_view line) { write(LogLevel::Info, line); }
void logWarning(std::string_view line) { write(LogLevel::Warning, line); }
void logError(std::string_view line) { write(LogLevel::Error, line); }
void logException(std::string_view line) { write(LogLevel::Exception, line); }
void setLogHandler(LogHandler newHandler) { handler = std::move(newHandler); }
void logSkipped() { logException("skipped a callback: its object is gone"); }

void logCurrentException() {
    try {
        // Throws the exception being handled once more to learn its type, so this must run while
        // one is being handled; with none active, the program would terminate.
        throw;
    } catch (const std::exception& e) {
        logException(e.what());
    } catch (...) {
        logException("unknown error");
    }
}

LogCapture::LogCapture() { captures.push_back(this); }
LogCapture::~LogCapture() { std::erase(captures, this); }
bool LogCapture::contains(std::string_view part) const {
    return std::ranges::any_of(lines, [&](const Line& l) { return l.text.find(part) != std::string::npos; });
}
int LogCapture::count(LogLevel level) const {
    return int(std::ranges::count_if(lines, [&](const Line& l) { return l.level == level; }));
}
