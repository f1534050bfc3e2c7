/*
 * Walks from a fresh device to the lobby, and then along the ways on which the start can fail. The
 * failures are faults of the test server, answers of the platform's sign-in or damaged files, set
 * before the launch or restart that meets them. After each one the test expects a message, takes
 * the button it offers and must reach the start again. The last test solves a captcha while a
 * request holds up the lobby.
 */
#include "tests/support/road.h"

#include "core/de_encode.h"
#include "core/local_database.h"
#include "engine/device/platform_sdk.h"
#include "engine/text/text_tools.h"
#include "engine/web/transfers.h"
#include "lobby/lobby_mode.h"
#include "lobby/lobby_profile_ui.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_request.h"
#include "net/user_info.h"
#include "startup/title_mode.h"
#include "startup/ui_captcha.h"
#include "ui/dialogs/ui_pop_up_input.h"

TEST_F(RoadTest, LeadsAFreshDeviceToTheLobbyAndKeepsTheAccount) {
    launch();
    reachStart();
    reachLobby();
    const auto* const header = LobbyMode::instance->object().getInChildren<LobbyProfileUI>();
    EXPECT_EQ(header->MyName->text(), "Player");
    EXPECT_EQ(header->MyLvel->text(), "Lv. 1");
    UserInfo& profile = *ClientData::instance->myProfile;
    profile.experience = 76'499;
    profile.SetLvAndAP();
    // The experience was written into the profile directly, past the server's replies, so the
    // header has to be told to refresh.
    LobbyProfileUI::needForceUpdateUI = true;
    player::frames(1);
    EXPECT_EQ(header->MyExpLabel->text(), "Max") << header->MyLvel->text();
    UIPopUp_::Open("", "Welcome", nullptr);
    EXPECT_EQ(message(), "Welcome");
    player::click("ButtonOK");
    Text answer;
    UIPopUpInput::Open("", "Who is there?", [&](Text text) { answer = text; }, nullptr);
    player::click("Input"), player::type("Me"), player::click("ButtonOK");
    EXPECT_EQ(answer, "Me");
    const Text account = ClientData::instance->myLocalDataCache->seqID;
    EXPECT_FALSE(account.empty());

    server.faults.add("status=500@/*0");  // no file can be had any more
    restart();
    // The start must get by with what the device has stored, and the ID it shows is the proof.
    reachStart();
    EXPECT_EQ(TitleMode::instance->PublicID->text(), "Player ID: P" + account);
    server.faults.clear();
    reachLobby();
    EXPECT_EQ(ClientData::instance->myLocalDataCache->seqID, account);
    // One call for both starts: the second one used the stored account and did not make another.
    EXPECT_EQ(server.received("CreateAvatar").size(), 1u);
}

TEST_F(RoadTest, AFailedSignInMayBeRepeated) {
    PlatformSdk::answers().handshake = [] { return PlatformSdk::Reply{503, ""}; };
    launch();
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_TRUE(isIn("Start"));
    // Puts the default answers back before the click, which signs in again at once.
    PlatformSdk::answers() = {};
    player::click("ButtonOK");
    reachStart();
}

