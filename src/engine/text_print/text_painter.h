#pragma once
#include <climits>
#include <vector>

#include "engine/draw/quads.h"
#include "engine/text_print/text_layout.h"

enum class TextEffect { None, Shadow, Outline };

// How the characters of a text look.
struct TextPaint {
    Color color;  // marks inside the text replace it, but not its alpha
    bool gradient = false;
    Color top, bottom;  // multiplied with the colour
    TextEffect effect = TextEffect::None;
    Vec2 distance{2, 2};  // of the shadow to the right and down; the larger one is the width of an outline
    Color effectColor = kBlack;
    bool symbols = true;       // false where something else draws them
    int characters = INT_MAX;  // only so many, for texts that write themselves

    friend bool operator==(const TextPaint&, const TextPaint&) = default;
};

// Quads that share a texture, to be drawn in their order.
struct TextQuads {
    Shared<Texture> texture;
    Quads quads;
};

// Appends the text's quads; upperLeft is its place in the space that they are drawn in.
void paintText(const TextLayout& layout, const TextPaint& paint, Vec2 upperLeft, std::vector<TextQuads>& out);
// Only the pictures inside the text, never tinted.
void paintSymbols(const TextLayout& layout, int characters, Vec2 upperLeft, std::vector<TextQuads>& out);
