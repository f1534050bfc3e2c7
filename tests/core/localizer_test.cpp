/*
 * Checks how a label gets its caption and how a picture is exchanged for the one of the current
 * language. Both components do their work when their object becomes active, so the tests switch it
 * off and on; the picture can also be loaded again by a direct call.
 */
#include "core/localizer.h"

#include <gtest/gtest.h>

#include "core/localizer_2d.h"
#include "engine/archive/zip_writer.h"
#include "engine/bundle/bundle.h"
#include "engine/draw/texture.h"
#include "engine/toolkit/ui_texture.h"
#include "tests/support/captions.h"

TEST(Localizer, FillsItsLabelWheneverItIsShown) {
    const CaptionWorld world{{"hello", "Hello"}};
    Object& object = Object::make("label");
    auto& label = object.add<UILabel>();
    auto& localizer = object.add<Localizer>();
    label.text("as designed");
    object.active(false);
    object.active(true);
    EXPECT_EQ(label.text(), "as designed");
    // A key that has no caption shows itself in quotes, while the unset key above left the label
    // alone.
    for (const auto& [key, text] : {std::pair("hello", "Hello"), std::pair("missing", "\"missing\"")}) {
        localizer.key(key);
        object.active(false);
        object.active(true);
        EXPECT_EQ(label.text(), text);
    }
    label.text("Turn 3");
    object.active(false);
    object.active(true);
    EXPECT_EQ(label.text(), "Turn 3") << "who gave it a text of its own keeps it";
}

TEST(Localizer2D, ShowsTheLanguagesOwnPicture) {
    const CaptionWorld world;
    // The language is added to the asset name, so "logo" finds logo_en.png; width 5 tells it from
    // the old picture's 1.
    ZipWriter zip(world / "art");
    zip.add("logo_en.png", Pixels(5, 1).png());
    zip.save();
    const Bundle bundle("art", world / "art");
    Object& object = Object::make("logo");
    // Stays inactive until target and names are set, since activation already looks for the
    // picture.
    object.active(false);
    auto& picture = object.add<UITexture>();
    picture.mainTexture(New<Texture>(1, 1));
    auto& localizer = object.add<Localizer2D>();
    localizer.target = &picture;
    localizer.bundleName = "Art";
    localizer.assetName = "banner";
    object.active(true);
    EXPECT_EQ(picture.mainTexture()->width(), 1) << "stays without a picture for the language";
    localizer.assetName = "logo";
    localizer.LoadLocalizer2D();
    EXPECT_EQ(picture.mainTexture()->width(), 5);
}
