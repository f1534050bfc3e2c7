/*
 * Plays the page of a guild from inside: its board, members, applicants, management, gifts and
 * chat. found() gives the player a guild of his own, join() puts him into an existing one as an
 * ordinary member; both end in enter(), which brings the client up to date, opens the page and
 * stores it in page. From there the tests click, or call the page's handlers directly, and compare
 * rows, labels and ClientData. Many of them let replies be refused or lost, or change rank and
 * membership on the server while the page still shows the old state.
 */
#include <gtest/gtest.h>

#include "core/caption.h"
#include "engine/template/template.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "net/player_data.h"
#include "net/user_info.h"
#include "social/chat/ui_chat_panel.h"
#include "social/friends/ui_social_card.h"
#include "social/guild/ui_knight_info.h"
#include "social/guild/ui_knight_log.h"
#include "social/guild/ui_knight_position.h"
#include "tests/support/captions.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/marks/condition_ui.h"
#include "ui/movers/ui_play_cycle.h"
#include "ui/pages/ui_open_panel.h"

namespace {
struct KnightInfoTest : RoadTest {
    KnightInfoTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    void found() {
        call("CreateKnight", {{"name", "Lamps {0} <b>"},
                              {"recruitment", New<KnightInfo::Recruit>()},
                              {"flag", New<KnightInfo::Flag>()},
                              {"bulletinBoard", "First line\nsecond line"}});
        objectOf(recruitment().get("recruitment")).set("mode", 1);
        enter();
    }
    // Works only with a guild that takes people at once, such as K2 or K3; otherwise the wait in
    // enter() runs out.
    void join(const char* guild) { call("SendKnightApply", {{"knightUID", guild}, {"applyMsg", ""}}), enter(); }
    // Returns the whole record of the guild from found(), matched by name, or null when there is
    // none; the part named recruitment has still to be taken from it.
    JsonValue::Object recruitment() {
        const auto orders = server.shared("knights");
        for (const auto& [id, order] : orders)
            if (order["name"].text() == "Lamps {0} <b>") return objectOf(order);
        return nullptr;
    }
    void enter() {
        // The guild button leads to this page only once the client's profile names a guild, hence
        // the wait before the click. A failed ASSERT leaves only enter(), with page not set, and
        // the test goes on.
        ServerAPI::GetUserData({"UserData"}, true, false, nullptr, true);
        ASSERT_TRUE(player::waitFor([] { return !profile().knightUID.empty(); }));
        player::click("guild");
        ASSERT_TRUE(player::waitFor([] { return isShown("donate"); })) << message();
        player::frames(60);
        page = LobbyMode::instance->GetUI("prefab", "UIKnightInfo")->get<UIKnightInfo>();
    }
    void open(const char* tab) { player::click(tab), player::frames(60); }
    static const UserInfo& profile() { return *ClientData::instance->myProfile; }
    static int shown(const BaseScrollView& list) { return list.counter(); }
    static List<Text> members() { return ClientData::instance->socialList.get("tab_knight_members"); }
    static int ticked(const BaseScrollView& list) {
        int count = 0;
        for (const auto& row : list.GetObjects()) count += row->object().get<UISocialCard>()->chosen->active();
        return count;
    }
    static void expectMessage(const char* text) {
        ASSERT_TRUE(player::waitFor([&] { return message().find(text) != std::string::npos; })) << message();
        player::click("ButtonOK");
        player::frames(5);
    }
    Ref<UIKnightInfo> page;
};
}  // namespace

