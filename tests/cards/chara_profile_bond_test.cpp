/*
 * Plays the bond page of a companion: gifts raise the bond, stories are paid for and watched, and
 * somebody else's card can only be looked at. The tests act through the page's buttons and rows
 * and compare the client's cards and items; where a restart follows, it shows whether the server
 * has kept the same.
 */
#include "battle/battle_data_cache.h"
#include "cards/ui_story_card.h"
#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_selector_kizuna.h"
#include "items/speed_access.h"
#include "masterdata/exp_curve_data.h"
#include "net/item.h"
#include "tests/cards/chara_profile_world.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/ui_template_card.h"

namespace {

constexpr int kSoup = 10014;

struct CharaBondTest : CharaProfileTest {
    void openBond(int id) {
        open(id);
        player::click("kizunaBtn");
        player::frames(30);
    }
    // The card stores points; the curve turns them into the level that kizuna_max() limits.
    static int bondOf(int id) {
        return ExpCurveData::GetInstance()->GetLevelByExp(owned(id)->GetAttribute("kizuna"),
                                                          CharaProfile::kizuna_curve());
    }
    // A notice can be listed without being visible, so the first one active in the scene counts.
    static std::string notice() {
        for (const auto& [name, shown] : UIPopUpNoReply::ins)
            if (shown && shown->object().isActiveInScene()) return shown->Message->text();
        return "";
    }
    // Does nothing when the gift has no row; the checks after it have to notice.
    static void offer(int gift) {
        const auto& gifts = *page()->kizunaItemPanel->scrollView;
        for (const auto& row : gifts.GetObjects())
            if (row->object().get<UITemplateCard>()->id == gift) return player::click(row->object());
    }
};

}  // namespace

TEST_F(CharaBondTest, GiftsStopAtTheClosestBond) {
    openBond(kPip);
    // A full bag has no room for more of them, but these are given away.
    ItemData::GetInstance()->GetDataInfo(kSoup)->maximum = amount(kSoup);
    const int before = owned(kPip)->GetAttribute("kizuna"), soups = amount(kSoup);
    offer(kSoup);
    answer();
    EXPECT_EQ(owned(kPip)->GetAttribute("kizuna"), before + 200) << "she likes soup";
    EXPECT_EQ(amount(kSoup), soups - 1);

    offer(kSoup);
    player::click("toMaxBtn");
    // The refusal strikes one request: the same gift goes through right after, without the fault
    // being removed.
    server.faults.add("refuse=-5@UseItem");
    answer(), answer("ButtonOK");
    EXPECT_EQ(amount(kSoup), soups - 1) << "refused";
    offer(kSoup);
    player::click("toMaxBtn");
    answer();
    // toMaxBtn may choose only so many that the bond stays within its limit.
    EXPECT_LE(bondOf(kPip), CharaProfile::kizuna_max());
    EXPECT_EQ(UILoading::counterV0, 0);
    const int bond = owned(kPip)->GetAttribute("kizuna"), left = amount(kSoup);
    EXPECT_GT(bond, before + 200);
    restart(), arrive();
    EXPECT_EQ(owned(kPip)->GetAttribute("kizuna"), bond);
    EXPECT_EQ(amount(kSoup), left);
}

TEST_F(CharaBondTest, AGiftThatIsTooLargeSaysSo) {
    // Even a single soup now goes past the limit.
    ItemData::GetInstance()->GetDataInfo(kSoup)->param2 = 10'000'000;
    openBond(kPip);
    offer(kSoup), player::frames(10);
    EXPECT_FALSE(isShown("toMaxBtn")) << "there is nothing to choose";
    EXPECT_NE(notice().find("A smaller gift will do."), std::string::npos) << notice();
}

