#include "core/caption.h"

#include <gtest/gtest.h>

#include "core/language_loader.h"
#include "engine/base/log.h"
#include "engine/time/date_time.h"
#include "masterdata/master_data_manager.h"
#include "tests/support/captions.h"
#include "tests/support/tables.h"

TEST(Caption, PlaceholdersBecomeParameters) {
    const CaptionWorld world{{"two", "{0}-{1}"}, {"ten", "{10}{0}"}, {"lines", "a\\nb"}};
    EXPECT_EQ(Caption::Get("two", "a"), "a-");
    EXPECT_EQ(Caption::Get("two", 7, "b"), "7-b");
    EXPECT_EQ(Caption::Get("ten", 1), "{10}1");
    EXPECT_EQ(Caption::Get("lines"), "a\nb");
    EXPECT_EQ(Caption::Get("missing", 1), "\"missing\"");
    EXPECT_TRUE(LanguageLoader::GetInstance()->IsEmptyCaption("missing", Caption::Get("missing")));
}

TEST(Caption, TheTitleHasItsOwnUntilTheTablesAreLoaded) {
    const CaptionWorld world{{"old", "Old"}, {"both", "Shipped"}};
    addTable("LanguageClient.json", "{'new':{'en':'New {0}'},'both':{'en':'Sent'}}");
    LanguageLoader* const loader = LanguageLoader::GetInstance();
    loader->InitLanguageFile(true);
    EXPECT_EQ(Caption::Get("new"), "\"new\"");

    for (Routine load = MasterDataManager::instance->Setup(); load.step();) {
    }
    EXPECT_EQ(Caption::Get("new", 1), "New 1");
    EXPECT_EQ(Caption::Get("both"), "Sent");
    EXPECT_EQ(Caption::Get("old"), "Old") << "the server may not know of it";

    addTable("LanguageClient.json", "");
    const LogCapture log;
    loader->InitLanguageFile(true);
    EXPECT_EQ(log.lines.back().text, "language file is empty or null.");
    EXPECT_EQ(Caption::Get("new", 1), "New 1");
}

TEST(Caption, BrokenShippedTextsAreNamedOnceAndTheProgramGoesOn) {
    const CaptionWorld world;
    for (const char* name : {"LanguageSystem", "LanguageClient"})
        files::write(world / "shipped/StaticData/" + name + ".json", "{'a':");
    const LogCapture log;
    for (int i = 0; i < 2; i++) EXPECT_EQ(Caption::Get("a"), "\"a\"");
    EXPECT_EQ(log.count(LogLevel::Error), 2);
    EXPECT_TRUE(log.contains("StaticData/LanguageSystem: JSON"));
}

TEST(Caption, AnEditionMayHaveItsOwn) {
    const CaptionWorld world{{"currency@Velnor", "$"}, {"currency@", "?"}};
    EXPECT_EQ(Caption::Get("currency@"), "$");
}

TEST(Caption, WeekdaysFollowTheLanguage) {
    const CaptionWorld world{{"ui_weekly_3", "Wed"}, {"day", "{0:ddd}"}};
    EXPECT_EQ(formatWith(Caption::Get("day"), {DateTime::of(2024, 1, 31)}), "Wed");
}

TEST(Caption, TextsMayCarryTheirTranslations) {
    const CaptionWorld world{{"hello", "Hello"}};
    const std::string inlined = R"(@{"en":"Hi","tc":"嗨"})";
    const std::pair<std::string, const char*> cases[] = {
        {"", ""}, {"plain", "plain"}, {"@plain", "@plain"}, {"#hello", "Hello"}, {inlined, "Hi"}, {"@{broken", ""}};
    const LogCapture log;
    for (const auto& [text, expected] : cases) EXPECT_EQ(LanguageLoader::ProcessString(text), expected) << text;
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "Parse language json failed:@{broken");

    chooseLanguage("tc");
    EXPECT_EQ(LanguageLoader::ProcessString(inlined), "嗨");
    chooseLanguage("fr");
    EXPECT_EQ(LanguageLoader::ProcessString(inlined), "Hi") << "the language that stands in";
    chooseLanguage("de");
    EXPECT_EQ(LanguageLoader::ProcessString(inlined), "");
    EXPECT_TRUE(log.contains("Leak language: (de)"));
}
