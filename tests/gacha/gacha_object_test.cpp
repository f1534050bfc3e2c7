/*
 * Reveals one card at a time with a chosen rarity, then checks how strong the light is and whether
 * the reveal waits for a tap. The fixture keeps the page and notes its end in isOver.
 */
#include "gacha/gacha_object.h"

#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "tests/support/road.h"

namespace {

struct GachaObjectTest : RoadTest {
    GachaObjectTest() { launch(), reachStart(), reachLobby(); }
    GachaObject& reveal(int card, int rare) {
        // A copy, so that the changed rarity does not reach the shared card data.
        const auto info = New<CardData::Information>(*CardData::GetInstance()->GetDataInfo(card));
        info->rare = rare;
        page = LobbyMode::OpenUI("gachaprefab", "GachaObject", false, false)->get<GachaObject>();
        page->Setup(info, false, [this] { isOver = true; });
        return *page;
    }
    Ref<GachaObject> page;
    bool isOver = false;
};

}  // namespace

TEST_F(GachaObjectTest, TheLightGrowsWithTheStars) {
    // The level is rare - 2 up to 6, so 6 gives 4, but 7 falls back to 2.
    for (const auto& [rare, level] : {std::pair(3, 1), {4, 2}, {5, 3}, {6, 4}, {7, 2}}) {
        EXPECT_EQ(reveal(1001, rare).Level, level) << rare;
        EXPECT_EQ(page->Step2->active(), level > 1) << rare;
        EXPECT_EQ(page->Step4->active(), level > 3) << rare;
    }
}

TEST_F(GachaObjectTest, OnlyWhatIsRareWaitsForATap) {
    reveal(1001, 3);
    player::click("continueBtn");
    EXPECT_TRUE(isOver);

    isOver = false;
    reveal(1003, 5);
    // Waiting alone does not bring the button, however rare the card: it takes the tap below.
    player::frames(300);
    EXPECT_FALSE(page->continueBtn->active());
    player::click("Jen");
    player::click("continueBtn");
    EXPECT_TRUE(isOver);
    EXPECT_EQ(page->infoBrand->Name->text(), "Juniper");
}