// One long story in which the steps build on each other: three applicants join the founder, one of
// them rises, and all three are sent away.
TEST_F(KnightInfoTest, LetsApplicantsInGivesThemRanksAndSendsThemAway) {
    found();
    open("tab_knight_applies");
    ASSERT_EQ(shown(*page->uia_ApplyScrollView), 3);
    player::click("uia_AgreeBtn");
    EXPECT_FALSE(page->multiModeOk->isEnabled());
    player::click("selectAll");
    player::click("multiModeOk");
    ASSERT_TRUE(player::waitFor([] { return members().count() == 4; })) << message();
    player::frames(60);
    EXPECT_FALSE(page->uia_AgreeBtn->isEnabled()) << "nobody is left";

    open("tab_knight_members");
    // A change to a 4:3 screen and back to 16:9 must leave the list undragged.
    for (const int width : {1440, 1920}) openTestScreen(width, 1080), player::frames(5);
    EXPECT_EQ(page->uims_ScrollView->ScrollView->lastDragAmount().y, 0) << "where it was before the phone was turned";
    // The two faces of a card take turns. Ninety frames let a change finish, and rounding gives 1
    // for the face that shows and 0 for the other.
    const auto shownFacts = [&] {
        player::frames(90);
        const auto& faces = page->uims_ScrollView->GetObject(1)->object().get<UISocialCard>()->playCycleInfo->playList;
        return std::pair(std::lround(faces[0]->value()), std::lround(faces[1]->value()));
    };
    EXPECT_EQ(shownFacts(), std::pair(1l, 0l));
    player::click("playCycleManual");
    EXPECT_EQ(shownFacts(), std::pair(0l, 1l));

    open("tab_knight_manage");
    // Three rows for four members: the founder is not offered to himself.
    ASSERT_EQ(shown(*page->uimg_ScrollView), 3);
    player::click("uimg_multiChangePosition");
    player::frames(20);
    player::click("001");
    EXPECT_FALSE(page->selectAll->active()) << "there is one captain";
    // With its button hidden, the handler is called directly and must still tick only one row, as
    // this rank has room for one.
    page->SelectAll();
    EXPECT_EQ(ticked(*page->uimg_ScrollView), 1);
    player::click("multiNo");
    EXPECT_EQ(ticked(*page->uimg_ScrollView), 0);

    // Kept as a copy, since a new rank may put the rows in another order.
    const Text first = page->uimg_ScrollView->GetObject(0)->object().get<UISocialCard>()->myUID();
    page->Mang_MultiSelectPositionOk(KnightPosition::VicePresident);
    player::click(page->uimg_ScrollView->GetObject(0)->object());
    player::click("multiModeOk");
    EXPECT_TRUE(player::waitFor([&] {
        return ClientData::instance->GetPlayerInfo(first)->profile->knightPosition == KnightPosition::VicePresident;
    })) << message();
    player::frames(60);

    // The fault meets one request, so the first round is refused and leaves all three in the
    // guild, and the second sends them away.
    server.faults.add("refuse=-1:They hold on to the mast.@KickOutFromKnight");
    for (const bool isRefused : {true, false}) {
        player::click("uimg_multiKickOut");
        player::click("selectAll");
        player::click("multiModeOk");
        if (isRefused) expectMessage("They hold on to the mast.");
    }
    EXPECT_TRUE(player::waitFor([] { return members().count() == 1; }));
    player::frames(60);
    EXPECT_FALSE(page->uimg_multiKickOut->isEnabled());
    // 1 + 3 + 1 + 3 = 8 entries; more are allowed.
    EXPECT_GE(shown(*page->uimg_LogScrollView), 8) << "founded, three came, one rose, three went";
}

TEST_F(KnightInfoTest, EditsWhatTheGuildOffers) {
    found();
    EXPECT_EQ(page->uii_InfoCard->knightName->text(), "Lamps {0} <b>");
    EXPECT_EQ(page->uii_BulletinBoard->text(), "First line\nsecond line");
    player::click("uii_EditBtn");
    // The board's text goes through the input field and back without a change, which must not cost
    // it its line break.
    player::click("editBoard");
    player::frames(5);
    player::click("ButtonYes");
    player::click("editFlag");
    page->uii_InfoCard->flagIcon->SetBaseID(4);
    // Here the back key closes only the flag's editor and keeps the choice; below, where no such
    // editor was opened, it gives up the whole editing and brings back cloth 4.
    player::key(Key::Escape), player::frames(5);
    page->Info_ChangePolicy(1);
    player::click("saveEdit");
    ASSERT_TRUE(player::waitFor([] { return ClientData::instance->myKnightInfo->flag->backgroundID == 4; }));
    player::frames(30);
    EXPECT_EQ(ClientData::instance->myKnightInfo->recruitment->policy, KnightInfo::Recruit::Policy::Fun);
    EXPECT_EQ(page->uii_BulletinBoard->text(), "First line\nsecond line") << "with its lines";

    player::click("uii_EditBtn");
    page->Info_ChangeJoinWay();
    page->uii_InfoCard->flagIcon->SetBaseID(2);
    player::key(Key::Escape), player::frames(5);
    EXPECT_TRUE(isShown("uii_EditBtn")) << "the back key ends only the editing";
    EXPECT_EQ(page->uii_InfoCard->flagIcon->GetFlag()->backgroundID, 4) << "as it was";
}

