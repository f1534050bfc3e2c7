/*
 * Plays lists of rewards through the reveal pages and checks what is shown, what is left out and
 * when the end is reported. Rewards are handed straight to Gacha::Play or left in the client's
 * rewardList for the lobby to pick up; either way isOver tells that nothing more is to be
 * revealed.
 */
#include "gacha/gacha.h"

#include "lobby/lobby_mode.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "tests/support/road.h"
#include "ui/tiles/ui_reward_res.h"

namespace {

struct GachaTest : RoadTest {
    GachaTest() { launch(), reachStart(), reachLobby(); }
    // The first id is what was drawn, the second what came of it: 1003 as 11003 with amount 10 is
    // a card that turned into fragments.
    static Gacha::Reward reward(int id, int as, int amount) { return {id, New<Stuff>(as, amount)}; }
    void reveal(const List<Gacha::Reward>& rewards) {
        Gacha::Play(rewards, "prefab", "animate_card", [this] { isOver = true; });
    }
    static Gacha* page(const char* name = "animate_card") {
        const auto page = LobbyMode::instance->GetUI("prefab", name);
        return page && page->active() ? page->get<Gacha>() : nullptr;
    }
    bool isOver = false;
};

}  // namespace

TEST_F(GachaTest, ShowsOneAfterTheOther) {
    reveal({reward(1003, 11003, 10), reward(99999, 99999, 1), reward(2001, 2001, 1), reward(10012, 10012, 2)});
    player::click("NextBtn");  // by itself it takes a while
    EXPECT_TRUE(player::waitFor([] { return page("animate_memoryCard") != nullptr; })) << "what is unknown is left out";
    EXPECT_FALSE(page());
    // The taps end at 20, so a page that does not react fails the next check instead of hanging
    // the test.
    for (int taps = 0; page("animate_memoryCard") && taps < 20; taps++) player::click("tap"), player::frames(10);
    ASSERT_TRUE(player::waitFor([] { return page() != nullptr; }));
    player::click("NextBtn");
    EXPECT_TRUE(player::waitFor([this] { return isOver; }));
    EXPECT_FALSE(page());
}

TEST_F(GachaTest, ACardThatOneHasTellsWhatItBrings) {
    reveal({reward(1003, 11003, 10)});
    ASSERT_TRUE(player::waitFor([] { return page() && page()->NextBtn->active(); }));
    EXPECT_EQ(page()->nameLabel->text(), "Juniper");
    EXPECT_TRUE(page()->fragmentHint->active());
    EXPECT_FALSE(page()->newHint->active());
    EXPECT_NE(page()->fragmentLabel->text().find("10"), std::string::npos) << page()->fragmentLabel->text();
    player::key(Key::Escape);
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(page());
}

// As long as a draw may be declined, the server has turned nothing into fragments.
TEST_F(GachaTest, OnlyWhoIsNewIsCalledNew) {
    const int known = ClientData::instance->myCards[0]->id;
    // Both are given as cards and not as fragments, so the hint has to come from a look at
    // myCards.
    for (const int id : {known, 1003}) {
        reveal({reward(id, id, 1)});
        ASSERT_TRUE(player::waitFor([] { return page() && page()->NextBtn->active(); }));
        EXPECT_EQ(page()->newHint->active(), id != known) << id;
        player::click("skipBtnObj");
    }
    // Two entries with one id in the same draw: the first is new and the second is not, so the
    // place in the list matters as well as the id.
    const List<Shared<Stuff>> twice = {New<Stuff>(2002, 1), New<Stuff>(2002, 1)};
    EXPECT_TRUE(UIRewardRes::IsNewCard(*twice[0], twice));
    EXPECT_FALSE(UIRewardRes::IsNewCard(*twice[1], twice)) << "the same again";
}

// Its first story is told at once.
TEST_F(GachaTest, ANewCompanionIntroducesHerself) {
    reveal({reward(1003, 1003, 1), reward(10012, 10012, 1)});
    player::click("NextBtn");
    EXPECT_TRUE(player::waitFor([] { return isShown("EventMode"); }));
}

TEST_F(GachaTest, CardsOfOtherRewardsAreRevealedBeforeTheList) {
    ClientData::instance->rewardList = {New<Stuff>(10012, 2), reward(1003, 11003, 10).stuff};
    // Marks the fragments as come from card 1003. The other reward is no card, so the progress
    // reads 1 of 1 and not 1 of 2.
    ClientData::instance->rewardList[1]->originID = 1003;
    LobbyMode::TriggerCardAnimate([this] { isOver = true; });
    ASSERT_TRUE(player::waitFor([] { return page() != nullptr; }));
    EXPECT_EQ(page()->progress->text(), "1 of 1");
    player::click("NextBtn");
    EXPECT_TRUE(isOver);
    isOver = false;
    ClientData::instance->rewardList = {New<Stuff>(10012, 2)};
    LobbyMode::TriggerCardAnimate([this] { isOver = true; });
    EXPECT_TRUE(isOver) << "there is nothing to reveal";
}
