#pragma once
#include "engine/text_print/text_layout.h"

// Sets a text in lines, character by character.
class TextSetter {
public:
    explicit TextSetter(TextLayout& result);
    void set(std::string_view text);

private:
    bool takeSymbol(std::string_view text, std::string_view& rest);
    void takeMarks();
    void add(TextLayout::Item item);
    void wrap();
    void endLine(size_t endItem, int endCharacter);
    void alignLines();

    float fontSize() const;

    TextLayout& out_;
    const TextFormat& format_;
    Markup markup_;
    int at_ = 0;   // number of the next character
    float x_ = 0;  // of the pen
    int lineFrom_ = 0;
    size_t lineStart_ = 0;  // item
    size_t breakAt_ = 0;    // the item that would begin the next line; lineStart_ when there is none yet
};
