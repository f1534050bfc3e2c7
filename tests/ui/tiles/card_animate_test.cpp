/*
 * Opens the walking party of a cutscene in the sample world and checks who walks, when the page
 * goes away and that its end is reported once. The fixture brings the program to the lobby, and
 * open() counts each end in ended. The last test leaves the page aside and sets up one figure
 * twice.
 */
#include "ui/tiles/card_animate.h"

#include "cards/my_unit_sprite.h"
#include "core/co_routine_hub.h"
#include "engine/figure/figure.h"
#include "tests/support/road.h"

namespace {

struct CardAnimateTest : RoadTest {
    CardAnimateTest() { launch(), reachStart(), reachLobby(); }
    Ref<CardAnimate> open(const List<int>& cards) {
        return CardAnimate::Open("cutscene", "departure", cards, [this] { ended++; });
    }
    int ended = 0;
};

}  // namespace

TEST_F(CardAnimateTest, ThePartyWalksAndThenThePageIsBack) {
    const auto party = open({1001, 0, 1003, 1002});
    ASSERT_TRUE(party);
    const auto isWalking = [&](int i) {
        const Figure* const figure = party->cards[size_t(i)]->getInChildren<Figure>();
        return figure && figure->animation() == "walk";
    };
    player::frames(2);
    EXPECT_TRUE(isWalking(0));
    EXPECT_FALSE(isWalking(1)) << "a free place";
    EXPECT_TRUE(isWalking(2));
    // After 2 + 180 frames the page must still stand; 90 more, 272 in all, must have ended it.
    player::frames(180);
    EXPECT_EQ(ended, 0);
    player::frames(90);
    EXPECT_FALSE(party);
    EXPECT_EQ(ended, 1);
}

TEST_F(CardAnimateTest, ATapEndsItOnce) {
    const auto party = open({1001});
    player::frames(2);
    player::click("farewell");
    // Longer than the 272 frames after which the page ends by itself, so a second end after the
    // tap's would be counted.
    player::frames(300);
    EXPECT_FALSE(party);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(CardAnimate::Open("cutscene", "nowhere", {1001}, nullptr));
}

TEST_F(CardAnimateTest, SomeCardsHaveAnEffectAroundThem) {
    Object& place = Object::make("place");
    MyUnitSprite& who = place.add<MyUnitSprite>();
    who.skeletonCharRoot = Object::make("root", place);
    who.skeletonCharTemplate = Object::make("figure", place);
    const auto show = [&](int card) {
        constexpr int kMoves = 3;  // the limit from which on all of them do
        const auto info = CardData::GetInstance()->GetDataInfo(card);
        CoRoutineHub::GetInstance()->startTask(who.Setup_big(info, nullptr, false, nullptr, kMoves));
        player::frames(5);
    };
    show(1005);
    ASSERT_TRUE(who.skeletonChar);
    EXPECT_TRUE(who.skeletonChar->object().child("fx/snow"));
    // The same sprite is used again, so snow left from card 1005 would show here.
    show(1003);
    EXPECT_FALSE(who.skeletonChar->object().child("fx/snow"));
}
