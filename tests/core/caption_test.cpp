/*
 * Checks how captions are found by ID, filled with arguments and chosen by language, and then
 * whether the sample captions cover the IDs that the sources and sample tables use. The first
 * tests put a few texts into a CaptionWorld and ask Caption or LanguageLoader for them. A table
 * given to addTable counts only once the master data has been set up. The last two tests do
 * without such a world and search real files as plain text, in folders relative to the working
 * directory.
 */
#include "core/caption.h"

#include <gtest/gtest.h>

#include <cctype>
#include <filesystem>
#include <regex>
#include <sstream>

#include "core/language_loader.h"
#include "engine/base/log.h"
#include "engine/files/files.h"
#include "engine/time/date_time.h"
#include "masterdata/master_data_manager.h"
#include "tests/support/captions.h"
#include "tests/support/tables.h"

// An argument that is not given leaves nothing behind, so "{0}-{1}" with "a" becomes "a-".
// Two-digit numbers are no placeholders: "{10}{0}" with 1 becomes "{10}1".
TEST(Caption, PlaceholdersBecomeParameters) {
    const CaptionWorld world{{"two", "{0}-{1}"}, {"ten", "{10}{0}"}, {"lines", "a\\nb"}};
    EXPECT_EQ(Caption::Get("two", "a"), "a-");
    EXPECT_EQ(Caption::Get("two", 7, "b"), "7-b");
    EXPECT_EQ(Caption::Get("ten", 1), "{10}1");
    EXPECT_EQ(Caption::Get("lines"), "a\nb");
    // A missing ID comes back in double quotes, arguments or not, and IsEmptyCaption recognises a
    // miss by this form.
    EXPECT_EQ(Caption::Get("missing", 1), "\"missing\"");
    EXPECT_TRUE(LanguageLoader::GetInstance()->IsEmptyCaption("missing", Caption::Get("missing")));
}

TEST(Caption, TheTitleHasItsOwnUntilTheTablesAreLoaded) {
    const CaptionWorld world{{"old", "Old"}, {"both", "Shipped"}};
    addTable("LanguageClient.json", "{'new':{'en':'New {0}'},'both':{'en':'Sent'}}");
    LanguageLoader* const loader = LanguageLoader::GetInstance();
    loader->InitLanguageFile(true);
    EXPECT_EQ(Caption::Get("new"), "\"new\"");

    // The routine works only while it is stepped, so this loop runs the whole setup at once,
    // without any frames.
    for (Routine load = MasterDataManager::instance->Setup(); load.step();) {
    }
    EXPECT_EQ(Caption::Get("new", 1), "New 1");
    // Loaded texts are laid over the shipped ones: "both" changes to "Sent", while "old", which
    // the table lacks, stays.
    EXPECT_EQ(Caption::Get("both"), "Sent");
    EXPECT_EQ(Caption::Get("old"), "Old") << "the server may not know of it";

    // An empty table is logged and otherwise ignored; what was loaded before remains in use.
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
    // Two lookups give two errors, one for each broken file and not four, because a failed load is
    // not tried again.
    EXPECT_EQ(log.count(LogLevel::Error), 2);
    EXPECT_TRUE(log.contains("StaticData/LanguageSystem: JSON"));
}

TEST(Caption, AnEditionMayHaveItsOwn) {
    const CaptionWorld world{{"currency@Velnor", "$"}, {"currency@", "?"}};
    // An ID that ends in "@" is sought with the edition's name behind it first; the bare
    // "currency@" would have given "?".
    EXPECT_EQ(Caption::Get("currency@"), "$");
}

TEST(Caption, WeekdaysFollowTheLanguage) {
    const CaptionWorld world{{"ui_weekly_3", "Wed"}, {"day", "{0:ddd}"}};
    // 31 January 2024 was a Wednesday, day 3. Get without arguments must leave "{0:ddd}" as it is,
    // since formatWith fills it only afterwards.
    EXPECT_EQ(formatWith(Caption::Get("day"), {DateTime::of(2024, 1, 31)}), "Wed");
}

