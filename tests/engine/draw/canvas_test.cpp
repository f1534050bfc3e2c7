/*
 * Draws small lists of boxes and reads pixels back to check how lists are joined, placed, clipped
 * and shown, and how textures, materials and targets behave. A DrawList collects quads into runs,
 * a Canvas takes lists with a placement, a clip and an opacity, and Screen shows or reads the
 * result. The screen is shared and static, so tests that draw ask for one of their size first.
 * Pixels are read with y going up from the lower edge, while rows of Pixels go down from the top.
 */
#include "engine/draw/canvas.h"

#include <SDL.h>
#include <SDL_image.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/draw/gpu.h"
#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/draw/target_texture.h"
#include "tests/support/pictures.h"

namespace {
const Color kRed = Color::bytes(255, 0, 0), kGreen = Color::bytes(0, 255, 0), kBlue = Color::bytes(0, 0, 255);

Quads box(const Rect& area, Color color) {
    Quads quads;
    quads.add(area, {0, 0, 1, 1}, color);
    return quads;
}
// Without a texture the boxes show their plain colour; each box is added on its own, so joining
// them is left to the list.
DrawList boxes(std::initializer_list<std::pair<Rect, Color>> all, const Shared<Texture>& texture = nullptr) {
    DrawList list;
    for (const auto& [area, color] : all) list.add(texture, nullptr, box(area, color));
    return list;
}
// Red above, green below, the lower right pixel transparent.
Shared<Texture> twoRows() {
    Pixels pixels(2, 2);
    for (int x = 0; x < 2; x++) {
        // The list's array lives until the end of the full statement, so copying from begin()
        // within it is allowed; keeping that pointer for a later statement would not be.
        std::copy_n(std::initializer_list<uint8_t>{255, 0, 0, 255}.begin(), 4, pixels.at(x, 0));
        std::copy_n(std::initializer_list<uint8_t>{0, 255, 0, uint8_t(x ? 0 : 255)}.begin(), 4, pixels.at(x, 1));
    }
    return New<Texture>(pixels);
}
}  // namespace

TEST(DrawList, JoinsQuadsOfOneTextureWhereThePictureStaysTheSame) {
    const auto skin = New<Texture>(8, 8), text = New<Texture>(8, 8);
    DrawList rows;
    // The text of a row touches only the skin of its own row. All 100 skins can therefore be drawn
    // first and all 100 texts after them, which gives two runs instead of 200.
    for (float y = 0; y < 1000; y += 10) {
        rows.add(skin, nullptr, box({0, y, 100, 10}, kWhite));
        rows.add(text, nullptr, box({10, y + 1, 80, 8}, kWhite));
    }
    EXPECT_EQ(rows.runs()->size(), 2u);
    // This box lies over the text of the row at y 500. In the first run it would end up beneath
    // that text, so a third run has to begin.
    rows.add(skin, nullptr, box({50, 500, 10, 10}, kWhite));
    EXPECT_EQ(rows.runs()->size(), 3u) << "must cover the text beneath";
    rows.add(text, nullptr, box({200, 500, 10, 10}, kWhite));
    rows.add(skin, nullptr, box({300, 500, 10, 10}, kWhite));
    // The boxes at x 200 and 300 overlap nothing, so they join the first two runs. The third keeps
    // its single quad of four corners.
    EXPECT_EQ((*rows.runs())[2].corners.size(), 4u) << "the earliest run that fits";
}

TEST(Canvas, PlacesListsAndCutsThemToTheirClip) {
    NEEDS_SCREEN(64, 64);
    const DrawList list = boxes({{{0, 0, 20, 20}, kRed}, {{20, 0, 20, 20}, kGreen}});
    Canvas& canvas = Screen::canvas();
    // The clip is given in the list's own units and moves with it: from (10, 10) it covers x 10 to
    // 40 and y 10 to 20 on the screen, which leaves only 10 of the 20 units of green.
    canvas.draw(list, {{1, 0}, {0, 1}, {10, 10}}, {0, 0, 30, 10});
    // The axes send a point (x, y) to (60 - y, 30 + x), so the clip of 10 by 10 lands on x 50 to
    // 60 and y 30 to 40.
    canvas.draw(list, {{0, 1}, {-1, 0}, {60, 30}}, {0, 0, 10, 10}, 0.5f);
    const Pixels picture = takePicture("canvas");
    EXPECT_EQ(colorAt(picture, 12, 12), kRed);
    EXPECT_EQ(colorAt(picture, 39, 19), kGreen);
    EXPECT_EQ(colorAt(picture, 41, 12), kBlack) << "right of the clip";
    EXPECT_EQ(colorAt(picture, 12, 21), kBlack) << "above the clip";
    EXPECT_NEAR(colorAt(picture, 51, 39).r, 0.5f, 0.01f) << "turned by 90 degrees, half transparent";
    EXPECT_EQ(colorAt(picture, 51, 41), kBlack);
}

