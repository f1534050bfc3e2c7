/*
 * Drives the buttons of the lobby the way a player does and checks what each one leads to: a page,
 * a message that explains the refusal, or nothing because the button is hidden. Every test walks
 * launch(), reachStart() and reachLobby() in that order, since the buttons and LobbyMode::instance
 * are used right after it. The tests then replace config, profile or shop data in the client's
 * singletons and either click by name or build a lone button component. Results are read through
 * isShown() and message(), so the buttons are judged by what appears on the screen.
 */
#include "engine/base/log.h"
#include "lobby/back_lobby_flag.h"
#include "lobby/button_controller_data_by_server.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_action_button.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_lobby_ui_button_arena.h"
#include "lobby/open_webview_button.h"
#include "lobby/point_hint_object.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "shop/cashier_data.h"
#include "tests/support/road.h"

using LobbyButtonsTest = RoadTest;

// The first half shows that a click reaches its page and that the back key closes it again. The
// second half empties the string config, so each door must answer with a message instead of
// failing silently. The message has to be closed with ButtonOK before the next door is clicked.
TEST_F(LobbyButtonsTest, DoorsOpenTheirPageOrSayThatThereIsNone) {
    launch(), reachStart(), reachLobby();
    player::click("settings");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UISystem"); }));
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !isShown("prefab_UISystem"); }));

    ConfigStringData::GetInstance()->SetDataInfo("[]");  // no page is there
    for (const char* const door : {"missions", "companions", "guild", "arena", "areas"}) {
        player::click(door);
        EXPECT_EQ(message(), "This page is not open yet.") << door;
        player::click("ButtonOK");
    }
}

TEST_F(LobbyButtonsTest, ArenasAskForALevelAGuildAndAContest) {
    launch(), reachStart(), reachLobby();
    // The arena door picks one of two pages, and each is named by a bundle key and an asset key.
    // Two different existing pages are configured here, so the page that opens tells which branch
    // was taken.
    ConfigStringData::GetInstance()->SetDataInfo(
        R"([{"key":"20_pvp_entrance_uiBundle_playercpu","content":"prefab"},
            {"key":"20_pvp_entrance_uiAsset_playercpu","content":"VIPPanel"},
            {"key":"20_pvp_entrance_uiBundle_choose","content":"prefab"},
            {"key":"20_pvp_entrance_uiAsset_choose","content":"UISystem"}])");
    ConfigIntData::GetInstance()->SetDataInfo(
        R"([{"key":"2_lobby_knight_joinCondition_totalExp","content":60},{"key":"playerExpCurve","content":0}])");
    // Closing everything first makes the result belong to this click alone. Otherwise the page
    // from the previous call could still be shown and the check would pass for the wrong reason.
    const auto leadsTo = [](const char* page) {
        LobbyMode::instance->CloseAllUI();
        player::click("arena");
        return isShown(page);
    };
    // Checked with ASSERT because the two clicks below mean nothing unless the integers configured
    // above yield this level.
    ASSERT_EQ(OpenLobbyUIButton_arena::arenaAccountLv(), 2);
    EXPECT_TRUE(leadsTo("prefab_VIPPanel"));
    // The experience is set to exactly the configured 60, so the bound is inclusive: 60 is already
    // enough for the other page. SetLvAndAP() follows at once because the experience is written
    // directly into the profile.
    ClientData::instance->myProfile->experience = 60;
    ClientData::instance->myProfile->SetLvAndAP();
    EXPECT_TRUE(leadsTo("prefab_UISystem"));

    auto& chooser = Object::make("chooser").add<OpenLobbyUIButton_arena>();
    CommandData way(CommandType::PVP, -1, -1);
    way.strParam1 = "player3v3";
    // PrecheckCanExecute() returns the reason for a refusal, and an empty text means the command
    // may run. A command to the same arena must therefore be refused as well while the player has
    // no guild.
    EXPECT_NE(CommandManager::PrecheckCanExecute(way), "") << "no mission leads around the door";
    chooser.OpenArenaLayer2(CampaignInfo::Type::PLAYER_3v3);
    EXPECT_EQ(message(), "You need a guild for this. Join one, or start your own.");
    // With a guild the first condition holds, so the next one is reached. Removing the player3v3
    // entry makes that one fail, and the message changes from the guild to the contest.
    ClientData::instance->myProfile->knightUID = "k1";
    ClientData::instance->pvpInfo.remove("player3v3");
    chooser.OpenArenaLayer2(CampaignInfo::Type::PLAYER_3v3);
    EXPECT_EQ(message(), "No contest of guilds is on today.");
}

