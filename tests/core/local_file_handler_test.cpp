/*
 * Exercises the saving and loading of local files, plain and enciphered. Each test writes through
 * the handler and reads back through it; where the stored form matters, content() looks at the raw
 * bytes as well. Order counts within a test, because a read may itself rewrite a file or move it
 * aside, so the disk is looked at after the load.
 */
#include "core/local_file_handler.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/texture.h"
#include "engine/files/temp_folder.h"

class LocalFiles : public testing::Test {
protected:
    std::string content(std::string_view name) const { return files::read(handler.dir() + "/" + std::string(name)); }

    const TempFolder folder;
    const LogCapture log;
    const LocalFileHandler& handler = *LocalFileHandler::instance;
};

TEST_F(LocalFiles, AMissingFileReadsAsEmpty) {
    EXPECT_FALSE(handler.FileExsist("Global.txt"));
    const Text text = handler.Load("Global.txt", false);
    EXPECT_EQ(text, "");
    EXPECT_FALSE(text == nullptr);
    EXPECT_EQ(log.lines.back().text, "load file " + handler.dir() + "/Global.txt empty.");
}

TEST_F(LocalFiles, TextsComeBackAsTheyWereSaved) {
    for (const bool enciphered : {false, true}) {
        handler.Save("[\"héllo 世界\"]", "file", enciphered);
        EXPECT_EQ(handler.Load("file", enciphered), "[\"héllo 世界\"]");
        // In a plain file the letters "llo" can be found as they are, so the search must fail
        // exactly when enciphered is true.
        EXPECT_EQ(content("file").find("llo") == std::string::npos, enciphered);
    }
    handler.Save("", "empty", false);
    // Empty content passes even the enciphered read and comes back as "", not as null.
    EXPECT_EQ(handler.Load("empty", true), "");
}

TEST_F(LocalFiles, PlainJsonIsEncipheredAtTheFirstRead) {
    handler.Save("{\"a\":1}", "clientSetting_bool", false);
    EXPECT_EQ(handler.Load("clientSetting_bool", true), "{\"a\":1}");
    EXPECT_NE(content("clientSetting_bool"), "{\"a\":1}");
    EXPECT_EQ(handler.Load("clientSetting_bool", true), "{\"a\":1}");
}

TEST_F(LocalFiles, ADamagedFileCountsAsMissingAndIsKeptAside) {
    handler.Save("[1]", "damaged", false);
    // Load answers damage in two ways, by throwing here and with null below; loadJson turns both
    // into null.
    EXPECT_THROW(handler.Load("damaged", true), FormatError);
    handler.Save("AAAAAAAAAAAAAAAAAAAAAA==", "damaged", false);
    EXPECT_TRUE(handler.Load("damaged", true) == nullptr);

    // JSON that breaks off is enciphered properly, so deciphering it succeeds and the parsing is
    // what fails.
    handler.Save("{\"a\":1,", "enciphered", true);
    const std::string cutOff = content("enciphered");
    for (const std::string& damage : {std::string("[1]"), std::string("AAAAAAAAAAAAAAAAAAAAAA=="), cutOff}) {
        handler.Save(damage, "userDataCache", false);
        const auto read = handler.loadJson<Map<Text, int>>("userDataCache", true);
        EXPECT_TRUE(read == nullptr) << damage;
        EXPECT_FALSE(handler.FileExsist("userDataCache"));
    }
    // None took the place of an earlier one.
    EXPECT_EQ(content("userDataCache.damaged"), "[1]");
    EXPECT_EQ(content("userDataCache.damaged3"), cutOff);
}

TEST_F(LocalFiles, ACachedPictureIsHandedOverOrNone) {
    handler.Save(Pixels(3, 2).png(), "picture");
    handler.Save("no picture", "broken");
    const std::pair<const char*, int> cases[] = {{"picture", 3}, {"broken", 0}, {"missing", 0}};
    for (const auto& [name, expected] : cases) {
        // Neither 0 nor a real width: if the callback were not called for a broken or missing
        // picture, -1 would remain.
        int width = -1;
        const bool loaded = handler.LoadLocalCachedImage(
            name, [&](const Shared<Texture>& picture) { width = picture ? picture->width() : 0; });
        EXPECT_EQ(width, expected) << name;
        EXPECT_EQ(loaded, expected > 0) << name;
    }
}