TEST(Canvas, CutsTurnedQuadsToo) {
    NEEDS_SCREEN(64, 64);
    DrawList list;
    Quads diamond;
    // The diamond holds the points with |x| + |y| up to 20 and the clip is the square from -10 to
    // 10 inside it. (11, 5) adds up to 16, so it lies in the diamond and only the clip can remove
    // it.
    diamond.corners = {{0, -20, 0, 0, kRed.packed()},
                       {-20, 0, 0, 0, kRed.packed()},
                       {0, 20, 0, 0, kRed.packed()},
                       {20, 0, 0, 0, kRed.packed()}};
    list.add(nullptr, nullptr, diamond);
    Screen::canvas().draw(list, {{1, 0}, {0, 1}, {32, 32}}, {-10, -10, 20, 20});
    const Pixels picture = takePicture("canvas-turned");
    for (const Vec2 inside : {Vec2(0, 0), Vec2(-9, 9), Vec2(8, -9)})
        EXPECT_EQ(colorAt(picture, 32 + int(inside.x), 32 + int(inside.y)), kRed);
    for (const Vec2 outside : {Vec2(0, 12), Vec2(-12, 0), Vec2(11, 5)})
        EXPECT_EQ(colorAt(picture, 32 + int(outside.x), 32 + int(outside.y)), kBlack);
}

TEST(Canvas, ShowsPicturesUprightAlsoFromATexture) {
    NEEDS_SCREEN(64, 64);
    const auto target = New<TargetTexture>(16, 16);
    const DrawList picture = boxes({{{0, 0, 16, 16}, kWhite}}, twoRows());
    target->canvas.clear(kTransparent);
    target->canvas.draw(picture, {});
    // Turns what the target's canvas was given into the texture's picture; this has to come before
    // the screen uses the target as a texture.
    target->draw();
    Screen::canvas().clear(kBlue);
    Screen::canvas().draw(picture, {});
    Screen::canvas().draw(boxes({{{0, 0, 16, 16}, kWhite}}, target), {{1, 0}, {0, 1}, {32, 0}});
    const Pixels shown = takePicture("canvas-target");
    // The picture stands at x 0 directly and at x 32 by way of the target, and both must look the
    // same.
    for (const int x : {0, 32}) {
        EXPECT_EQ(colorAt(shown, x + 1, 15), kRed);
        EXPECT_EQ(colorAt(shown, x + 1, 1), kGreen);
        EXPECT_EQ(colorAt(shown, x + 15, 0), kBlue);
        // Column 8 lies where opaque and transparent pixels blend. Between red and green the two
        // parts add up to 1, so a larger sum would mean colour leaking in from the transparent
        // pixel.
        for (int y = 0; y < 16; y++)
            EXPECT_LT(colorAt(shown, x + 8, y).r + colorAt(shown, x + 8, y).g, 1.02f) << "no halo";
    }
    EXPECT_EQ(colorAt(target->pixels(), 1, 15), kRed);
    EXPECT_EQ(colorAt(target->pixels(), 15, 0).a, 0);
}