TEST_F(KnightInfoTest, GivesAndLeaves) {
    join("K2");
    EXPECT_FALSE(isShown("uii_EditBtn")) << "not for deckhands";
    const auto given = [] { return ClientData::instance->myKnightInfo->contribution(); };
    const int before = given();
    player::click("donate");
    ASSERT_TRUE(player::waitFor([] { return message().find("free") != std::string::npos; })) << message();
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([&] { return given() > before; })) << message();
    // The level is changed behind the page's back before ok is clicked, so the 9 can only appear
    // if the card is drawn again after the gift.
    ClientData::instance->myKnightInfo->level = 9;
    player::click("ok"), player::frames(5);
    EXPECT_EQ(page->uii_InfoCard->knightLv->text(), "9") << "the gift has raised it";
    player::click("donate");
    ASSERT_TRUE(player::waitFor([] { return message().find("Donate ") != std::string::npos; })) << message();
    server.faults.add("refuse=-1:Your purse is empty.@DonateKnight");
    player::click("ButtonYes");
    expectMessage("Your purse is empty.");
    // A single piece is less than the gift costs, so the client must open another page instead of
    // asking.
    ClientData::instance->myItems.find([](const auto& item) { return item->id == 10000; })->amount = 1;
    player::click("donate"), player::frames(30);
    EXPECT_TRUE(isShown("prefab_SpeedAccess")) << "nobody is asked for what they lack: " << message();
    player::key(Key::Escape), player::frames(30);

    open("tab_knight_manage");
    player::click("uimg_LeaveBtn");
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return profile().knightUID.empty() && isShown("refresh"); })) << message();
}

TEST_F(KnightInfoTest, ShowsWhatWasSaidOnTheChatsOwnPage) {
    join("K2");
    // Bound once and read again after the visit: the guild's page keeps its own list of lines,
    // which has to take in what was said on the other page.
    const auto& lines = *page->uii_chat->scrollView;
    const int before = lines.GetObjects().count();
    player::click("openChat"), player::frames(30);
    player::click("prefab_UIChatPanel/send"), player::frames(10);
    player::type("Soup?");
    player::click("ButtonYes"), player::frames(40);
    player::key(Key::Escape), player::frames(40);
    EXPECT_GT(lines.GetObjects().count(), before);

    player::click("openChat"), player::frames(30);
    // Leaving the chat page makes the client ask for the guild again; a refusal must not close the
    // page underneath.
    server.faults.add("refuse=-1:Closed for tea.@GetMyKnightInfo");
    player::key(Key::Escape);
    expectMessage("Closed for tea.");
    EXPECT_TRUE(isShown("donate")) << "as it was before";
}

// The server took the gift although its reply was lost. If the client still believed in a free
// gift, the next question would offer it again.
TEST_F(KnightInfoTest, AGiftWithoutAReplyIsGivenOnce) {
    join("K2");
    const int before = profile().knightContribution;
    server.faults.add("half@DonateKnight");
    player::click("donate");
    player::click("ButtonYes");
    player::click("ok"), player::frames(30);  // what the guild gives for it
    EXPECT_GT(profile().knightContribution, before);
    player::click("donate");
    EXPECT_TRUE(player::waitFor([] { return message().find("Donate ") != std::string::npos; }))
        << "the free one is gone";
}

