/*
 * Goes through the friends page and the page for choosing a helper, and checks after each step the
 * rows shown, the requests sent and the client's own lists. The fixture opens the friends page
 * from the hall, and settle() waits after each action until nothing is loading. Rows are found by
 * the UID of the player they show, so the tests depend little on order. Faults at the server, and
 * calls made in the name of other players, produce what the client cannot foresee: refusals,
 * broken replies, and lists that have changed since they were shown.
 */
#include "cards/teams/ui_friend_selector.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "social/friends/ui_social_card.h"
#include "social/friends/ui_social_panel.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_tab.h"

namespace {

struct FriendsTest : RoadTest {
    FriendsTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::click("friends");
        panel = LobbyMode::instance->GetUI("prefab", "UISocialPanel")->get<UISocialPanel>();
        settle();
    }
    // The first two frames let the tap start its request. Without them the counter might still be
    // 0 from before, and the wait would end too early. The last five let the rows be filled.
    static void settle() {
        player::frames(2);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
        player::frames(5);
    }
    void openTab(std::string_view tab) { player::click(tab), settle(); }
    // Null when nobody with this UID is listed. Rows that are switched off are passed over, since
    // they may still carry the UID of an earlier list.
    Ref<UISocialCard> row(std::string_view uid) const {
        for (const auto& row : panel->scrollView->GetObjects())
            if (auto* const card = row->object().get<UISocialCard>(); row->object().active() && card->myUID() == uid)
                return card;
        return nullptr;
    }
    // Names of the lists that were asked for last.
    std::string asked() const {
        std::string lists;
        for (const JsonValue& list : listOf(server.received("GetFriendList").back().param.get("type")))
            lists += std::string(list.text()) + " ";
        return lists;
    }
    // Holds for 40 frames, long enough to count as more than a tap, and reads the name on the page
    // that opens. That page is closed again, so the caller finds its own page as before.
    static std::string whoIsShownAfterHolding(const Object& row) {
        Hand::press(Hand::placeOf(row)), player::frames(40), Hand::release(), player::frames(30);
        const Ref<Object> page = LobbyMode::instance->GetUI("prefab", "ProfilePersonal");
        if (!page || !page->active()) return "nobody";
        const std::string name = page->get<ProfilePersonal>()->myName->text();
        player::key(Key::Escape), player::frames(5);
        return name;
    }
    // The client's copy, not the server's, so it shows whether a reply has been taken over.
    static List<Text> friends() { return ClientData::instance->socialList.get("mylist"); }

    Ref<UISocialPanel> panel;
};

}  // namespace

TEST_F(FriendsTest, TheOwnListsDecideWhatCanBeDone) {
    EXPECT_EQ(asked(), "mylist applylist confirmlist ");
    const auto buttons = [this](const char* uid) {
        const auto shown = row(uid);
        if (!shown) return std::string("no row");
        // Only "send" has no blank after it: a friend gives "reject send", a request to be
        // answered "apply reject ".
        return std::string(shown->applyBtn->active() ? "apply " : "") + (shown->rejectBtn->active() ? "reject " : "") +
               (shown->sendMsgBtn->active() ? "send" : "");
    };
    EXPECT_EQ(buttons("100001"), "reject send");
    // This button belongs to the recommended players alone and has to appear with their tab below.
    EXPECT_FALSE(panel->refreshListButton->active());
    openTab("confirmlist");
    EXPECT_EQ(buttons("100003"), "apply reject ");
    EXPECT_EQ(row("100003")->applyMsg->text(), "You fought my bear. He liked it!");
    openTab("recommandlist");
    EXPECT_EQ(asked(), "recommandlist ");
    EXPECT_TRUE(panel->refreshListButton->active());
    EXPECT_EQ(buttons("100008"), "apply ");
}

TEST_F(FriendsTest, RequestsAreAnsweredAndFriendsLeft) {
    openTab("confirmlist");
    player::click(*row("100003")->applyBtn);
    settle();
    EXPECT_TRUE(friends().contains("100003"));
    EXPECT_FALSE(row("100003"));
    player::click(*row("100004")->rejectBtn);
    settle();
    EXPECT_FALSE(row("100004"));
    // The same button serves several lists, so the request has to name the one it was tapped in.
    EXPECT_EQ(server.received("DeleteFriend").back().param.get("type").text(), "confirmlist");

    openTab("mylist");
    player::click(*row("100003")->rejectBtn);
    // Leaving a friend asks first, and a no must change nothing. The frames after it let the
    // dialog go away before the same button is tapped again.
    player::click("ButtonNo");
    EXPECT_TRUE(friends().contains("100003"));
    player::frames(10);
    player::click(*row("100003")->rejectBtn);
    player::click("ButtonYes");
    settle();
    EXPECT_FALSE(friends().contains("100003"));
    EXPECT_FALSE(row("100003"));

    player::key(Key::Escape), player::frames(30);
    player::click("ProfileUI"), player::frames(30);
    // The count on the player's own page must follow the shortened list.
    EXPECT_EQ(LobbyMode::instance->GetUI("prefab", "ProfilePersonal")->get<ProfilePersonal>()->amount_friend->text(),
              toText(friends().count()));
}

