#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// The program's log. Never hand it tokens, passwords, identity values or request parameters.
enum class LogLevel { Info, Warning, Error, Exception };

void logInfo(std::string_view line);
void logWarning(std::string_view line);
void logError(std::string_view line);
void logException(std::string_view line);

using LogHandler = std::function<void(LogLevel, std::string_view)>;
// Replaces where lines go; an empty handler discards them. The default writes to standard error.
void setLogHandler(LogHandler handler);

// Runs f; an error that leaves it is logged and ends only f.
template <class F>
void guarded(F&& f);
void logCurrentException();

// Collects lines while it lives, also when the handler discards them.
class LogCapture {
public:
    struct Line {
        LogLevel level;
        std::string text;
    };
    LogCapture();
    ~LogCapture();
    bool contains(std::string_view part) const;
    int count(LogLevel level) const;
    std::vector<Line> lines;
};

template <class F>
void guarded(F&& f) {
    try {
        f();
    } catch (...) {
        logCurrentException();
    }
}