TEST_F(KnightInfoTest, WhoeverWasSentAwayFindsOtherGuildsWithoutAWordOfTheOldTalk) {
    join("K2");
    page->Close(), player::frames(10);
    // The client still believes in K2 when guild is clicked. Waiting for a message as well ends
    // the wait early if one comes, and the last check then rejects it.
    call("LeaveKnight", {{"knightUID", "K2"}});
    player::click("guild");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIKnightFree") || !message().empty(); }));
    EXPECT_EQ(message(), "");
}

TEST_F(KnightInfoTest, TheTalkStaysOnThePageWhenAReplyIsLost) {
    join("K2");
    // After the lost reply is confirmed, the chat must still be switched on and hold its lines.
    server.faults.add("half@UpdateChat");
    open("tab_knight_members");
    player::click("tab_knight_info");
    player::click("ButtonOK"), player::frames(40);
    EXPECT_TRUE(page->uii_chat->isOn());
    EXPECT_GT(page->uii_chat->scrollView->GetObjects().count(), 0);
}

TEST_F(KnightInfoTest, WhatWasTypedStaysUntilItIsOnTheBoard) {
    found();
    player::click("uii_EditBtn");
    player::click("editBoard"), player::frames(5);
    player::type("Soup!");
    player::click("ButtonYes"), player::frames(5);
    const Text typed = page->uii_BulletinBoard->text();
    EXPECT_NE(typed.find("Soup!"), typed.npos);
    // After a refusal and after an HTTP error alike, editing stays open with the typed text, which
    // lets saveEdit be clicked again in the next round.
    for (const char* fault : {"refuse=-1:No ink.", "status=500"}) {
        SCOPED_TRACE(fault);
        server.faults.add(std::string(fault) + "@ChangeRecruitmentOfKnight");
        player::click("saveEdit");
        player::click("ButtonOK"), player::frames(30);
        EXPECT_EQ(page->uii_BulletinBoard->text(), typed);
    }
    // This time the board is saved and only the reply is lost, so editing has to end as after a
    // success.
    server.faults.add("half@ChangeRecruitmentOfKnight");
    player::click("saveEdit");
    EXPECT_TRUE(player::waitFor([] { return isShown("uii_EditBtn"); })) << "it is on the board: " << message();
    EXPECT_EQ(page->uii_BulletinBoard->text(), typed);
}

TEST_F(KnightInfoTest, ATabThatDoesNotComeLeadsBackToTheHall) {
    join("K2");
    // The log is loaded with the manage tab. Whether it is refused, garbled or lost, the page
    // closes after the message, and each round ends with the page open again for the next fault.
    for (const std::string fault : {"refuse=-1:Closed for tea.", "refuse=-2", "garbled", "half"}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault + "@GetActionLogOfKnight");
        player::click("tab_knight_manage");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
        player::click("ButtonOK"), player::frames(5);
        EXPECT_FALSE(page->object().active());
        player::click("guild");
        ASSERT_TRUE(player::waitFor([] { return isShown("donate"); })) << "with its first tab";
    }
}

TEST_F(KnightInfoTest, NobodyGivesARankAboveHisOwn) {
    found();
    open("tab_knight_manage");
    // Lowered only on the client, which is what closes the ranks here. The signs follow the sorted
    // rows: the first two are closed to a vice president, the other three open.
    ClientData::instance->myProfile->knightPosition = KnightPosition::VicePresident;
    page->Mang_MultiChangePosition();
    player::frames(30);
    std::string open;
    for (const auto& row : page->uimg_PosScrollView->GetSortObjects())
        open += row->get<UIKnightPosition>()->btn->isEnabled() ? '+' : '-';
    EXPECT_EQ(open, "--+++");
}

