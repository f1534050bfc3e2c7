#include "engine/text_print/fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/reset.h"
#include "engine/text_print/font_face.h"
#include "engine/text_print/free_type.h"

namespace {
enum CjkFace { Japanese, Korean, Simplified, Traditional, kCjkFaces };

// Latin letters first, then all else from the large font, whose file is only opened when it is needed.
struct Chain {
    Chain(const char* latin, const char* cjk) : latinFace(latin, 0) {
        for (int i = 0; i < kCjkFaces; i++) cjkFaces[size_t(i)] = std::make_unique<FontFace>(cjk, i);
    }
    FontFace latinFace;
    std::array<std::unique_ptr<FontFace>, kCjkFaces> cjkFaces;
    std::unordered_map<char32_t, FontGlyph> known[2];  // elsewhere and in East Asian texts
};

// Never freed: texts that are still held point to the faces.
Chain& chain(bool bold) {
    static Chain& regularChain = *new Chain("/usr/share/fonts/truetype/quicksand/Quicksand-Medium.ttf",
                                            "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc");
    static Chain& boldChain = *new Chain("/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf",
                                         "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc");
    return bold ? boldChain : regularChain;
}

// What players type on their phones, and signs such as check marks.
FontFace& emojiFace() {
    static FontFace& face = *new FontFace("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", 0);
    return face;
}
FontFace& symbolFace() {
    static FontFace& face = *new FontFace("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", 0);
    return face;
}

CjkFace cjkFace = Japanese;
int changes = 0;
const ResetStep reset([] { Fonts::language("ja"); });

CjkFace faceFor(std::string_view language) {
    if (language.starts_with("ko")) return Korean;
    if (language == "zh-Hant" || language == "zh-TW" || language == "zh-HK") return Traditional;
    return language.starts_with("zh") ? Simplified : Japanese;
}

// Marks that join characters or choose their form; they have no place of their own.
bool isInvisible(char32_t c) {
    return c < ' ' || (c >= 0x200B && c <= 0x200F) || c == 0x2060 || c == 0xFEFF || (c >= 0xFE00 && c <= 0xFE0F);
}
// They colour the emoji before them, which the font has only as one picture with them.
bool isSkinTone(char32_t c) { return c >= 0x1F3FB && c <= 0x1F3FF; }
bool isWideInEastAsia(char32_t c) { return c == 0xB7 || (c >= 0x2014 && c <= 0x2026); }

FontGlyph find(Chain& chain, char32_t c, bool eastAsian) {
    if (isInvisible(c) || isSkinTone(c)) return {};
    FontFace& cjk = *chain.cjkFaces[cjkFace];
    const bool cjkFirst = eastAsian && isWideInEastAsia(c);
    for (FontFace* face : {cjkFirst ? &cjk : &chain.latinFace, &cjk, &emojiFace(), &symbolFace()})
        if (const unsigned index = face->glyph(c)) return {face, index, face->advance(index)};
    // Number 0 is the font's sign for a missing character.
    if (cjk.handle()) return {&cjk, 0, cjk.advance(0)};
    return {nullptr, 0, c < 0x2E80 ? 0.55f : 1.f};
}
}  // namespace

FT_Library freeType() {
    static FT_Library library = nullptr;
    if (!library) FT_Init_FreeType(&library);
    return library;
}

void Fonts::language(std::string_view code) {
    cjkFace = faceFor(code);
    for (const bool bold : {false, true})
        for (auto& known : chain(bold).known) known.clear();
    changes++;
}
int Fonts::revision() { return changes; }

FontGlyph Fonts::glyph(char32_t character, FontStyle style) {
    Chain& from = chain(style.bold);
    const auto [place, isNew] = from.known[style.eastAsian].try_emplace(character);
    if (isNew) place->second = find(from, character, style.eastAsian);
    return place->second;
}
