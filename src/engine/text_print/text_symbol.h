#pragma once
#include <string_view>

#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/base/vector.h"

class Texture;

// A picture that stands for a piece of text.
struct TextSymbol {
    Text sequence;  // what it replaces
    Shared<Texture> texture;
    Rect part;  // of the texture, 0 to 1 from the upper left corner
    float width = 0, height = 0, advance = 0;
    Vec2 offset;  // to the right and down

    // From the symbol's own measures to those beside a font of this size.
    float scale(float fontSize) const { return height > 0 ? fontSize / height * 0.8f : 0; }
};

// Finds the symbols of texts.
class SymbolSource {
public:
    virtual ~SymbolSource() = default;
    // The symbol that starts exactly at this character of the text, or nullptr; used before the next call.
    virtual const TextSymbol* match(std::string_view text, int character) const = 0;
};
