/*
 * Checks how a player's standing, the rewards and the lists of other players and knight orders
 * appear on the ranking pages. The fixture brings a veteran's account into the lobby before each
 * test, and the tests then open a page for a campaign and let it settle. rows() turns a list into
 * one string, so that order and content are compared together. Some tests also count the requests
 * the server has received, because a list must not be fetched more often than needed.
 */
#include "net/ranking.h"

#include "cards/chara_profile.h"
#include "cards/ui_card.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "quests/ranking/ui_campaign_rank_reward.h"
#include "quests/ranking/ui_rank_info.h"
#include "quests/ranking/ui_rank_list.h"
#include "quests/ranking/ui_rank_player_object.h"
#include "quests/ranking/ui_reward_point_list.h"
#include "quests/ranking/ui_reward_rank_list.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/screen_check.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

namespace {

struct RankingTest : RoadTest {
    RankingTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    // The lists have a loading sign of their own besides the overlay, so both must be gone before
    // rows are read.
    static void settle() {
        player::frames(2);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0 && !isShown("subLoading"); }));
        player::frames(5);
    }
    static Shared<CampaignInfo> campaign(const char* key) { return ClientData::instance->campaignInfo.get(key); }
    template <class Page = UICampaignRankReward>
    static Page& page(const char* name) {
        // Nothing is checked on the way, so the page has to be open already.
        return *LobbyMode::instance->GetUI("prefab", name)->get<Page>();
    }
    // What the rows of a list say, from above; their parts named so.
    static std::string rows(Object& list, const char* label) {
        std::string text;
        // Takes the rows in their sorted order and skips inactive ones. A separator follows each
        // text, so expected strings end with a comma and a space, as in "Marlo, Bexley, ".
        for (const auto& row : list.getInChildren<BaseScrollView>()->GetSortObjects())
            if (row->active())
                row->eachInChildren<UILabel>([&](UILabel& l) {
                    if (l.object().name() == label) text += l.text() + ", ";
                });
        return text;
    }
};

}  // namespace

TEST_F(RankingTest, TellsHowOneStands) {
    // The component is built from a line of markup directly under the page root, so its texts can
    // be tested without opening a ranking page.
    Object& object =
        Template::parse("<standing component='UIRankInfo' hasNextPointHint='nextPointThresoldLabel'/>", "standing")
            ->make(LobbyMode::instance->PageRoot);
    UIRankInfo& info = *object.get<UIRankInfo>();
    struct Case {
        int point, rank, lastRank;
        const char *tier, *place, *change, *toNext;  // no words: there is no next tier
    };
    // The words to the next tier give away the limits: 0 + 200, 300 + 300, 600 + 600 and 1600 +
    // 400 put them at 200, 600, 1200 and 2000. A smaller place is better, so going from 8 to 5
    // points up. No place last time counts as new, and no place now shows a question mark without
    // any change.
    for (const auto& [point, rank, lastRank, tier, place, change, toNext] :
         {Case{0, 0, 0, "Spark", "?", "", "200 to go"},
          {300, 3, 0, "Candle", "3", "[b8ee74]New[-]", "300 to go"},
          {600, 5, 8, "Lantern", "5", "[b8ee74]▲[-]", "600 to go"},
          {1600, 8, 5, "Beacon", "8", "[ff9a8b]▼[-]", "400 to go"},
          {300, 0, 5, "Candle", "?", "", "300 to go"},
          {99999, 1204, 1204, "Lighthouse", "1,204", "", ""}}) {
        SCOPED_TRACE(point);
        const auto row = New<Ranking>();
        row->type = "festival", row->point = point, row->rank = rank, row->lastRank = lastRank;
        // The same component is filled again and again, so a part that an earlier row has shown
        // must be hidden when the next row lacks it.
        info.Setup(row, "arena");
        EXPECT_EQ(info.rank->text(), tier);
        EXPECT_EQ(info.ranking->text(), place);
        EXPECT_EQ(info.lastRankingHint->text(), change);
        // The bar and the hint go together. Both vanish in the highest tier, where nothing is left
        // to reach.
        EXPECT_EQ(info.pointBar->object().active(), *toNext != 0);
        EXPECT_EQ(info.nextPointThresoldLabel->object().active(), *toNext != 0);
        if (*toNext) EXPECT_EQ(info.nextPointThresoldLabel->text(), toNext);
        // Candle runs from 200 to 600, so 300 points fill (300 - 200) / (600 - 200) = 0.25 of the
        // bar.
        if (point == 300) EXPECT_FLOAT_EQ(info.pointBar->value(), 0.25f);
    }
    // A missing row shows "-", while a row whose rank is 0 shows "?".
    info.Setup(Shared<Ranking>(), "arena");
    EXPECT_EQ(info.ranking->text(), "-");
    EXPECT_FALSE(info.pointBar->object().active());
}