// Whatever the server does, a message tells of it, and the player gets on once the server works again.
TEST_F(RoadTest, EveryFailureOnTheTitleHasItsMessageAndAWayOn) {
    const char* const noServer = "The server could not be reached";
    const char* const noAnswer = "The server did not answer";
    const char* const noData = "The game's data could not be downloaded";
    struct Case {
        const char* fault;
        const char* message;
        // Most cases go on with this button, so only those that differ name one.
        const char* wayOn = "ButtonOK";
    };
    // The limit is shared by all transfers, so it is kept here and put back in each round.
    const double patience = Transfers::silenceLimit;
    for (const Case& c : {Case{"status=500@GetClientInfo", noServer},
                          {"garbled@GetClientInfo", noServer},
                          {"maintenance@GetClientInfo", "伺服器維護中"},
                          {"refuse=-1:Back soon!@GetClientInfo", "Back soon!"},
                          {"refuse=1@GetClientInfo", noAnswer},
                          {"status=500@GetClientDataMD5", noData, "ButtonYes"},
                          {"maintenance@GetClientDataMD5", noData, "ButtonYes"},
                          {"status=500@/table/*5", noData, "ButtonYes"},
                          {"half@/table/*5", noData, "ButtonYes"},
                          {"broken@/table/*2", noData, "ButtonYes"},
                          // The last: the server goes on with the call that was given up, and would take a later fault.
                          {"slow=3@GetClientInfo", noServer}}) {
        SCOPED_TRACE(c.fault);
        // Without the stored tables the game has to download them again, and so meets the faults
        // set for them.
        files::remove(files::folders().persistent + "/localcache");
        server.faults.add(c.fault);
        restart();
        // The reply takes 3 seconds, so a limit of 0.3 gives up long before it.
        Transfers::silenceLimit = std::string_view(c.fault).starts_with("slow") ? 0.3 : patience;
        // A case may stop at the "done" button first or go straight to its message, so either ends
        // the wait.
        player::waitFor([] { return isShown("done") || !message().empty(); });
        if (isShown("done")) player::click("done");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 60));
        EXPECT_TRUE(message().starts_with(c.message)) << message();
        Transfers::silenceLimit = patience;
        player::click(c.wayOn);
        reachStart();
    }
}

TEST_F(RoadTest, AWrongAddressOfTheServerIsRepairedOnTheTitle) {
    const std::string config = files::folders().persistent + "/Global.txt";
    // Changed before the launch, so the very first call goes astray.
    files::write(config, replaceAll(files::read(config), "127.0.0.1", "127.0.0.9"));
    launch();
    player::click("done");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 60));
    player::click("ButtonOK");
    player::click("menuButton");
    // Clearing the cache is the way out here, as trying again would only use the same wrong
    // address.
    player::click("clearCache");
    player::click("ButtonYes");
    player::click("ButtonOK");
    reachStart();
}

TEST_F(RoadTest, ADamagedTableIsNoDeadEnd) {
    launch();
    reachStart();
    const std::string config = files::folders().persistent + "/Global.txt", table = LocalDatabase::dir() + "Item.json";
    const std::string intact = files::read(table);
    // Puts the entry in front of the others: substr(1) drops the old opening brace, which the new
    // text brings along.
    files::write(config, "{\"isLocalStaticData\":\"true\"," + files::read(config).substr(1));
    // Encrypted like an intact table, so that it can be decrypted and fails only when its broken
    // JSON is read.
    files::write(table, DeEncode::EncryptString("[{", DeEncode::cryptKey, DeEncode::cryptIV));
    restart();
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_TRUE(message().starts_with("The game's data could not be downloaded")) << message();
    files::write(table, intact);
    player::click("ButtonYes");
    reachStart();
}

TEST_F(RoadTest, ACaptchaCanBeSolvedWhileItsRequestBlocksTheLobby) {
    launch();
    reachStart();
    reachLobby();
    server.captcha("0");
    server.forgetSessions();
    bool isDone = false;
    // The request is still waiting for its reply when the captcha opens. Its callback runs only
    // after the puzzle is solved, which isDone shows.
    ServerRequest::run(
        LobbyMode::instance.get(), "", [](auto reply) { ServerAPI::GetGiftList(reply); },
        [&](const ServerReply&) { isDone = true; });
    ASSERT_TRUE(player::waitFor([] { return UICaptcha::instance->isChecking; }));
    // Moves the piece directly to where the captcha "0" expects it.
    UICaptcha::instance->captchaImgRoot->position({0, 0});
    player::click("captchaRoot/check");
    EXPECT_TRUE(player::waitFor([&] { return isDone; }));
}
