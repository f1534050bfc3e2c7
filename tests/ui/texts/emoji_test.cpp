/*
 * Tests labels that show pictures in place of codes such as [#a]. The fixture gives a label a
 * provider whose atlas holds two sprites, "a" and "b". The tests measure the label's width, read
 * pixels from the screen and ask the provider directly which code begins at an offset.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "ui/texts/ui_label_emoji.h"

namespace {
struct EmojiTest : testing::Test {
    void SetUp() override {
        resetAll();
        Object& root = Object::make("root");
        root.add<UIRoot>(), root.add<UIPanel>();
        source = &Object::make("source", root).add<DefaultEmojiProvider>();
        Pixels red(100, 50);
        // Four bytes make a pixel; bytes 0 and 3, red and alpha, are full, so the picture is
        // opaque red.
        for (size_t i = 0; i < red.rgba.size(); i++) red.rgba[i] = i % 4 == 0 || i % 4 == 3 ? 255 : 0;
        source->forceAtlas =
            New<Atlas>(New<Texture>(red), List<Sprite>{{"a", {0, 0, 50, 50}, {}}, {"b", {50, 0, 50, 50}, {}}});
        Object& o = Object::make("label", root);
        // Kept inactive until provider and font size are set.
        o.active(false);
        label = &o.add<UILabelEmoji>();
        label->mEmojiProvider = source;
        label->fontSize(100);
        o.active(true);
    }
    DefaultEmojiProvider* source;
    UILabelEmoji* label;
};
}  // namespace

TEST_F(EmojiTest, PicturesStandInTheirPlaceInTheText) {
    NEEDS_SCREEN(960, 540);
    label->text("I");
    // The width of one letter is measured, so that the expectations below hold for whatever font
    // is in use.
    const int letter = label->width();
    label->text("I[#a]I");
    EXPECT_NEAR(label->width(), 2 * letter + 80, 2) << "0.8 of the font size wide";
    player::frames(1);
    const Pixels picture = takePicture("emoji");
    EXPECT_EQ(colorAt(picture, 480, 290), Color(1, 0, 0));

    label->useEmojis(false);
    EXPECT_GT(label->width(), 2 * letter + 100) << "the plain characters";
    player::frames(1);
    const Color plain = colorAt(takePicture("emoji_off"), 480, 290);
    // Equal red and green rule out the red picture at this point.
    EXPECT_EQ(plain.r, plain.g);
    label->useEmojis(true);
    source->object().destroyNow();
    // The provider is destroyed while the label still refers to it; the new text must then fall
    // back to plain characters.
    label->text("I[#a]I.");
    player::frames(1);
    EXPECT_GT(label->width(), 2 * letter + 100);
}

TEST_F(EmojiTest, ASourceKnowsWhereItsPicturesAre) {
    const std::string text = "勇[#a][#c][#b]";
    const auto sequence = [](const Shared<EmojiVO>& e) { return e ? e->symbol.sequence : Text(); };
    // Offsets count characters, not bytes: the first character takes three bytes in UTF-8, yet
    // [#a] begins at 1 and [#b] at 1 + 4 + 4 = 9.
    EXPECT_EQ(sequence(source->MatchEmoji(text, 1)), "[#a]");
    EXPECT_EQ(sequence(source->MatchEmoji(text, 9)), "[#b]");
    // 0 is the plain character, 2 lies inside [#a], and 5 begins [#c], for which there is no
    // sprite.
    for (const int offset : {0, 2, 5}) EXPECT_FALSE(source->MatchEmoji(text, offset)) << offset;
    EXPECT_FALSE(source->MatchEmoji(text, 1, 3)) << "longer than the rest";

    const FilterEmojiProvider filtered(source,
                                       [](std::string_view, const TextSymbol& s) { return s.sequence == "[#b]"; });
    EXPECT_FALSE(filtered.MatchEmoji(text, 1, 4));
    EXPECT_TRUE(filtered.MatchEmoji(text, 9, 4));
}