TEST_F(RankingTest, StepsThatWereReachedComeLast) {
    const auto row = New<Ranking>();
    // Spark and Candle, the first two steps, are reached. They move behind the three open ones,
    // and both groups keep their own order.
    row->levelLog = {1, 2};
    UICampaignRankReward::Open(row, campaign("festival"));
    settle();
    const auto& shown = page("UICampaignRankReward");
    EXPECT_EQ(rows(shown.list_pointReward->object(), "rank"), "Lantern, Beacon, Lighthouse, Spark, Candle, ");
    player::click("places");
    settle();
    // The places are not touched by the reached steps and stay in ascending order.
    EXPECT_EQ(rows(shown.list_rankReward->object(), "ranking"),
              "Place 1, Places 2 to 3, Place 4, Places 5 to 10, Places 11 to 100, ");
}

TEST_F(RankingTest, ListsPlayersWithTheirTeams) {
    // No standing of one's own is given, and the page must open all the same.
    UICampaignRankReward::Open(nullptr, campaign("festival"));
    settle();
    player::click("players");
    settle();
    const auto& shown = page("UICampaignRankReward");
    Object& list = shown.list_rank->object();
    // Only the first three names are fixed. The list goes on after them.
    EXPECT_TRUE(rows(list, "Name").starts_with("Tamsin Reed, Marlo, Bexley, ")) << rows(list, "Name");

    // Searches by the shown name and gives nullptr for one that is not listed. The callers use the
    // result unchecked, so they may only ask for names from this list.
    const auto rowOf = [&](const char* name) {
        for (const auto& row : list.getInChildren<BaseScrollView>()->GetObjects())
            if (row->object().get<UIRankPlayerObject>()->Name->text() == name)
                return row->object().get<UIRankPlayerObject>();
        return static_cast<UIRankPlayerObject*>(nullptr);
    };
    // Counts the tiles in use, since a row keeps its tiles and only hides those without a card.
    const auto members = [&](const char* name) {
        int count = 0;
        for (const auto& tile : rowOf(name)->represents) count += tile->object().active();
        return count;
    };
    EXPECT_EQ(members("Tamsin Reed"), 4);
    // Leads from a team of 4 to one without members, so no tile may remain from the one before.
    shown.list_rank->SwitchTeamWaveDisplay();
    EXPECT_EQ(members("Tamsin Reed"), 0);
    shown.list_rank->SwitchUnitOrMemoryCard();
    // Marlo has no memory cards to show, and the row says so instead of staying blank.
    EXPECT_TRUE(rowOf("Marlo")->emptyHint_MemoryCard->active());

    // Back to units, because the long press below needs the tile of a companion.
    shown.list_rank->SwitchUnitOrMemoryCard();
    for (int i = 0; i < 2; i++) shown.list_rank->SwitchTeamWaveDisplay();
    rowOf("Marlo")->represents[1]->LongPressThis();
    player::frames(30);
    EXPECT_TRUE(isShown("prefab_CharaProfile"));
    EXPECT_TRUE(CharaProfile::isOtherPlayerData);
    const Ref<CharaProfile> page = LobbyMode::GetCharaProfileUI();
    const auto lamplighter = New<Card>("theirs", 1000, 3, 0, 0, 0);
    // The card belongs to somebody else, so it is put among the temporary ones, where it does not
    // mix with the player's own cards.
    ClientData::instance->targetTempPlayerCards.add(lamplighter);
    page->InitialData(lamplighter->assetID, nullptr, true);
    page->RefreshUI(), player::frames(30);
    EXPECT_EQ(page->Name->text(), "Marlo") << "and not oneself";
    // Closes the profile alone. The ranking page beneath has to be there again without a new
    // request.
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_FALSE(isShown("prefab_CharaProfile"));
    EXPECT_TRUE(isShown("prefab_UICampaignRankReward"));
    EXPECT_EQ(server.received("GetRankingList").size(), 1u) << "the list stands where it stood";
}