TEST_F(FriendsTest, SomebodyIsFoundByIDAndAsked) {
    const Text id = ClientData::instance->GetPlayerInfo("100001")->profile->publicID;
    player::click("search");
    player::click("The player ID");
    player::frames(10);
    player::type(id);
    player::click("ButtonYes");
    settle();
    // An ID is sent with "#" in front of it, which sets it apart from a search by name.
    EXPECT_EQ(server.received("SearchFriend").back().param.get("searchContent").text(), "#" + id);
    EXPECT_TRUE(row("100001")->sendMsgBtn->active()) << "a friend stays one wherever he is listed";

    player::click("search");
    player::click("The name");
    player::frames(10);
    player::type("a");
    player::click("ButtonYes");
    settle();
    // Looks for somebody who can be asked but not rejected. That leaves out friends, who show
    // "reject send", and those waiting for an answer, who show "apply reject ".
    const Text stranger = [this] {
        for (const auto& row : panel->scrollView->GetObjects())
            if (auto* const card = row->object().get<UISocialCard>();
                row->object().active() && card->applyBtn->active() && !card->rejectBtn->active())
                return card->myUID();
        return Text("");
    }();
    ASSERT_NE(stranger, "");
    player::click(*row(stranger)->applyBtn);
    player::click("ButtonYes");
    settle();
    EXPECT_EQ(server.received("AddFriend").back().param.get("applyMsg").text(), "Hello! Shall we sail together?");
    EXPECT_EQ(panel->uiTab->activeTab, "mylist");
    EXPECT_TRUE(ClientData::instance->socialList.get("applylist").contains(stranger));
    // Gives the stranger time to accept. The tab mylist is already the active one, so the way
    // leads over another tab to open it anew.
    server.shiftClock(5);
    openTab("applylist");
    openTab("mylist");
    EXPECT_TRUE(row(stranger)) << "has said yes meanwhile";
}

TEST_F(FriendsTest, FailuresLeaveNothingWrongBehind) {
    openTab("confirmlist");
    server.faults.add("refuse=-1:They have changed their mind.@AddFriend");
    // After the refusal exactly one more reading is expected: the lists may have changed, and the
    // player stays on the same tab.
    const auto calls = server.received("GetFriendList").size();
    player::click(*row("100003")->applyBtn);
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(message(), "That did not work.\nThey have changed their mind.");
    player::click("ButtonOK");
    settle();
    EXPECT_EQ(server.received("GetFriendList").size(), calls + 1);
    EXPECT_EQ(panel->uiTab->activeTab, "confirmlist");

    player::click("search");
    player::click("The name");
    player::frames(10);
    // A search without a result shows the hint for an empty list. After closing and opening, the
    // page must start with mylist again, not with the search.
    player::type("nobody here");
    player::click("ButtonYes");
    settle();
    EXPECT_TRUE(panel->scrollView->HintEmptyLabel->object().active());
    player::key(Key::Escape);
    player::frames(5);
    EXPECT_FALSE(panel->object().active());
    player::click("friends");
    settle();
    EXPECT_EQ(panel->uiTab->activeTab, "mylist");

    // Without its list a tab has nothing to show, so after the message the page closes.
    server.faults.add("half@GetFriendList");
    openTab("applylist");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    player::frames(5);
    EXPECT_FALSE(panel->object().active());

    player::click("friends");
    settle();
    openTab("confirmlist");
    // The server may have carried out the request although its reply was cut off. The lists the
    // client holds can no longer be relied on, and the next opening has to ask for all three.
    server.faults.add("half@AddFriend");
    player::click(*row("100003")->applyBtn);
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    settle();
    player::click("friends");
    settle();
    EXPECT_EQ(asked(), "mylist applylist confirmlist ") << "nobody knows what the server has done";
}

TEST_F(FriendsTest, ATabIsItselfBeforeItsListHasCome) {
    // The reply is held back for a second, and the checks come about 10 frames after the tap. The
    // speech and the button must therefore depend on the tab alone.
    server.faults.add("slow=1@GetFriendList");
    const Text before = panel->speech->text();
    player::click("recommandlist"), player::frames(10);
    EXPECT_NE(panel->speech->text(), before);
    EXPECT_TRUE(isShown("refreshListButton"));
    settle();
}

// The day ends while the server lets somebody in.
TEST_F(FriendsTest, ALoginInBetweenLosesNothing) {
    openTab("confirmlist");
    // Error 800 leads to a new login in place of a result, so the request is not carried out.
    server.faults.add("error=800@AddFriend");
    player::click(*row("100003")->applyBtn);
    player::click("ok");
    reachStart(), reachLobby();
    // The request that was broken off must not leave its count behind, or the screen would go on
    // loading for good.
    EXPECT_EQ(UILoading::counterV0, 0);
    player::click("friends");
    // The lobby was entered anew, so the old reference is replaced by the page that is there now.
    panel = LobbyMode::instance->GetUI("prefab", "UISocialPanel")->get<UISocialPanel>();
    settle();
    // The page opens with mylist, where the player must not be yet. The same request then has to
    // work on the second try.
    EXPECT_FALSE(row("100003"));
    openTab("confirmlist");
    player::click(*row("100003")->applyBtn);
    settle();
    openTab("mylist");
    EXPECT_TRUE(row("100003"));
}

