#include "masterdata/config_data.h"

#include <gtest/gtest.h>

#include "net/account_replies.h"
#include "net/client_data.h"
#include "tests/support/captions.h"

TEST(ConfigData, AMissingValueNeverStopsACaller) {
    resetAll();
    LogCapture log;
    EXPECT_EQ(ConfigIntData::GetInstance()->GetConfig("a"), -1);
    EXPECT_EQ(ConfigDoubleData::GetInstance()->GetConfig("a"), -1);
    EXPECT_EQ(log.lines.size(), 2u);
    EXPECT_TRUE(log.contains("Config still not initialize."));
    // Before a load a string is null. After a load an unknown key gives an empty text instead.
    EXPECT_EQ(ConfigStringData::GetInstance()->GetConfig("a"), nullptr);

    log.lines.clear();
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"a","content":5},{"key":"a","content":6}])");
    ConfigDoubleData::GetInstance()->SetDataInfo(R"([{"key":"a","content":0.5}])");
    ConfigStringData::GetInstance()->SetDataInfo(R"([{"key":"a"}])");
    // Of two rows with the same key, the first one counts.
    EXPECT_EQ(ConfigIntData::GetInstance()->GetConfig("a"), 5);
    EXPECT_EQ(ConfigDoubleData::GetInstance()->GetConfig("a"), 0.5);
    EXPECT_FALSE(ConfigStringData::GetInstance()->GetConfig("a") == nullptr);
    EXPECT_EQ(ConfigIntData::GetInstance()->GetConfig("b"), -1);
    // Once loaded, the int table reports no miss, while the double and string tables log one line
    // each.
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(ConfigDoubleData::GetInstance()->GetConfig("b"), -1);
    EXPECT_EQ(ConfigStringData::GetInstance()->GetConfig("b"), "");
    EXPECT_EQ(log.lines.size(), 2u);
    EXPECT_TRUE(log.contains("Cannot find config: b"));
}

TEST(ConfigData, TextsResolveTheirPlaceholdersOnce) {
    const CaptionWorld world;
    auto& table = *ConfigStringData::GetInstance();
    const char* const json =
        R"([{"key":"page","content":"[cdn]/help/[lang]/[lang].html"},{"key":"shop@Velnor","content":"v"}])";
    table.SetDataInfo(json);
    ClientData::instance->clientInfo = New<APIData::ClientInfo>();
    // The domain is set after the load and still gets into the text, because placeholders are
    // filled in when a key is read.
    ClientData::instance->clientInfo->CDNDomain = "https://files";
    EXPECT_EQ(table.GetConfig("page"), "https://files/help/en/en.html");
    // The caller's key ends at the @, though the row's key goes on after it.
    EXPECT_EQ(table.GetConfig("shop@"), "v");

    chooseLanguage("tc");
    // The filled text is kept from the first read, so a change of language shows only after the
    // table is loaded again.
    EXPECT_EQ(table.GetConfig("page"), "https://files/help/en/en.html");
    table.SetDataInfo(json);
    EXPECT_EQ(table.GetConfig("page"), "https://files/help/tc/tc.html");
}