TEST_F(RankingTest, TheCampaignThatWasAskedForLastIsShown) {
    UICampaignRankReward::Open(nullptr, campaign("festival"));
    settle();
    const auto list = page("UICampaignRankReward").list_rank;
    // Slows the answer down, so that the calls below come while an earlier request is still open.
    server.faults.add("slow=2@GetRankingList");
    list->Initialize(campaign("festival"));
    list->Initialize(campaign("worldboss"));
    // Asking for the same campaign twice in a row must not cost another request. The server has
    // seen two in the end, and the second was for worldboss.
    list->Initialize(campaign("worldboss"));
    settle();
    const auto asked = server.received("GetRankingList");
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[1].param.get("type").text(), "worldboss");
}

TEST_F(RankingTest, WithoutItsListThePageStillLeadsBack) {
    // One round has the server refuse, the other breaks its answers off. The player must get the
    // same message and the same way out in both.
    for (const char* fault : {"refuse=-2:The list is being written.@GetRankingList", "half@GetRankingList*4"}) {
        SCOPED_TRACE(fault);
        server.faults.add(fault);
        UICampaignRankReward_knight::OpenKnight(nullptr, campaign("worldboss"));
        settle();
        player::click("players");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 120));
        EXPECT_TRUE(message().starts_with("The ranking could not be fetched.")) << message();
        player::click("ButtonOK");
        settle();
        // After the failure the page falls back to the rewards by place, which need no answer from
        // the server.
        EXPECT_TRUE(isShown("list_rankReward")) << "no blank sheet";
        player::key(Key::Escape);
        player::frames(30);
        EXPECT_FALSE(isShown("prefab_UICampaignRankReward_knight"));
    }
}

TEST_F(RankingTest, KnightOrdersStandUnderTheirFlags) {
    // A fixed size comes first, because the check of the screen and the picture at the end depend
    // on it.
    openTestScreen(1920, 1080);
    ClientData::instance->myProfile->knightUID = "K2";
    const auto own = New<RankingKnight>();
    own->rank = 2, own->point = 2482;
    UICampaignRankReward_knight::OpenKnight(own, campaign("worldboss"));
    settle();
    player::click("players");
    settle();
    const auto& shown = page<UICampaignRankReward_knight>("UICampaignRankReward_knight");
    // The orders are listed by name from the first place down, and the player's own, K2, is among
    // them.
    EXPECT_EQ(rows(shown.list_rank->object(), "Name"), "Keepers of the Stair, Rainy Day Society, Soup at Midnight, ");
    // The page is opened a second time with the player's own order known to the device, so that
    // the screen check covers this state too.
    ClientData::instance->myKnightInfo = ClientData::instance->GetKnightInfo("K2");
    player::key(Key::Escape);
    UICampaignRankReward_knight::OpenKnight(own, campaign("worldboss"));
    player::frames(60);
    // Each fault is reported by itself without ending the test, so the picture is still taken.
    for (const std::string& fault : faultsOfScreen()) ADD_FAILURE() << fault;
    takePicture("ranking_guilds");
}
