/*
 * Writes an atlas table and its picture into the shipped folder and loads them by name, to check
 * that the two are paired and that a table without a picture is refused with a message.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/draw/atlas.h"
#include "engine/files/temp_folder.h"

TEST(PictureAssets, AnAtlasComesWithItsPicture) {
    const TempFolder folder;
    const std::string shipped = files::folders().shipped;
    files::write(shipped + "/2D/ui.png", Pixels(8, 4).png());
    files::write(shipped + "/2D/ui.atlas", R"({"sprites":[{"name":"b","x":1,"y":2,"w":3,"h":4}]})");
    files::write(shipped + "/alone.atlas", R"({"sprites":[]})");

    // The name is given in lower case and without an ending, although the folder is "2D".
    const Shared<Atlas> atlas = Atlas::byName("2d/ui");
    ASSERT_TRUE(atlas);
    // Compares pointers: atlas and texture lookup must share one texture.
    EXPECT_EQ(atlas->texture(), Texture::byName("2d/ui"));
    EXPECT_EQ(atlas->texture()->width(), 8);
    EXPECT_TRUE(atlas->find("b"));

    const LogCapture log;
    EXPECT_FALSE(Atlas::byName("alone"));
    EXPECT_TRUE(log.contains("cannot load alone.atlas: its picture is missing"));
}
