/*
 * Plays the page on which a player without a guild founds, finds or joins one. The fixture opens
 * it from the lobby and waits for the three recommended guilds; the tests then click through it,
 * in part while the server's state or its next reply is changed behind the client's back. Once the
 * client learns that the player has a guild, the page closes itself. ownGuild() reads the profile
 * the client holds, not the server's.
 */
#include <gtest/gtest.h>

#include "core/caption.h"
#include "engine/text/characters.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/user_info.h"
#include "social/guild/ui_knight_free.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

namespace {
struct KnightFreeTest : RoadTest {
    KnightFreeTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::click("guild");
        player::frames(2);
        page = LobbyMode::instance->GetUI("prefab", "UIKnightFree")->get<UIKnightFree>();
        EXPECT_TRUE(player::waitFor([&] { return page->scrollView->counter() == 3; }));
        player::frames(30);
    }
    static std::string ownGuild() { return ClientData::instance->myProfile->knightUID; }
    // Joins the names in the order of display. Rows that are not active stay in the list, so they
    // have to be skipped.
    std::string shown() const {
        std::string names;
        for (const auto& row : page->scrollView->GetSortObjects())
            if (row->active()) names += (names.empty() ? "" : ", ") + row->get<UIKnightCard>()->knightName->text();
        return names;
    }
    // Takes the button as a pointer to a member, so one search serves applyBtn and rejectBtn. Only
    // an active row counts; when none has the name, the test fails without a click.
    void tapRow(const char* guild, Slot<UIButton> UIKnightCard::* button) {
        for (const auto& row : page->scrollView->GetObjects()) {
            const auto* card = row->object().get<UIKnightCard>();
            if (row->object().active() && card->knightName->text() == guild)
                return player::click((card->*button)->object());
        }
        ADD_FAILURE() << "no guild " << guild;
    }
    // ASSERT leaves only this helper: after a failed wait the box stays open and the calling test
    // goes on.
    static void expectMessage(const char* text) {
        ASSERT_TRUE(player::waitFor([&] { return message().find(text) != std::string::npos; })) << message();
        player::click("ButtonOK");
        player::frames(5);
    }
    Ref<UIKnightFree> page;
};
}  // namespace

