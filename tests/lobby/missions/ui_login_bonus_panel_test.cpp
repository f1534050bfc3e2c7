/*
 * Checks the login bonus page: its row of stamps, its message and how long it lives after closing.
 * The test edits the player's campaign in place and opens the page again, so later expectations
 * depend on the changes made before them.
 */
#include "lobby/missions/ui_login_bonus_panel.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/login_bonus.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"

using UILoginBonusPanelTest = RoadTest;

TEST_F(UILoginBonusPanelTest, StampsTheDaysThatCame) {
    launch(), reachStart(), reachLobby();
    const auto campaign = ClientData::instance->loginBonus.get("week");
    ASSERT_TRUE(campaign);
    const Ref<Object> page = LobbyMode::OpenUI("prefab", "UILoginBonus", false, false);
    UILoginBonusPanel& panel = *page->get<UILoginBonusPanel>();
    // An unknown campaign makes Open() return false, leaves the page hidden and must not call
    // back.
    EXPECT_FALSE(panel.Open("none", [](bool) { FAIL(); }));
    EXPECT_FALSE(page->active());

    // One letter a day: "s" for a stamp, "N" for the one that came just now.
    const auto stamps = [&](int today, bool isGot, Callback<bool> cb = nullptr) {
        campaign->today = today, campaign->isGot = isGot;
        EXPECT_TRUE(panel.Open("week", cb));
        std::string text;
        for (const auto& day : panel.bonusList)
            text += !day->object().active()           ? ' '
                    : day->todayReceived[0]->active() ? 'N'
                    : day->received[0]->active()      ? 's'
                                                      : '-';
        return text;
    };
    EXPECT_EQ(stamps(3, true), "ssN----");
    EXPECT_EQ(stamps(3, false), "sss----");
    EXPECT_EQ(stamps(3, false, [](bool) {}), "ssN----") << "the hall shows it for the first time today";
    // Six days remain, so the seventh place is hidden and reads as a blank.
    campaign->content.removeAt(6);
    EXPECT_EQ(stamps(1, true), "N----- ");
    EXPECT_EQ(panel.msg->text(), "Coins for you! See you tomorrow.");
    // The message holds a backslash and an n, not a line break; the page has to turn them into
    // one.
    campaign->content[0]->giftMsg = "<todayGift><yesterdayGift>,\\n<tommorowGift> tomorrow";
    stamps(1, true);
    EXPECT_EQ(panel.msg->text(), "Coins,\nLamp oil tomorrow");
    EXPECT_EQ(panel.timeLabel->text(), "") << "no end soon";

    int closed = 0;
    panel.Open("week", [&closed](bool) { closed++; });
    player::frames(30);
    takePicture("login_bonus");
    player::click("thanks");
    EXPECT_EQ(closed, 1);
    // Closed for 3, the page still exists and can be reopened; that must cancel its removal, which
    // otherwise comes within 6.
    player::waitFor([] { return false; }, 3);
    EXPECT_TRUE(panel.Open("week", nullptr)) << "still the same page";
    player::waitFor([] { return false; }, 6);
    EXPECT_TRUE(page) << "opened again, it stays";
    player::click("thanks");
    player::waitFor([] { return false; }, 6);
    EXPECT_FALSE(page);
}
