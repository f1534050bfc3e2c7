#pragma once
#include <cstdint>
#include <string>

// Reads the tokens of a JSON text one after another; what they mean is the caller's.
class JsonScanner {
public:
    explicit JsonScanner(const std::string& text);

    [[noreturn]] void fail(const char* expected) const;

    // Moves over blanks and gives the character that follows; 0 at the end.
    char peek();
    void expect(char c, const char* expected);
    bool take(char c);
    void literal(std::string_view word);
    bool atQuote() { return peek() == '"' || *p_ == '\''; }

    void quoted(std::string& to);
    // A name that equals `guess` is taken without looking at it closely.
    bool takeKey(std::string_view guess);

    struct Number {
        bool whole = true;
        int64_t integer = 0;
        double real = 0;
        std::string_view token;
        double value() const { return whole ? double(integer) : real; }
    };
    Number number();
    // The same from a text that holds just a number.
    static bool parseNumber(std::string_view text, Number& to);

    void skip();
    void enter();
    void leave() { depth_--; }

    const char* where = "";  // the field being read, for messages

private:
    const char* findQuote(const char* from, char quote) const;
    void escape(std::string& to);
    unsigned hex4();

    const char* begin_;
    const char* p_;
    const char* end_;
    int depth_ = 0;
};