TEST_F(KnightInfoTest, InvitesWhomOneHasLookedFor) {
    found();
    open("tab_knight_members");
    // The same search is refused once and then repeated, so a failed one must leave nothing behind
    // that blocks the next.
    server.faults.add("refuse=-1:They are all asleep.@SearchFriend");
    for (const bool isRefused : {true, false}) {
        player::click("uims_InviteBtn");
        player::frames(20);
        UIPopUpOptions::ins->option_uiTable->GetObject(0)->object().get<UIPopUpOptions_selection>()->ClickThis();
        player::frames(10);
        player::type("Bellamy");
        player::click("ButtonYes");
        if (isRefused) expectMessage("Nobody could be looked for.\nThey are all asleep.");
    }
    ASSERT_TRUE(player::waitFor([&] { return shown(*page->uims_ScrollView) == 1; })) << message();
    player::frames(20);
    player::click("applyBtn");
    expectMessage("invitation");
    // The founder and the invited resident, who accepts at once, make 2.
    EXPECT_EQ(members().count(), 2) << "residents like to be asked";
    player::key(Key::Escape), player::frames(30);
    EXPECT_EQ(shown(*page->uims_ScrollView), 2) << "back to the members";
    EXPECT_FALSE(isShown("uims_back"));
}

TEST_F(KnightInfoTest, TogglesMayLeadToItAndToItsSkills) {
    join("K2");
    page->Close();
    Object& object = Template::parse(R"(<panel component="UIOpenPanel" isRootUI="false" uiToggle="a, b">
        <tab name="a" component="OpenLobbyUIButton" bundleName="2_lobby_knightInfo_uiBundle"
             uiName="2_lobby_knightInfo_uiAsset"/>
        <tab name="b" component="OpenLobbyUIButton" bundleName="2_lobby_knightSkill_uiBundle"
             uiName="2_lobby_knightSkill_uiAsset"/></panel>)",
                                     "toggles")
                         ->make(LobbyMode::instance->PageRoot);
    UIOpenPanel& panel = *object.get<UIOpenPanel>();
    // Joins the names of the pages it finds open, so two at once would read guildskills; each
    // toggle has to close the other's page.
    const auto shows = [&](int toggle) {
        panel.uiToggle[size_t(toggle)]->value(true);
        player::frames(60);
        return std::string(page->object().active() ? "guild" : "") + (isShown("0000_88111") ? "skills" : "");
    };
    EXPECT_EQ(shows(0), "guild");
    EXPECT_EQ(shows(1), "skills");
    EXPECT_EQ(shows(0), "guild");
    panel.Close();
    EXPECT_FALSE(page->object().active());
}

TEST_F(KnightInfoTest, AGuildWithoutAPlaceIsToldWhyItHasNoRanking) {
    // The prepared reply gives no place for the guild, so a click on the ranking ends in a notice.
    server.replyWith("GetMyKnightInfo",
                     R"({"errorCode":0,"myKnightInfo":{"name":"Lamps"},"rankingKnight":{"player3v3":[]}})");
    join("K2");
    EXPECT_EQ(page->uii_InfoCard->knightName->text(), "Lamps");
    player::click("uii_knightRanking");
    EXPECT_EQ(UIPopUpNoReply::InitUIPopUp()->Message->text(), Caption::Get("2_lobby_knight_clickKnightRankingInvalid"));
}

TEST_F(KnightInfoTest, AReplyWithoutTheGuildClosesThePage) {
    server.replyWith("GetMyKnightInfo", R"({"errorCode":0})");
    // join() cannot be used: its wait for the donate button would fail, as the page must not stay
    // open here.
    call("SendKnightApply", {{"knightUID", "K2"}, {"applyMsg", ""}});
    ServerAPI::GetUserData({"UserData"}, true, false, nullptr, true);
    ASSERT_TRUE(player::waitFor([] { return !profile().knightUID.empty(); }));
    player::click("guild");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    player::frames(5);
    EXPECT_FALSE(LobbyMode::instance->GetUI("prefab", "UIKnightInfo")->active());
}