TEST_F(FriendsTest, WhoHelpedIsAskedLast) {
    // Sets the player back to level 1, after which level and AP are worked out anew. Ann's card
    // has 7000 experience, yet her row must say "Lv. 1".
    ClientData::instance->myProfile->experience = 0;
    ClientData::instance->myProfile->SetLvAndAP();
    // Bo's last use lies far in the future, so he counts as having helped already in whatever year
    // the test runs.
    server.replyWith("GetFriendList", R"({"errorCode":0,"socialList":{"mylist":[
        {"profile":{"UID":"1","name":"Ann","reference":{"represents_battle_normal":"a"}},"cards":[{"assetID":"a","id":1001,"rare":3,"experience":7000}]},
        {"profile":{"UID":"2","name":"Bo","reference":{"represents_battle_normal":"b"}},"cards":[{"assetID":"b","id":1002,"rare":3}],
         "lastupdate":{"represents_battle_normal":"2099/01/01 00:00:00"}},
        {"profile":{"UID":"3","name":"Cy","reference":{"represents_battle_normal":"c"}},"cards":[{"assetID":"c","id":1003,"rare":3}]}]}})");
    const auto page = LobbyMode::OpenUIByConfig<UIFriendSelector>("2_lobby_friendSelector", false, false);
    page->object().active(true);
    // Without a callback a choice would lead nowhere, so the page switches itself off as soon as
    // it is shown.
    EXPECT_FALSE(page->object().active()) << "nobody wants to know";
    // Takes the place of the fixture's asked() within this test and holds the UID that was chosen,
    // or "nobody".
    Text asked = "nobody";
    page->SetCallback([&](const Text& uid) { asked = uid; });
    page->object().active(true);
    settle();
    const auto order = [&] {
        std::string names;
        for (const auto& row : page->scrollView->GetSortObjects())
            if (row->active()) names += row->get<UIHelper>()->playerName->text() + " ";
        return names;
    };
    EXPECT_EQ(order(), "Cy Ann Bo ");
    player::click("orderBtn");
    player::frames(10);
    // The button turns round the order of Ann and Cy but leaves Bo at the end: who can help comes
    // before any other order.
    EXPECT_EQ(order(), "Ann Cy Bo ");
    player::click(*page->scrollView->GetSortObjects()[2]->get<UIHelper>()->applyBtn);
    player::frames(10);
    EXPECT_EQ(asked, "nobody") << "the server would not let Bo come along";
    const auto ann = page->scrollView->GetSortObjects()[0]->get<UIHelper>();
    EXPECT_EQ(ann->level->text(), "Lv. 1") << "nobody helps with more than the player's level";
    // Holding shows who somebody is without choosing them, so the answer must still be "nobody"
    // afterwards.
    EXPECT_EQ(whoIsShownAfterHolding(*page->scrollView->GetSortObjects()[0]), "Ann");
    EXPECT_EQ(asked, "nobody");
    player::click("applyBtn");
    EXPECT_TRUE(player::waitFor([&] { return !page->object().active(); }));
    EXPECT_EQ(asked, "1");
}

TEST_F(FriendsTest, OnlyWhatThePlayerHasSeenIsAnswered) {
    const Text me = ClientData::instance->myProfile->UID;
    // Waits for a message with these words in it, closes it and lets the lists load again.
    const auto tell = [&](const char* words) {
        ASSERT_TRUE(player::waitFor([&] { return message().find(words) != std::string::npos; })) << message();
        player::click("ButtonOK");
        settle();
    };
    openTab("confirmlist");
    // Sent in the name of 100003, past the page. What is an applylist for them is the confirmlist
    // here, so their request is gone at the server while its row still stands on the screen.
    call("DeleteFriend", {{"UID", "100003"}, {"targetUID", me}, {"type", "applylist"}});
    player::click(*row("100003")->applyBtn);
    tell("taken their request back");
    EXPECT_FALSE(row("100003"));
    // A yes that comes too late must not turn into a new request from this player's side.
    EXPECT_FALSE(ClientData::instance->socialList.get("applylist").contains("100003")) << "a yes asks nobody";

    // Without a UID the call is made for the player, with one for somebody else. First 100008 is
    // asked, then the tab shows the open request, and only then do they accept.
    call("AddFriend", {{"targetUID", "100008"}, {"applyMsg", ""}, {"type", "applylist"}});
    openTab("applylist");
    call("AddFriend", {{"UID", "100008"}, {"targetUID", me}, {"type", "confirmlist"}});
    // The row still offers to take the request back. Carrying that out would end a friendship the
    // player has not seen yet, so it must stay and be told.
    player::click(*row("100008")->rejectBtn);
    tell("You are friends by now");
    EXPECT_TRUE(friends().contains("100008"));
}
