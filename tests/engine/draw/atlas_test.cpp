/*
 * Builds an atlas from a generated picture and a JSON table, looks its sprites up, and draws one
 * stretched to see its border kept. Each area of the picture has its own colour, so one pixel read
 * back tells which part of the sprite was drawn there.
 */
#include "engine/draw/atlas.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/draw/screen.h"
#include "engine/toolkit/slices.h"
#include "tests/support/pictures.h"

namespace {
// A 12 x 12 picture in four shades of its x and y; the sprite is its middle, with a border of 2.
Shared<Atlas> frameAtlas() {
    Pixels pixels(12, 12);
    for (int y = 0; y < 12; y++)
        for (int x = 0; x < 12; x++) {
            uint8_t* p = pixels.at(x, y);
            // The sprite covers 2 to 9 in both directions, so its borders are 2 to 3 and 8 to 9.
            // The colours change at 4 and 8, exactly where the borders end, which leaves the
            // middle black.
            p[0] = x < 4 ? 255 : 0, p[1] = y < 4 ? 255 : 0, p[2] = x >= 8 || y >= 8 ? 255 : 0, p[3] = 255;
        }
    return Atlas::load(pixels.png(), R"({"sprites":[{"name":"z","x":0,"y":0,"w":1,"h":1},
        {"name":"frame","x":2,"y":2,"w":8,"h":8,"border":[2,2,2,2]}]})",
                       "frames");
}
}  // namespace

TEST(Atlas, FindsSpritesAndKeepsTheirOrder) {
    const auto atlas = frameAtlas();
    ASSERT_TRUE(atlas);
    // "z" stays first although "frame" precedes it in the alphabet.
    EXPECT_EQ(atlas->sprites()[0].name, "z");
    EXPECT_EQ(atlas->find("frame")->border, (Border{2, 2, 2, 2}));
    EXPECT_EQ(atlas->find("Frame"), nullptr);
    const LogCapture log;
    // One entry is no object and the other lacks most of its fields; each failed load logs one
    // line with the atlas's name.
    for (const char* table : {R"({"sprites":[3]})", R"({"sprites":[{"name":"thin","w":8}]})"})
        EXPECT_FALSE(Atlas::load(Pixels(1, 1).png(), table, "torn")) << table;
    EXPECT_EQ(log.lines.size(), 2u);
    EXPECT_TRUE(log.contains("torn"));
}

TEST(Atlas, BordersKeepTheirSizeWhenASpriteIsStretched) {
    NEEDS_SCREEN(64, 64);
    const auto atlas = frameAtlas();
    const Sprite& frame = *atlas->find("frame");
    Quads quads;
    addSliced(frame, {12, 12}, {0, 0, 40, 30}, kWhite, quads);
    DrawList list;
    list.add(atlas->texture(), nullptr, quads);
    Screen::canvas().draw(list, {});
    const Pixels picture = takePicture("sprites");
    const Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};
    // Rows of the picture count downwards but y on the screen upwards, so y 29 of the 30 high area
    // shows the sprite's top row, where red and green overlap.
    EXPECT_EQ(colorAt(picture, 0, 29), Color(1, 1, 0)) << "upper left";
    EXPECT_EQ(colorAt(picture, 0, 15), red);
    EXPECT_EQ(colorAt(picture, 20, 29), green);
    EXPECT_EQ(colorAt(picture, 20, 15), kBlack) << "the middle is stretched";
    EXPECT_EQ(colorAt(picture, 20, 0), blue);
    EXPECT_EQ(colorAt(picture, 39, 15), blue);
}