// "#" leads to a caption ID and "@{" to JSON with a text for each language; other texts pass
// unchanged, even "@plain".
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
    // The text has no "fr", so "en" stands in. Nothing stands in for "de", which gives an empty
    // text and a log line.
    chooseLanguage("fr");
    EXPECT_EQ(LanguageLoader::ProcessString(inlined), "Hi") << "the language that stands in";
    chooseLanguage("de");
    EXPECT_EQ(LanguageLoader::ProcessString(inlined), "");
    EXPECT_TRUE(log.contains("Leak language: (de)"));
}

namespace {
// The texts of all files below a folder whose names end so.
std::string textsIn(const char* folder, const std::string& ending) {
    std::string texts;
    // The added line break keeps the last line of one file apart from the first line of the next.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (const std::string file = entry.path().string(); file.ends_with(ending)) texts += files::read(file) + "\n";
    return texts;
}

// "2_lobby_news", "x_none", "ui_yes", but not "2_Lobby", which is a scene.
bool isCaptionID(std::string_view text) {
    if (text.starts_with("x_") || text.starts_with("ui_") || text.starts_with("uipop_")) return true;
    // Only the first character has to be a digit. Finding "_" first also proves that text[0]
    // exists.
    const size_t end = text.find('_');
    return end != text.npos && std::isdigit(text[0]) && end + 1 < text.size() && std::islower(text[end + 1]);
}
}  // namespace

TEST(Caption, EachThatTheSourceNamesIsThere) {
    const std::string languages[] = {textsIn("sample/captions", "en.json"), textsIn("sample/captions", "tc.json")};
    const std::string tables = textsIn("sample/tables", ".json");
    std::istringstream source(textsIn("src", ".cpp"));
    int count = 0;
    for (std::string line; std::getline(source, line);) {
        if (line.find("onfig") != line.npos) continue;  // it reads the configuration, whose keys look the same
        // Walks from one quoted text to the next; the search goes on behind the closing quote, so
        // that this one does not open another text.
        for (size_t begin = line.find('"'), end; begin != line.npos; begin = line.find('"', end + 1)) {
            end = line.find('"', begin + 1);
            if (end == line.npos) break;
            // The opening quote stays in the ID and ties the search to the start of a JSON string.
            // A "{" ends the ID early, as the rest is known only at run time.
            const std::string id = line.substr(begin, std::min(end, line.find('{', begin)) - begin);
            if (!isCaptionID(id.substr(1))) continue;
            // Others are completed at run time, name a page in the tables, or how long a text may be.
            const std::string_view rest = std::string_view(line).substr(end + 1);
            // A literal that is the whole first argument must match a complete key, such as
            // "2_lobby_news" with its closing quote and colon. For others it is enough that some
            // quoted text begins so.
            const bool isWhole = line.substr(0, begin).ends_with("Caption::Get(") && !id.ends_with('@') &&
                                 (rest.starts_with(',') || rest.starts_with(')'));
            const bool isOther = !isWhole && (tables.find(id) != tables.npos || id.ends_with("Size"));
            for (const std::string& captions : languages)
                EXPECT_TRUE(isOther || captions.find(isWhole ? id + "\":" : id) != captions.npos) << id;
            count++;
        }
    }
    // Keeps the test from passing because the scan found next to nothing.
    EXPECT_GT(count, 500);
}

TEST(Caption, EachKindOfBattleTellsWhatARetreatCosts) {
    const std::string tables = textsIn("sample/tables", ".json");
    const std::string languages[] = {textsIn("sample/captions", "en.json"), textsIn("sample/captions", "tc.json")};
    // The pattern itself contains a bracket followed by a quote, which would end a raw string
    // without the "re" delimiter.
    const std::regex kind(R"re("teamType": "(\w+)")re");
    int count = 0;
    for (std::sregex_iterator found(tables.begin(), tables.end(), kind), end; found != end; ++found, count++)
        for (const std::string& captions : languages)
            EXPECT_NE(captions.find("\"4_battle_retreat_" + found->str(1) + "\":"), captions.npos) << found->str(1);
    EXPECT_GT(count, 2);
}