TEST(Canvas, SamplesSmoothTheEdgesOfATexture) {
    NEEDS_SCREEN(64, 64);
    const auto between = [](int samples) {
        const auto target = New<TargetTexture>(16, 16, samples);
        target->canvas.clear(kTransparent);
        // 0.8 and 0.6 are the sides of a right triangle with hypotenuse 1, so the box is turned
        // without changing size and its edges cross the pixels aslant.
        target->canvas.draw(boxes({{{0, 0, 16, 16}, kWhite}}), {{0.8f, 0.6f}, {-0.6f, 0.8f}, {8, -4}});
        target->draw();
        int count = 0;
        for (int i = 0; i < 256; i++) {
            const float alpha = colorAt(target->pixels(), i % 16, i / 16).a;
            // Adds one for a partly covered pixel. With a single sample a pixel is either in or
            // out, so none is expected; four samples also allow values in between.
            count += alpha > 0.1f && alpha < 0.9f;
        }
        return count;
    };
    EXPECT_EQ(between(1), 0);
    EXPECT_GT(between(4), 8);
}

TEST(Canvas, ShowsPicturesThatWerePreparedAndOthersAlike) {
    NEEDS_SCREEN(64, 64);
    Pixels pixels(200, 300);
    // A pattern without simple repetition, alpha included, so that a shifted or mixed up picture
    // would not pass as equal.
    for (size_t i = 0; i < pixels.rgba.size(); i++) pixels.rgba[i] = uint8_t(i * i / 911);
    const std::string file = pixels.png();
    const auto shown = [&](const Shared<Texture>& texture) {
        Screen::canvas().clear(kBlue);
        Screen::canvas().draw(boxes({{{5, 5, 50, 50}, kWhite}}, texture), {});
        return Screen::picture().rgba;
    };
    const auto expected = shown(Texture::load(file, "plain"));
    const auto early = Texture::load(file, "drawn at once"), late = Texture::load(file, "drawn later");
    const auto refilled = Texture::load(twoRows()->pixels().png(), "refilled");
    for (const auto& texture : {early, late, refilled}) texture->prepare();
    // The preparation begun above was for the two row picture. Its result is outdated now and must
    // not replace the new content when it is delivered.
    refilled->fill(file);
    // Drawn before the first delivery here, so the texture must look right whether or not its
    // preparation has finished.
    EXPECT_EQ(shown(early), expected);
    // Gives the preparations at least 20 milliseconds and takes over what is ready in each round.
    for (int i = 0; i < 20; i++) Texture::deliver(), SDL_Delay(1);
    EXPECT_EQ(shown(late), expected);
    EXPECT_EQ(shown(refilled), expected);
}

TEST(Canvas, DrawsAgainOnlyWhatChanged) {
    NEEDS_SCREEN(16, 16);
    const auto texture = twoRows();
    const DrawList list = boxes({{{0, 0, 16, 16}, kWhite}}, texture);
    const auto frame = [&](float alpha) {
        Screen::canvas().clear(kBlack);
        Screen::canvas().draw(list, {}, alpha);
        // Says whether the frame differs from the one shown before, which is what the checks below
        // rely on.
        return Screen::show();
    };
    EXPECT_TRUE(frame(1));
    EXPECT_FALSE(frame(1));
    EXPECT_TRUE(frame(0.5f));
    // The list and its placement stay as they were; new pixels in a texture must count as a change
    // on their own.
    texture->pixels(Pixels(2, 2));
    EXPECT_TRUE(frame(0.5f));
    EXPECT_FALSE(frame(0.5f));
}

TEST(Canvas, SurvivesTheLossOfTheContext) {
    NEEDS_SCREEN(16, 16);
    const auto texture = Texture::load(twoRows()->pixels().png(), "two rows");
    Screen::canvas().draw(boxes({{{0, 0, 16, 16}, kWhite}}, texture), {});
    const Pixels before = Screen::picture();
    const int context = Gpu::context;
    SDL_Event event{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&event);
    // Handles the queued reset event. Nothing is drawn by the test afterwards, so the equal
    // picture below means that texture and frame were both restored.
    Screen::show();
    EXPECT_NE(Gpu::context, context);
    EXPECT_EQ(Screen::picture().rgba, before.rgba);
    EXPECT_EQ(colorAt(before, 1, 15), kRed);
}

