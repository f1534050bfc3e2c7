#pragma once
#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

// A text that can also be none. None reads as the empty text; only `== nullptr` tells them apart.
class Text : public std::string {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* s) : std::string(s ? s : ""), given_(s != nullptr) {}
    Text(std::string_view s) : std::string(s), given_(true) {}
    Text(std::string s) : std::string(std::move(s)), given_(true) {}
    Text(const char* s, size_t n) : std::string(s, n), given_(true) {}

    bool isNone() const { return !given_ && empty(); }
    friend bool operator==(const Text& t, std::nullptr_t) { return t.isNone(); }

private:
    bool given_ = false;
};

template <>
struct std::hash<Text> {
    using is_transparent = void;
    size_t operator()(std::string_view s) const noexcept { return std::hash<std::string_view>()(s); }
};
