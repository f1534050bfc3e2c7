/*
 * Draws laid-out text to the screen and judges the result by counting pixels near a colour in
 * chosen areas. The path runs from TextLayout through paintText, which yields quads with their
 * textures, to a DrawList and the canvas. Picture coordinates have y rising from the bottom, so
 * text placed at y 200 hangs from the top edge of a picture 200 high. Thresholds are loose because
 * the exact shapes depend on the fonts.
 */
#include "engine/text_print/text_painter.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/text_print/glyphs.h"
#include "tests/support/pictures.h"

namespace {
void show(std::string_view text, const TextFormat& format, const TextPaint& paint, Vec2 upperLeft) {
    std::vector<TextQuads> quads;
    paintText(TextLayout(text, format), paint, upperLeft, quads);
    DrawList list;
    for (const TextQuads& q : quads) list.add(q.texture, nullptr, q.quads);
    Screen::canvas().draw(list, {});
}
// How many pixels of an area are close to a colour.
int count(const Pixels& picture, const Rect& area, Color color) {
    // The right and top edges are excluded, so an area of 100 by 100 holds exactly 10000 pixels.
    // The three channel differences together must stay below 0.1; blended pixels at the edges of
    // glyphs mostly fall outside that.
    int found = 0;
    for (int y = int(area.y); y < int(area.top()); y++)
        for (int x = int(area.x); x < int(area.right()); x++) {
            const Color c = colorAt(picture, x, y);
            found += std::abs(c.r - color.r) + std::abs(c.g - color.g) + std::abs(c.b - color.b) < 0.1f;
        }
    return found;
}
const Color kRed{1, 0, 0}, kGreen{0, 1, 0}, kBlue{0, 0, 1};
}  // namespace

TEST(TextPainter, DrawsMarksEffectsAndScripts) {
    resetAll();
    NEEDS_SCREEN(400, 200);
    show("Wave [ff0000]勇者[-] 환영", {.size = 40, .bold = true}, {.color = kGreen}, {0, 200});
    show("勇", {.size = 60}, {.effect = TextEffect::Outline, .distance = {4, 4}, .effectColor = kBlue}, {0, 120});
    show("一", {.size = 60}, {.effect = TextEffect::Shadow, .distance = {0, 20}, .effectColor = kRed}, {100, 120});
    // Blanks have no shape of their own, so any blue found there comes from the underline, which
    // lies at the lower end of the gradient.
    show("[u]    [/u]", {.size = 40}, {.gradient = true, .top = kRed, .bottom = kBlue}, {200, 120});
    show("口", {.size = 60}, {.gradient = true, .top = kRed, .bottom = kBlue}, {300, 120});
    const Pixels picture = takePicture("text");

    // Measured with the same size and weight as the drawn text, so the red characters begin right
    // at this x.
    const float latin = TextLayout("Wave ", {.size = 40, .bold = true}).size().x;
    EXPECT_GT(count(picture, {0, 150, latin, 50}, kGreen), 200);
    EXPECT_EQ(count(picture, {0, 150, latin, 50}, kRed), 0);
    EXPECT_GT(count(picture, {latin, 150, 90, 50}, kRed), 200);
    EXPECT_GT(count(picture, {latin + 100, 150, 100, 50}, kGreen), 200);
    EXPECT_GT(count(picture, {0, 40, 70, 80}, kBlue), 300);
    EXPECT_GT(count(picture, {0, 40, 70, 80}, kWhite), 300);
    // The shadow is shifted by 20, more than the stroke of this character is thick, so it shows in
    // red apart from the white stroke.
    EXPECT_GT(count(picture, {100, 40, 70, 50}, kRed), 30);
    EXPECT_GT(count(picture, {100, 40, 70, 80}, kWhite), 30);
    EXPECT_GT(count(picture, {200, 60, 60, 30}, kBlue), 20) << "the line under blanks";
    EXPECT_GT(count(picture, {300, 100, 60, 20}, kRed), 10);
    EXPECT_EQ(count(picture, {300, 40, 60, 40}, kRed), 0);
}

TEST(TextPainter, EmojisOfPhonesKeepTheirColors) {
    resetAll();
    NEEDS_SCREEN(200, 100);
    // A thumb followed by a skin tone, which should merge into one picture. Red paint and a blue
    // outline are set to prove that neither touches it.
    show("\U0001F44D\U0001F3FD", {.size = 60},
         {.color = kRed, .effect = TextEffect::Outline, .distance = {4, 4}, .effectColor = kBlue}, {0, 100});
    const Pixels picture = takePicture("emoji");
    // The area has 6400 pixels; fewer than 5000 black ones mean that something was drawn.
    EXPECT_LT(count(picture, {0, 20, 80, 80}, kBlack), 5000) << "it is there";
    EXPECT_EQ(count(picture, {0, 20, 80, 80}, kRed) + count(picture, {0, 20, 80, 80}, kBlue), 0);
    EXPECT_EQ(count(picture, {90, 0, 100, 100}, kBlack), 10000) << "the colour of its skin is no picture of its own";
    EXPECT_NEAR(TextLayout("\U0001F44D", {.size = 60}).size().x, 75, 5);
    // Index 0 stands for a missing glyph.
    for (const char32_t sign : {U'✗', U'✓', U'❤', U'☀'}) EXPECT_NE(Fonts::glyph(sign, {}).index, 0u) << int(sign);
}

TEST(TextPainter, TextsOutliveTheGlyphsThatWereForgotten) {
    resetAll();
    NEEDS_SCREEN(100, 100);
    std::vector<TextQuads> before;
    paintText(TextLayout("勇", {.size = 60}), {}, {0, 100}, before);
    // 90 sizes of 48 characters are 4320 images, enough to push the first one out of the cache.
    for (int size = 100; size < 190; size++)
        for (char32_t c = 0x4E00; c < 0x4E30; c++) Glyphs::image(Fonts::glyph(c, {}), float(size), 0);
    // A new texture for the same glyph proves that the old one was forgotten; without that, the
    // drawing below would prove nothing.
    EXPECT_NE(Glyphs::image(Fonts::glyph(U'勇', {}), 60, 0).texture, before[0].texture);
    DrawList list;
    // The quads still go with the old texture, which their TextQuads entry has kept usable.
    list.add(before[0].texture, nullptr, before[0].quads);
    Screen::canvas().draw(list, {});
    EXPECT_GT(count(Screen::picture(), {0, 30, 70, 70}, kWhite), 300);
}