TEST_F(LobbyButtonsTest, TheCashiersDotStaysUntilEveryNewProductWasSeen) {
    launch(), reachStart(), reachLobby();
    // Adds a product to one category, DAILY, with a start date in the past. Only the id, the new
    // mark and the end date vary, and these are what the dot depends on.
    const auto sell = [](int id, bool isNew, const char* until) {
        const auto product = New<CashierData::Product>();
        product->id = id, product->pointHint = isNew, product->category = CashierData::CATEGORY::DAILY;
        product->dateBegin = "2020/1/1", product->dateEnd = until;
        CashierData::GetInstance()->productList.add(product);
    };
    CashierData::GetInstance()->productList = kEmpty;
    // Products 1 and 2 are new and still on sale. Product 3 is not new, and product 4 is new but
    // ends in 2021. The dot must go out once 1 and 2 were seen, although nobody ever looks at 3 or
    // 4.
    sell(1, true, "2099/1/1"), sell(2, true, "2099/1/1"), sell(3, false, "2099/1/1"), sell(4, true, "2021/1/1");
    const auto button = [] {
        Object& button = Object::make("cashier");
        // The object stays inactive until displayObj is set, so the component finds its dot when
        // it is switched on.
        button.active(false);
        PointHintObject& hint = button.add<PointHintObject>();
        hint.displayObj = Object::make("dot", button);
        button.active(true);
        return Ref<PointHintObject>(hint);
    };
    // Plays the card of one product. Its key is built from the category and the id, and SetupKey()
    // has to come after both AddKey() calls. The check also marks the key as seen: the first call
    // for "1" gives true and the second gives false.
    const auto isNew = [](const char* id) {
        PointHintObject& card = Object::make("card").add<PointHintObject>();
        card.mainKey = "", card.level = PointHintLevel::B;
        card.AddKey("DAILY"), card.AddKey(id), card.SetupKey();
        return !LobbyMode::instance->pointHintManager->CheckClientPointHintData(card);
    };
    const auto top = button();
    EXPECT_TRUE(top->displayObj->active());
    EXPECT_TRUE(isNew("1"));
    EXPECT_FALSE(isNew("1"));
    // One of the two new products is still unseen, so the dot stays. It goes out only after "2"
    // was looked at too.
    EXPECT_TRUE(top->displayObj->active());
    EXPECT_TRUE(isNew("2"));
    EXPECT_FALSE(top->displayObj->active());
    // A second button made afterwards starts without a dot, so what was seen is not kept in the
    // first button.
    EXPECT_FALSE(button()->displayObj->active()) << "the device remembers";
}

TEST_F(LobbyButtonsTest, TheServerShowsExplainsAndHidesAButton) {
    launch(), reachStart(), reachLobby();
    player::click("board");
    EXPECT_EQ(message(), "Come by before noon on the isles (UTC+8): a bowl waits among your daily missions.");
    player::click("ButtonOK");
    // The board is ruled by the record "soup". The test edits the client's copy directly, so it
    // has to call ClientData::changed() each time and give the button two frames to follow.
    const auto record = ClientData::instance->GetButtonControllerData("soup");
    record->invisible = true;
    ClientData::changed();
    player::frames(2);
    EXPECT_FALSE(isShown("board"));
    record->invisible = false;
    ClientData::changed();
    player::frames(2);
    EXPECT_TRUE(isShown("board"));
    // A missing record hides the button just as the invisible flag does. The button is shown only
    // while there is a record that does not forbid it.
    ClientData::instance->buttonList.remove("soup");
    ClientData::changed();
    player::frames(2);
    EXPECT_FALSE(isShown("board"));
}

TEST_F(LobbyButtonsTest, LinksLeadToWebPagesAndPlaces) {
    launch(), reachStart(), reachLobby();
    ConfigStringData::GetInstance()->SetDataInfo(
        R"([{"key":"help","content":"{\"en\":\"http://127.0.0.1:1/help\"}"},
            {"key":"2_lobby_vip_uiBundle","content":"prefab"}])");
    // Builds a link below the lobby. The url is set while the object is inactive, because the
    // component decides on activation whether it leads anywhere: with an empty url it switches its
    // own object off.
    const auto button = [](const Text& url) {
        Object& object = Object::make("link", LobbyMode::instance->object());
        object.active(false);
        OpenWebviewButton& link = object.add<OpenWebviewButton>();
        link.url = url;
        object.active(true);
        return Ref<OpenWebviewButton>(link);
    };
    EXPECT_FALSE(button("")->object().active()) << "it leads nowhere";

    // A url that begins with # names a config string. The content found under "help" is itself
    // JSON with one address for each language.
    const auto help = button("#help");
    // Two rounds are needed: the first tap must not use up or change titleKey, or the second one
    // would show another title.
    for (int i = 0; i < 2; i++) {
        help->OnClk();
        EXPECT_TRUE(LobbyMode::instance->webView->webView->object().active());
        EXPECT_EQ(help->titleKey, "help") << "the next tap shows the same title";
        LobbyMode::instance->webView->CloseWebview();
        player::frames(2);
    }
    // A url may also be a command in JSON. It then opens a page of the lobby instead of the web
    // view.
    button(R"({"type":101,"strParam1":"prefab","strParam2":"VIPPanel"})")->OnClk();
    EXPECT_TRUE(isShown("prefab_VIPPanel"));
    LobbyMode::instance->CloseAllUI();

    // An empty url has switched this button off, and Setup() with a command brings it back. The
    // command then decides where the tap leads.
    const auto place = button("");
    const auto command = New<CommandData>(CommandType::CAMPAIGN_UI, -1, -1);
    command->strParam1 = "prefab", command->strParam2 = "VIPPanel";
    place->Setup(command);
    EXPECT_TRUE(place->object().active());
    place->OnClk();
    EXPECT_TRUE(isShown("prefab_VIPPanel"));
    // The component sits on an object of its own, away from the page. Its CloseAllUI() still
    // closes what the lobby shows.
    Object::make("home").add<BackLobbyFlag>().CloseAllUI();
    EXPECT_FALSE(isShown("prefab_VIPPanel"));
}
