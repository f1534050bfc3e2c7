#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/color.h"

// How the characters between two marks look.
struct TextMarks {
    std::optional<Color> color;
    bool bold = false, italic = false, underline = false, strike = false;
    enum Script : uint8_t { Normal, Lower, Upper } script = Normal;
    std::string link;
};

// Follows the marks of a text: "[RRGGBB]" or "[RRGGBBAA]" up to "[-]", which may be nested, [b], [i], [u], [s],
// [sub], [sup] and "[url=...]" up to the same with a slash. What is no mark is text.
class Markup {
public:
    // Takes a mark off the front of the text; false when there is none.
    bool take(std::string_view& rest);
    const TextMarks& marks() const { return marks_; }

private:
    bool apply(std::string_view mark);

    TextMarks marks_;
    std::vector<std::optional<Color>> outerColors_;
};