TEST(Material, FadesTheScreenAndOutlinesFigures) {
    NEEDS_SCREEN(64, 64);
    const auto fade = New<Material>("Custom/ScreenFade2"), outline = New<Material>("Outline");
    fade->color("_Color", kBlue.alpha(0.5f));
    outline->color("_OutlineColor", kGreen);
    Pixels dot(32, 32);
    // An opaque white square from 12 to 19 in an otherwise transparent picture; the outline has to
    // appear in the transparent part around it.
    for (int y = 12; y < 20; y++)
        for (int x = 12; x < 20; x++) std::fill_n(dot.at(x, y), 4, 255);
    DrawList list;
    list.add(New<Texture>(dot), outline, box({0, 0, 32, 32}, kWhite));
    Screen::canvas().clear(kRed);
    Screen::canvas().draw(list, {});
    const Pixels picture = takePicture("material");
    EXPECT_EQ(colorAt(picture, 16, 16), kWhite);
    // Two pixels left of the square is still outline, while x 4, eight pixels away, shows the red
    // background again.
    EXPECT_EQ(colorAt(picture, 10, 16), kGreen);
    EXPECT_EQ(colorAt(picture, 4, 16), kRed);
    Screen::cover(fade);
    // Half of the blue over red gives 0.5. The corner lies outside the 32 wide picture, so this
    // also shows that the cover fills the whole screen.
    EXPECT_NEAR(colorAt(takePicture("fade"), 63, 63).b, 0.5f, 0.01f);
    const LogCapture log;
    Material("Nonsense");
    EXPECT_TRUE(log.contains("no shader \"Nonsense\""));
}

TEST(Texture, BrokenFilesAreNamedAndGiveNone) {
    const LogCapture log;
    EXPECT_FALSE(Texture::load("<html>", "icon_7"));
    std::string cut = twoRows()->pixels().png();
    // The signature and header of a PNG take 33 bytes, so 40 bytes end inside the next part. The
    // string "cut" itself stays whole and is used again below.
    EXPECT_FALSE(Texture::load(cut.substr(0, 40), "icon_8"));
    std::string damaged = cut;
    // Skips the four letters of the name and the two bytes of the zlib header, so the flipped bit
    // is in the compressed data itself.
    damaged[damaged.find("IDAT") + 6] ^= 1;
    EXPECT_FALSE(Texture::load(damaged, "icon_9"));
    EXPECT_TRUE(log.contains("icon_7"));
    EXPECT_TRUE(log.contains("icon_8"));
    // A broken file leaves what was there; a JPEG file is read like a PNG.
    Pixels red(16, 16);
    for (size_t i = 0; i < red.rgba.size(); i++) red.rgba[i] = i % 4 == 0 || i % 4 == 3 ? 255 : 0;
    std::string jpeg(10000, 0);
    // The surface borrows the pixels, 64 bytes to a row, so "red" must outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(red.rgba.data(), 16, 16, 32, 64, SDL_PIXELFORMAT_RGBA32);
    // Writes straight into the string's storage, and the 1 has the stream closed afterwards.
    // Unused bytes stay zero, so the loader must also accept what follows the end of the picture.
    IMG_SaveJPG_RW(surface, SDL_RWFromMem(jpeg.data(), int(jpeg.size())), 1, 95);
    SDL_FreeSurface(surface);
    const auto photo = Texture::load(jpeg, "photo");
    ASSERT_TRUE(photo);
    EXPECT_FALSE(photo->fill("<html>"));
    EXPECT_EQ(photo->width(), 16);
    EXPECT_GT(colorAt(photo->pixels(), 8, 8).r, 0.95f);

    const auto texture = New<Texture>(5, 5);
    // Filling may change the size: the texture goes from 5 by 5 to the 2 by 2 of the file.
    EXPECT_TRUE(texture->fill(cut));
    EXPECT_EQ(texture->width(), 2);
}

TEST(Screen, GoesOnWithoutPicturesWhereNothingCanBeDrawn) {
    // Drawing calls stay allowed on a blind screen. It reports that nothing new was shown, yet
    // sizes and pictures read back keep their dimensions, so callers need no special case.
    Screen::open(Screen::Kind::Blind, 640, 360);
    EXPECT_EQ(Screen::width(), 640);
    const auto texture = twoRows();
    Screen::canvas().clear(kRed);
    Screen::canvas().draw(boxes({{{0, 0, 16, 16}, kWhite}}, texture), {});
    EXPECT_FALSE(Screen::show());
    EXPECT_EQ(Screen::picture().width, 640);
    const auto target = New<TargetTexture>(8, 4);
    target->draw();
    EXPECT_EQ(target->pixels().height, 4);
}