TEST_F(CharaBondTest, AGiftThatIsUsedUpTellsWhereThereIsMore) {
    // Only the client's count is emptied, which is enough to bring up the guide.
    ClientData::instance->GetItem(kSoup)->amount = 0;
    openBond(kPip);
    offer(kSoup);
    const Ref<Object> guide = LobbyMode::instance->GetUI("prefab", "SpeedAccess");
    ASSERT_TRUE(guide && guide->active());
    player::frames(60);
    const auto ways = guide->get<SpeedAccess>()->scrollView->GetSortObjects();
    ASSERT_TRUE(!ways.empty() && ways[0]->name().starts_with("001_")) << "a shop";
    // The way to the shop hides the page; Escape must bring back the gifts and not the bare lobby.
    player::click(ways[0]->name()), player::frames(60);
    EXPECT_FALSE(isShown("kizunaBtn"));
    player::key(Key::Escape), player::frames(60);
    EXPECT_TRUE(isShown("kizunaItemPanel")) << "back to the gifts of the companion for whom it was";
    // After turning the page there and back, the gift still opens the guide, and one Escape leads
    // out of it.
    player::click("NextBtn"), player::frames(30), player::click("PrevBtn"), player::frames(30);
    offer(kSoup);
    player::key(Key::Escape), player::frames(60);
    EXPECT_TRUE(isShown("kizunaBtn"));
}

TEST_F(CharaBondTest, APaidStoryIsPaidOnce) {
    openBond(kPip);
    // Looked up anew at each call, because the page is opened again after the restart.
    const auto story = [] { return page()->storyScrollView->GetObject(3)->object().get<UIStoryCard>(); };
    ASSERT_TRUE(story()->invalidHint->active());
    story()->WatchStory();
    // A refused payment must leave the story locked; the hint goes away after the one that
    // succeeds.
    server.faults.add("refuse=-5@UseItem");
    answer(), answer("ButtonOK");
    EXPECT_TRUE(story()->invalidHint->active());
    story()->WatchStory();
    answer();
    EXPECT_FALSE(story()->invalidHint->active()) << message();
    restart(), arrive();
    openBond(kPip);
    EXPECT_FALSE(story()->invalidHint->active());
}

// The report of a story would take the place of the battle.
TEST_F(CharaBondTest, NoStoryIsWatchedBeforeABattle) {
    page()->InitialData(owned(kPip)->assetID, nullptr, false);
    page()->isPreparingBattle = true;
    page()->Open();
    player::frames(30);
    player::click("kizunaBtn"), player::frames(30);
    // Stands for the battle in preparation and has to be unchanged after the tap.
    BattleDataCache::supporterUID = "somebody";
    player::click("001_11"), player::frames(60);
    EXPECT_FALSE(isShown("skipBtn"));
    EXPECT_EQ(BattleDataCache::supporterUID, "somebody");
    player::key(Key::Escape), player::frames(30);
    // Opened the usual way, the same story plays: isPreparingBattle must not stick to the page.
    openBond(kPip);
    player::click("001_11");
    player::click("skipBtn");
}

TEST_F(CharaBondTest, OthersCompanionsAreOnlyLookedAt) {
    // The card goes into targetTempPlayerCards and not into myCards; the last argument of
    // InitialData tells the two cases apart.
    const auto theirs = New<Card>("theirs", kPip, 4, 2, 500, 0);
    ClientData::instance->targetTempPlayerCards = {theirs};
    page()->InitialData("theirs", nullptr, true);
    page()->Open();
    player::frames(30);
    ASSERT_TRUE(page()->object().active());
    for (const char* change : {"upgradeBtn", "LimitBreakBtn", "skinBtn"}) EXPECT_FALSE(isShown(change));
    player::click("kizunaBtn"), player::frames(30);
    EXPECT_FALSE(isShown("kizunaItemPanel"));
    player::click("001_11");
    player::click("skipBtn");
    player::click("ButtonYes");
    player::frames(120);
    EXPECT_TRUE(server.received("EnterBattle").empty()) << "their stories pay nothing here";
    player::key(Key::Escape), player::frames(30);
    // A later visit to one's own card must show the gifts again.
    open(kPip);
    player::click("kizunaBtn"), player::frames(30);
    EXPECT_TRUE(isShown("kizunaItemPanel"));
}
