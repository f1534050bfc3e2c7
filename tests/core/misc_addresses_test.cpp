/*
 * Covers the web addresses the client opens and the comparison of its version with the server's.
 * Addresses are taken apart, given or stripped of parameters and put together again, so most
 * checks are about what is escaped, kept or dropped. The later tests change the shared ClientData
 * and SystemConfig instances and set the ClientData fields back to null when done.
 */
#include <gtest/gtest.h>

#include "core/misc_utilities.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/text/url.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/captions.h"

using Misc = MiscUtilities;

TEST(WebAddresses, AreRebuiltWithoutWhatOnlyTheClientReads) {
    // The fragment and openbrowser are dropped, and a repeated key becomes one with its values
    // joined by a comma. Escapes are read and written anew: %26, %23 and %25 stay escaped, %3D
    // becomes a bare =, and + becomes %20.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"https://a.b/page", "https://a.b/page"},
        {"https://a.b/page?x=1&openbrowser=true&y=2#end", "https://a.b/page?x=1&y=2"},
        {"https://a.b/page?x=1&x=2", "https://a.b/page?x=1,2"},
        {"https://a.b/page?q=a%26b%3D1%23+c%20%25", "https://a.b/page?q=a%26b=1%23%20c%20%25"},
        {"no address", "no address"},
    };
    const LogCapture log;
    for (const auto& [url, expected] : cases) {
        int calls = 0;
        Misc::ProcessingURL(url, [&](const std::string& page, const Misc::Parameters& parameters) {
            calls++;
            EXPECT_EQ(page, expected);
            // Dropped from the address, openbrowser must still reach the callback, which has no
            // other way to learn of it.
            EXPECT_EQ(parameters.get("openbrowser"),
                      std::string_view(url).find("openbrowser") == std::string::npos ? "" : "true");
        });
        EXPECT_EQ(calls, 1) << url;
    }
    // One error for the whole table, though each address, even one that cannot be parsed, still
    // gets its callback once.
    EXPECT_EQ(log.count(LogLevel::Error), 1);
    EXPECT_TRUE(log.contains("[ProcessingURL] Parser Uri Error: "));
    // Parameters passed in come first and win over those of the same name in the address.
    EXPECT_EQ(Misc::RebuildURL("https://a.b/?x=1&y=2", {{"y", "own"}}), "https://a.b/?y=own&x=1");
}

TEST(WebAddresses, TellThePageWhoLooksAtIt) {
    const CaptionWorld world;
    const Url url = Url::parse(Misc::AppendNeededURL("https://a.b/page?lang=tc"));
    EXPECT_EQ(url.query.get("lang"), "tc") << "what is there stays";
    EXPECT_EQ(url.query.get("server"), SystemConfig::instance->global().get("game_server_address"));
    EXPECT_EQ(url.query.get("symbol"), "Velnor");
    EXPECT_TRUE(url.query.contains("randommagic"));
    EXPECT_EQ(Misc::AppendNeededURL(""), "");

    ClientData::instance->myProfile = New<UserInfo>();
    ClientData::instance->myProfile->UID = "a&b 1";
    // Escaped, or the & inside the UID would end the parameter early.
    EXPECT_NE(Misc::AppendNeededURL("https://a.b").find("&uid=a%26b%201&"), std::string::npos);
    ClientData::instance->myProfile = nullptr;
    // The address already ends in a question mark, so the first parameter follows it with neither
    // a second one nor an &.
    EXPECT_TRUE(Misc::AppendNeededURL("https://a.b/?").starts_with("https://a.b/?server="));
}

TEST(WebAddresses, MayDifferByLanguage) {
    const CaptionWorld world;
    // The result and the address are separate answers: {"en":"page"} yields "page" but false, as
    // that is no web address. A bare "page" yields an empty address.
    const std::tuple<const char*, bool, const char*> cases[] = {
        {"http://a.b", true, "http://a.b"},
        {R"({"en":"https://a.b/en","tc":"https://a.b/tc"})", true, "https://a.b/en"},
        {R"({"en":"page"})", false, "page"},
        {R"({"type":101,"strParam1":"prefab"})", false, ""},
        {"{}", false, ""},
        {"page", false, ""},
        {"", false, ""}};
    const LogCapture log;
    for (const auto& [text, expected, expectedAddress] : cases) {
        // A value no case expects, so the check fails if the address is left untouched when the
        // result is false.
        std::string address = "?";
        EXPECT_EQ(Misc::IsWebviewURL(text, address), expected) << text;
        EXPECT_EQ(address, expectedAddress) << text;
    }
    EXPECT_EQ(log.count(LogLevel::Warning), 0) << "a command is no address that lacks a language";
}

TEST(ClientVersion, ComparesByNumbers) {
    const CaptionWorld world;
    // Parts compare as numbers, so 1.2.10 is older than 1.10.0, which text order would reverse. -1
    // asks for an older client, 0 for an equal one, 1 for a newer one. The list is more than a set
    // of allowed results: {1} accepts 1.10.0 against 1.2.10, {-1, 1} does not. A missing part is
    // not zero, so 1.2 does not equal 1.2.0.
    const std::tuple<const char*, const char*, List<int>, bool> cases[] = {
        {"1.2.10", "1.10.0", {-1}, true}, {"1.10.0", "1.2.10", {-1}, false},    {"1.2.3", "1.2.3", {-1}, false},
        {"1.10.0", "1.2.10", {1}, true},  {"1.10.0", "1.2.10", {-1, 1}, false}, {"1.2.3", "1.2.3", {-1, 0}, true},
        {"1.2", "1.2.0", {0}, false},     {"1.2", "1.2.1", {-1}, true}};
    for (const auto& [own, server, check, expected] : cases) {
        SystemConfig::instance->global().set("game_version", own);
        ClientData::instance->clientInfo = New<APIData::ClientInfo>();
        ClientData::instance->clientInfo->game_server_version = server;
        EXPECT_EQ(Misc::CheckClientVersionIs(check), expected) << own << " " << server;
    }
    ClientData::instance->clientInfo = nullptr;
}