TEST_F(KnightFreeTest, FoundsAGuild) {
    player::click("create");
    player::click("editName");
    player::click("ButtonYes");
    const Text suggested = page->create_name->text();
    EXPECT_LE(utf16Length(suggested), ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_nameSize"));
    player::click("editName");
    // One Backspace for each UTF-16 unit, the measure the length limit uses as well, empties the
    // field.
    for (int i = 0; i < utf16Length(suggested); i++) player::key(Key::Backspace);
    // A plain space and the wide space U+3000 make a name that is two units long and still blank.
    player::type(" \u3000"), player::click("ButtonYes");
    EXPECT_TRUE(isShown("ErrorObject")) << "nobody could see such a name";
    player::click("ButtonNo");
    EXPECT_EQ(page->create_name->text(), suggested);
    player::click("editMessage");
    // Braces and a tag must come through as typed, neither filled in like a caption nor taken as
    // markup.
    player::type(" {0}<b>");
    player::click("ButtonYes");
    const Text call = page->create_recruitmentMsg->text();
    EXPECT_TRUE(call.ends_with(" {0}<b>")) << call;
    player::click("editFlag");
    page->create_flag->SetBaseID_next();
    const int cloth = page->create_flag->GetFlag()->backgroundID;
    player::key(Key::Escape);
    player::frames(5);

    // The refused founding makes the page ask for its list again, and that reply is lost as well,
    // so two messages come one after the other. The form has to outlive both with its contents, as
    // the second click sends them unchanged.
    server.faults.add("refuse=-1:Too many guilds.@CreateKnight");
    player::click("create_btn");
    server.faults.add("half@GetRecommandOfKnightList");
    expectMessage("Too many guilds.");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << "the list behind the form is lost, too";
    player::click("ButtonOK"), player::frames(5);
    EXPECT_TRUE(page->object().active() && page->create_uiRoot->active());
    player::click("create_btn");
    expectMessage("founded");
    const auto& guild = ClientData::instance->myKnightInfo;
    ASSERT_TRUE(guild && !ownGuild().empty());
    EXPECT_EQ(guild->name, suggested);
    EXPECT_EQ(guild->recruitment->message, call);
    EXPECT_EQ(guild->bulletinBoard, call);
    EXPECT_EQ(guild->flag->backgroundID, cloth);
    EXPECT_FALSE(page->object().active());
}

// Without items the player lacks what founding takes, so the button is off and a click on it
// founds nothing.
TEST_F(KnightFreeTest, WhatIsNeededIsMissing) {
    ClientData::instance->myItems = nullptr;
    player::click("create");
    EXPECT_FALSE(page->create_btn->isEnabled());
    player::click("create_btn");
    player::frames(20);
    EXPECT_TRUE(ownGuild().empty());
}

TEST_F(KnightFreeTest, FindsGuilds) {
    player::click("search");
    // Nothing is chosen yet to search by, so the page asks for it; search_useJoinWay adds the
    // first condition.
    player::click("searchOk");
    expectMessage("what you are looking for");
    player::click("search_useJoinWay");
    player::click("searchOk");
    ASSERT_TRUE(player::waitFor([&] { return page->uiTab->activeTab == "tab_knight_search"; }));
    player::frames(30);
    EXPECT_EQ(shown(), "Rainy Day Society, Soup at Midnight");
    // Calling the tab's handler once more must neither lose the results nor change their order.
    page->SwitchTabCB();
    player::frames(10);
    EXPECT_EQ(shown(), "Rainy Day Society, Soup at Midnight") << "sorted anew";
    player::key(Key::Escape);
    player::frames(5);
    player::click("guild");
    EXPECT_TRUE(player::waitFor([&] { return shown().starts_with("Keepers of the Stair"); })) << "the server's order";
    EXPECT_FALSE(isShown("tab_knight_search"));
}

TEST_F(KnightFreeTest, AsksAndTakesItBack) {
    tapRow("Keepers of the Stair", &UIKnightCard::applyBtn);
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] {
        return UIPopUpNoReply::InitUIPopUp()->Message->text() == Caption::Get("2_lobby_social_btn_sendApplyDONE");
    })) << "a tap without an answer";
    EXPECT_TRUE(ownGuild().empty()) << "they decide themselves";
    page->uiTab->SelectTabCB("tab_knight_apply");
    ASSERT_TRUE(player::waitFor([&] { return shown() == "Keepers of the Stair" && UILoading::counterV0 == 0; }));
    tapRow("Keepers of the Stair", &UIKnightCard::rejectBtn);
    EXPECT_TRUE(player::waitFor([&] { return shown().empty(); }));
}

// The reply is lost after the server has let the player into K3, so the page must find this out by
// itself.
TEST_F(KnightFreeTest, AnOpenGuildLetsOneInAtOnceAlsoWhenTheReplyIsLost) {
    server.faults.add("half@SendKnightApply");
    tapRow("Soup at Midnight", &UIKnightCard::applyBtn);
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([&] { return ownGuild() == "K3" && !page->object().active(); }));
}

TEST_F(KnightFreeTest, WhoWasTakenInMeanwhileGoesToHisGuild) {
    call("SendKnightApply", {{"knightUID", "K2"}, {"applyMsg", ""}});
    player::click("refresh");
    EXPECT_TRUE(player::waitFor([&] { return ownGuild() == "K2" && !page->object().active(); }));
}

TEST_F(KnightFreeTest, AnAnswerThatCameTooLateShowsHowThingsStand) {
    const auto guild = objectOf(server.shared("knights").get("K1"));
    guild.set("invites", JsonValue::Array{ClientData::instance->myProfile->UID});
    player::click("tab_knight_invite");
    ASSERT_TRUE(player::waitFor([&] { return shown() == "Keepers of the Stair"; }));
    player::frames(30);
    // The invitation is withdrawn after the row was drawn, so the button on the screen is out of
    // date. A tap on this tab accepts without asking, hence no ButtonYes here.
    guild.set("invites", newList());
    tapRow("Keepers of the Stair", &UIKnightCard::applyBtn);
    expectMessage("no longer good");
    EXPECT_TRUE(player::waitFor([&] { return shown().empty(); }));

    player::click("tab_knight_recommand");
    ASSERT_TRUE(player::waitFor([&] { return !shown().empty(); }));
    player::frames(30);
    call("SendKnightApply", {{"knightUID", "K2"}, {"applyMsg", ""}});  // from another device
    tapRow("Keepers of the Stair", &UIKnightCard::applyBtn);
    player::click("ButtonYes");
    expectMessage("You have a guild already");
    EXPECT_TRUE(player::waitFor([&] { return ownGuild() == "K2" && !page->object().active(); }));
}
