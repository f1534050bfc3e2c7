/*
 * Plays one long story with two accounts on one test server, to see that what one player does
 * reaches the other through the friends, chat, guild and arena screens. play() starts the game on
 * one person's device, so the two take turns within a single program. It also notes the player's
 * UID in uids, by which rowOf() later picks that person's card out of a list. The steps build on
 * each other: an application comes before its acceptance, and the guild before the invitation to
 * it.
 */
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "quests/arenas/ui_pvp_enemy_object.h"
#include "social/chat/ui_chat_card.h"
#include "social/friends/ui_social_card.h"
#include "social/guild/ui_knight_card.h"
#include "tests/support/road.h"
#include "ui/lists/base_scroll_view.h"

namespace {

// Two people, each with a device, share one server: what one does, the other sees.
struct TwoPlayersTest : RoadTest {
    enum Who { Ann = 11, Bo = 12 };
    TwoPlayersTest() : RoadTest(veteran()) {}

    // Ends in the lobby, because the profile that gives the UID is read there. The name is changed
    // in the server's own record, which is where the other player's lists get it from.
    void play(Who who) {
        takeDeviceOf(who);
        launch(), reachStart(), reachLobby();
        const Text& own = ClientData::instance->myProfile->UID;
        uids[who] = own;
        // The brackets and braces look like markup and a format placeholder, and the test wants
        // them shown letter for letter.
        objectOf(server.findPlayer(own)->data.get("userdata")).set("name", who == Ann ? "Ann [b]{0}" : "Bo");
    }
    static void closePages() { LobbyMode::instance->CloseAllUI(), player::frames(5); }
    // Of whatever list is shown, the row that is meant.
    template <class Row>
    static Row* row(const std::function<bool(const Row&)>& isMeant) {
        // Hidden rows are passed over, and of several matches the last one wins. Null comes back
        // if nothing matches, so callers check before they use the row.
        Row* found = nullptr;
        const auto look = [&] {
            found = nullptr;
            LobbyMode::instance->PageRoot->eachInChildren<Row>([&](Row& row) {
                if (row.object().isActiveInScene() && isMeant(row)) found = &row;
            });
            return found != nullptr;
        };
        EXPECT_TRUE(player::waitFor(look, 5)) << "no such row";
        player::frames(20);
        look();  // it may have been made anew
        return found;
    }
    UISocialCard* rowOf(Who who) {
        // Needs an earlier play(who), since uids[who] would otherwise add an empty entry and
        // compare with that.
        return row<UISocialCard>(
            [&](const UISocialCard& card) { return card.playerInfo && card.myUID() == uids[who]; });
    }
    static void say(std::string_view words) {
        player::click("send");
        player::frames(10);
        player::type(words);
        player::click("ButtonYes");
        player::frames(40);
    }
    static bool hears(const char* words) {
        return row<UIChatCard>([&](const UIChatCard& card) { return card.msgLabel->text() == words; });
    }

    std::map<Who, Text> uids;
};

}  // namespace

TEST_F(TwoPlayersTest, BecomeFriendsTalkFoundAGuildAndMeetInTheArena) {
    play(Ann), play(Bo);
    player::click("friends");
    player::click("search");
    player::click("The name");
    player::frames(10);
    // Lower case and only the start of the name, yet the search has to find "Ann [b]{0}".
    player::type("ann [b]");
    player::click("ButtonYes");
    ASSERT_TRUE(rowOf(Ann));
    EXPECT_EQ(rowOf(Ann)->playerName->text(), "Ann [b]{0}");
    player::click(*rowOf(Ann)->applyBtn);
    player::click("ButtonYes");
    player::frames(60);
    closePages();
    player::click("chat");
    // Said before Ann's next start, and she looks for it in her own chat further down.
    say("Is anybody there?");

    play(Ann);
    EXPECT_GE(ClientData::instance->myHints.get("social_confirmlist"), 1);
    player::click("friends");
    player::click("confirmlist");
    ASSERT_TRUE(rowOf(Bo));
    EXPECT_EQ(rowOf(Bo)->applyMsg->text(), "Hello! Shall we sail together?");
    player::click(*rowOf(Bo)->applyBtn);
    player::frames(60);
    player::click("mylist");
    ASSERT_TRUE(rowOf(Bo));
    player::click(*rowOf(Bo)->sendMsgBtn);
    say("Hello, Bo");
    closePages();
    player::click("chat");
    EXPECT_TRUE(hears("Is anybody there?"));
    // The guild is founded and Bo invited by direct calls, so only Bo's side of the invitation
    // goes through the screens.
    call("CreateKnight", {{"name", "Two of us"},
                          {"recruitment", New<KnightInfo::Recruit>()},
                          {"flag", New<KnightInfo::Flag>()},
                          {"bulletinBoard", ""}});
    call("SendKnightInvitation", {{"inviteeUID", uids[Bo]}});

    play(Bo);
    player::click("friends");
    ASSERT_TRUE(rowOf(Ann));
    player::click(*rowOf(Ann)->sendMsgBtn);
    EXPECT_TRUE(hears("Hello, Bo"));
    closePages();
    player::click("arena");
    player::click("playercpu");
    EXPECT_TRUE(row<UIPvPEnemyObject>([](const auto& rival) { return rival.Name->text() == "Ann [b]{0}"; }));
    closePages();
    player::click("guild");
    player::click("tab_knight_invite");
    UIKnightCard* const invitation =
        row<UIKnightCard>([](const auto& card) { return card.knightName->text() == "Two of us"; });
    ASSERT_TRUE(invitation);
    player::click(invitation->applyBtn->object());
    // The click only sends the answer. Bo is a member once his profile has a knightUID, and the
    // guild pages opened below depend on that.
    ASSERT_TRUE(player::waitFor([] { return !ClientData::instance->myProfile->knightUID.empty(); })) << message();
    player::click("ButtonOK");
    closePages();
    player::click("guild");
    player::click("tab_knight_members");
    UISocialCard* const friendInGuild = rowOf(Ann);
    ASSERT_TRUE(friendInGuild);
    // They became friends earlier, so the card in the guild carries the sign and no longer offers
    // to apply.
    EXPECT_TRUE(friendInGuild->friendSign->active());
    EXPECT_FALSE(friendInGuild->applyBtn->active());
}