TEST_F(KnightInfoTest, WhoWasSentAwayMeanwhileGetsToTheListOfGuilds) {
    join("K2");
    // Only the server knows of this. Going to another tab and back to the first lets the page find
    // out.
    call("LeaveKnight");
    open("tab_knight_members"), open("tab_knight_info");
    EXPECT_TRUE(player::waitFor([] { return isShown("refresh"); }));
}

// Leaving a guild one is already out of counts as done: the list of guilds comes, without a
// message.
TEST_F(KnightInfoTest, WhoWasSentAwayMeanwhileCanStillLeave) {
    join("K2");
    open("tab_knight_manage");
    call("LeaveKnight");
    player::click("uimg_LeaveBtn");
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("refresh") || !message().empty(); }));
    EXPECT_EQ(message(), "");
}

TEST_F(KnightInfoTest, TheNextGuildBringsItsOwnTalk) {
    join("K2");
    open("tab_knight_manage");
    player::click("uimg_LeaveBtn");
    player::click("ButtonYes");
    player::click("refresh");
    player::frames(30);
    player::click("back");
    player::frames(10);
    join("K3");
    EXPECT_EQ(message(), "");
    EXPECT_TRUE(page->uii_chat->object().isActiveInScene());
}

// The test caption strings up its arguments: who, to whom, the list of targets, the amount and the
// rank. Fields not set, the amount among them, come out empty, which leaves the four bars.
TEST(KnightLogTest, TellsWhoDidWhatToWhom) {
    const CaptionWorld world({{"ui_me", "You"},
                              {"2_lobby_knight_log_name_symbol", ", "},
                              {"2_lobby_knight_log_time", "{0:HH:mm}"},
                              {"2_lobby_knight_position_Member2", "Lookout"},
                              {"2_lobby_knight_log_x", "{0}|{1}|{2}|{3}|{4}"}});
    ClientData::instance->myLocalDataCache = New<LocalDataCacheObject>();
    ClientData::instance->myLocalDataCache->seqID = "7";
    UIKnightLog& row = Object::make("row").add<UIKnightLog>();
    row.logLabel = Object::make("log").add<UILabel>();
    const auto entry = New<KnightActionLog>();
    entry->actionType = "x";
    entry->nameLibrary = {{"1", "Ana"}, {"2", "{1}"}};
    EXPECT_TRUE(row.Setup(entry));
    EXPECT_EQ(row.logLabel->text(), "||||");
    // UID 7 is the player and becomes You; 3 has no name and leaves nothing after its comma. The
    // name {1} stays as it is, so inserted names are not filled in again.
    entry->UID = "7", entry->targetUID = "2", entry->targetUIDList = {"1", "7", "3"};
    entry->contribution = 50, entry->knightPosition = KnightPosition::Member2;
    EXPECT_TRUE(row.Setup(entry));
    EXPECT_EQ(row.logLabel->text(), "You|{1}|Ana, You, |50|Lookout");
    entry->actionType = "of a later version";
    EXPECT_FALSE(row.Setup(entry));
}

TEST_F(KnightInfoTest, WhoFellOrWasSentAwayMeanwhileSeesItAfterTheNextTap) {
    join("K2");
    const auto own = server.findPlayer(profile().UID)->profile();
    // The rank is set in the server's record; changing tabs then brings the management buttons to
    // the client.
    own.set("knightPosition", 2);
    open("tab_knight_applies"), open("tab_knight_manage");
    player::click("uimg_multiKickOut");
    player::click("selectAll");
    // Taken back only after the choice is made, so the refusal meets a page that still offers more
    // than the rank allows.
    own.set("knightPosition", 5);
    player::click("multiModeOk");
    expectMessage("for those who lead the guild");
    EXPECT_TRUE(player::waitFor([] { return isShown("uimg_LeaveBtn") && !isShown("uimg_multiKickOut"); }));

    open("tab_knight_info");
    player::click("donate");
    // The same with the membership: the question came while he belonged to the guild, and his
    // answer comes too late.
    own.remove("knightUID");
    player::click("ButtonYes");
    expectMessage("You belong to no guild.");
    EXPECT_TRUE(player::waitFor([] { return isShown("refresh"); })) << "other guilds: " << message();
}
