/*
 * Checks what the library shows and what its entries give. One test feeds small tables straight to
 * LibraryAbility and reads the resulting lines as text; the others play the whole game with a
 * simulated player and start from the opened library. They click, or call InitialData and then
 * Open, let frames pass so that the page can settle, and only then look at rows, labels or what
 * the server received. Some change the account or the tables in place, and do so before they open
 * the page that reads them.
 */
#include "cards/library/chara_profile_by_target.h"
#include "cards/library/library_ability.h"
#include "cards/library/ui_card_library.h"
#include "cards/library/ui_card_library_panel.h"
#include "cards/ui_card.h"
#include "core/client_config.h"
#include "engine/files/files.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

using LibraryAbilityTest = GameTest;

TEST_F(LibraryAbilityTest, TheLastStepThatIsReachedCounts) {
    const CaptionWorld world{
        {"ability_atk", "Attack"}, {"ability_hp", "Health"}, {"2_lobby_build_extra_criRate", "Critical {0}%"}};
    // The steps carry type1 1, 2 and 3, the numbers that the card below names for limit, level and
    // skill, and lines[0] to lines[2] follow that order. Only the first has two steps, at ordinals
    // 2 and 4.
    CurveAbilityData::GetInstance()->SetDataInfo(R"([
        {"type1": 1, "type2": 3, "ordinal": 2, "atk": 5}, {"type1": 1, "type2": 3, "ordinal": 4, "atk": 9},
        {"type1": 2, "type2": 3, "ordinal": 0, "hp": 20, "criRate": 0.015}, {"type1": 3, "type2": 3, "ordinal": 0}])");
    CardData::GetInstance()->SetDataInfo(
        R"([{"id": 1001, "rare": 3, "limit": 6, "libraryAbilityLimit": 1, "libraryAbilityLevel": 2,
             "libraryAbilitySkill": 3}])");
    const auto text = [](const LibraryAbility::Point& point) {
        return LibraryAbility::GetCurveAbilityDataString(point);
    };
    // At limit 2 the step with ordinal 2 is reached, so +5 counts and +9 lies ahead. Limit 5 is
    // past ordinal 4: +9 stays in force and nothing is left to come.
    const struct {
        int limit;
        const char *now, *next;
    } kCases[] = {{0, "", "Attack +9"}, {2, "Attack +5", "Attack +9"}, {5, "Attack +9", ""}};
    for (const auto& c : kCases) {
        const auto line = LibraryAbility(Card("", 1001, 3, c.limit, 0, 0)).lines[0];
        EXPECT_EQ(text(line.current), c.now) << c.limit;
        EXPECT_EQ(text(line.next), c.next) << c.limit;
        EXPECT_EQ(text(line.highest), "Attack +9");
    }
    // GetDataInfo hands out the table's own row, so the lower limit reaches the abilities made
    // below. With a ceiling of 0 the steps at 2 and 4 are out of reach, and next is null.
    CardData::GetInstance()->GetDataInfo(1001)->limit = 0;
    EXPECT_FALSE(LibraryAbility(Card("", 1001, 3, 0, 0, 0)).lines[0].next) << "nobody gets there";
    const auto lines = LibraryAbility(Card("", 1001, 3, 0, 0, 0)).lines;
    // Rates are shown as percentages, so a criRate of 0.015 becomes +1.5% in place of {0}, while
    // hp stays a plain number.
    EXPECT_EQ(text(lines[1].current), "Health +20 Critical +1.5%");
    EXPECT_EQ(text(lines[2].current), "") << "nothing but zeros";
}

// Walks from the launch through the hall into the library before each test. The waits are part of
// the walk, as a button can only be clicked once its page has arrived.
struct LibraryTest : RoadTest {
    LibraryTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::frames(120);
        player::click("library");
        player::frames(60);
    }
    // Goes through the whole panel but counts only rows that are visible and lie somewhere below
    // the object called page. So neither the rows of a closed tab nor those of another list get
    // into the number.
    static int rows(const char* page) {
        const Ref<Object> library = LobbyMode::instance->GetUI("prefab", "LibraryPanel");
        int count = 0;
        library->eachInChildren<UICardLibrary>([&](UICardLibrary& row) {
            if (row.object().isActiveInScene() && row.object().ancestor(page)) count++;
        });
        return count;
    }
};

TEST_F(LibraryTest, ShowsWhomOneHasMetAndWhatTheyGive) {
    takePicture("library");
    EXPECT_EQ(rows("companions"), 6);
    player::click("bonuses"), player::frames(30);
    takePicture("library_bonuses");
    EXPECT_EQ(rows("companions"), 6) << "all of them are there, and each helps";
    // Read from the account's profile and not from the page, so it tests the sum itself rather
    // than its drawing.
    EXPECT_GT(ClientData::instance->myProfile->libraryAbility->atk, 0);
    player::click("memories"), player::frames(30);
    EXPECT_EQ(rows("companions"), 2);
    player::click("foeTab"), player::frames(30);
    takePicture("library_foes");
    EXPECT_EQ(rows("foes"), 4);
    player::click("gearTab"), player::frames(30);
    takePicture("library_gear");
}

TEST_F(LibraryTest, APageTellsWhoSomebodyIsAndLeadsThroughTheList) {
    player::click("foeTab"), player::frames(30);
    player::click("card"), player::frames(60);
    takePicture("library_card");
    ASSERT_TRUE(isShown("aboutToggle"));
    // Finds the page anew at each call. If several labels share the name, the last one visited
    // wins; if none has it, the text is empty.
    const auto label = [](std::string_view name) {
        const Ref<Object> page = LobbyMode::instance->GetUI("prefab", "LibraryProfile");
        std::string text;
        page->eachInChildren<UILabel>([&](UILabel& label) {
            if (label.object().name() == name) text = label.text();
        });
        return text;
    };
    EXPECT_EQ(label("base_birthplace"), "Old chimneys");
    // The name is remembered instead of written down, so the test holds whichever foe comes first:
    // Next must change it and Prev must bring it back.
    const std::string first = label("Name");
    player::click("NextBtn"), player::frames(60);
    EXPECT_NE(label("Name"), first);
    player::click("PrevBtn"), player::frames(60);
    EXPECT_EQ(label("Name"), first);
    EXPECT_FALSE(isShown("kizunaBtn")) << "foes tell nothing";
    for (const char* tab : {"abilityToggle", "skillToggle"}) {
        player::click(tab), player::frames(30);
        takePicture(std::string("library_card_") + tab);
    }
    // One Escape closes the page but not the library, whose tabs can be seen again.
    player::key(Key::Escape), player::frames(60);
    EXPECT_TRUE(isShown("foeTab"));
}

TEST_F(LibraryTest, FoesHaveMissionsAndNoGossip) {
    const auto page = LobbyMode::GetCharaProfileLibraryUI();
    // Foes and companions share one page object. Its data must be handed over before each Open,
    // and the tests close it with Escape before the next one.
    const auto open = [&](int id, bool isFoe) {
        page->InitialData(id, {id}, isFoe, true);
        page->Open(), player::frames(60);
    };
    open(5001, true);
    EXPECT_FALSE(isShown("gossipBtn"));
    player::click("taskToggle"), player::frames(60);
    // Opening the tab may ask the server just once. If the answer, which rebuilds the tab, led to
    // another request, they would never end.
    EXPECT_EQ(server.received("GetTaskList").size(), 1) << "each answer opens them anew";
    takePicture("library_missions");
    EXPECT_TRUE(isShown("nameLabel")) << Hand::clickable();
    player::key(Key::Escape), player::frames(60);
    // The page was left on its missions. Opened again, even for the same foe, it has to start from
    // the first tab, so the label of a mission is hidden.
    open(5001, true);
    EXPECT_FALSE(isShown("nameLabel")) << "one tab is open, the first";
    player::key(Key::Escape), player::frames(60);
    open(1001, false);
    EXPECT_TRUE(isShown("gossipBtn"));
    EXPECT_FALSE(isShown("taskToggle"));
    player::key(Key::Escape), player::frames(60);

    player::click("achievementTab"), player::frames(60);
    takePicture("library_achievements");
    EXPECT_TRUE(isShown("goButton") || isShown("receiveButton")) << Hand::clickable();
    player::click("companionTab"), player::frames(30);
    EXPECT_EQ(rows("companions"), 6);
}

TEST_F(LibraryTest, BehindEachCharacterAreAllItsCards) {
    player::click("characters"), player::frames(60);
    const Ref<Object> page = LobbyMode::instance->GetUI("prefab", "CardLibraryRoot");
    UICardLibrary* juniper = nullptr;
    page->eachInChildren<UICardLibrary>([&](UICardLibrary& tile) {
        // Keeps the first tile with this id. The pointer is used again after Escape, so the tile
        // has to survive the visit to its cards.
        if (tile.card->id == 1003 && !juniper) juniper = &tile;
    });
    ASSERT_TRUE(juniper);
    juniper->Open();
    player::frames(60);
    std::vector<int> cards;
    page->eachInChildren<UICardLibrary>([&](UICardLibrary& tile) {
        if (tile.object().isActiveInScene()) cards.push_back(tile.card->id);
    });
    // Opening the tile leaves only the cards of that character visible. 1003 and 1005 belong
    // together, and their order counts too.
    EXPECT_EQ(cards, (std::vector{1003, 1005}));
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(juniper->object().isActiveInScene()) << "back among the characters";
}

// The catalogue knows at once whom one has met, and its order does not hang on them.
TEST_F(LibraryTest, StaysInOrderWhoeverIsMet) {
    const Ref<Object> library = LobbyMode::instance->GetUI("prefab", "LibraryPanel");
    // Writes the visible tiles in their order, such as "1003 1004? ", where the mark stands for a
    // card without an assetID. It also compares the stars of each tile with the table, so every
    // call is a check in itself.
    const auto shown = [](const Ref<Object>& page) {
        std::string all;
        page->eachInChildren<UICardLibrary>([&](UICardLibrary& tile) {
            if (!tile.object().isActiveInScene()) return;
            all += toText(tile.card->id) + (tile.card->thisCard->assetID.empty() ? "? " : " ");
            const auto row = CardData::GetInstance()->GetDataInfo(tile.card->id);
            EXPECT_EQ(tile.card->thisCard->rare, row->rare) << "with the stars that everybody finds it with";
        });
        return all;
    };
    auto& mine = ClientData::instance->myCards;
    // This handle keeps the card alive while it is out of the collection, so that the very same
    // one can be put back.
    const auto bram = mine.find([](const auto& card) { return card->id == 1004; });
    mine.remove(bram);
    player::click("characters"), player::frames(60);
    const Ref<Object> characters = LobbyMode::instance->GetUI("prefab", "CardLibraryRoot");
    EXPECT_NE(shown(characters).find("1004?"), std::string::npos);
    player::key(Key::Escape), player::frames(30);

    // The five stars are set on the owned card alone. The catalogue must go on showing those of
    // the table, which shown compares.
    mine.add(bram);
    bram->rare = 5;
    player::click("characters"), player::frames(60);
    EXPECT_EQ(shown(characters).find("1004?"), std::string::npos);
    player::key(Key::Escape), player::frames(30);
    // The panel is already there when the sort key changes. Going to memories and back makes it
    // fill its list again.
    ClientConfig::Set("sortkey_LibraryPanel", Text("RARE"));
    player::click("memories"), player::frames(30);
    player::click("everyone"), player::frames(30);
    EXPECT_EQ(shown(library), "1000 1001 1002 1004 1003 1005 ");
}

TEST_F(LibraryTest, NewsLeaveALongListWhereItStands) {
    player::click("bonuses"), player::frames(60);
    const Object& page = *LobbyMode::instance->GetUI("prefab", "LibraryPanel");
    const auto& list = *page.getInChildren<UICardLibraryPanel>()->libraryAbilityStatusScrollView;
    // A list that fits into its view could not be scrolled, and the test would prove nothing.
    ASSERT_TRUE(list.scrollViewBar->object().isActiveInScene());
    // The long wait lets the movement of the drag run out. Otherwise the list might still glide
    // when the news arrive, and the two offsets would differ for that reason alone.
    player::drag({600, 150}, {600, 350}), player::frames(200);
    const Vec2 place = list.ScrollView->panel().clipOffset();
    ASSERT_LT(place.y, -100);
    ClientData::changed(), player::frames(10);
    EXPECT_EQ(list.ScrollView->panel().clipOffset(), place);
}

// What was told before and after a battle is told again, without the battle.
TEST_F(LibraryTest, QuestsAreOnlyTold) {
    constexpr int kPip = 1001, kQuest = 13;
    // The page reads this same row from the table, so both stories are set before it opens.
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(kPip, kQuest);
    quest->story = "event/pip_1", quest->endStory = "event/pip_2";
    const auto page = LobbyMode::GetCharaProfileLibraryUI();
    page->InitialData(kPip, {kPip}, false, true);
    page->Open();
    player::frames(60);
    player::click("kizunaBtn"), player::frames(30);
    player::click("003_13");
    // One click on the quest starts both stories, the second right after the first, so there are
    // two to skip. The trace tells which of them failed.
    for (const char* part : {"before", "after"}) {
        SCOPED_TRACE(part);
        player::click("skipBtn");
        player::frames(90);
    }
    player::click("aboutToggle");
    EXPECT_TRUE(isIn("2_Lobby"));
    EXPECT_TRUE(server.received("EnterBattle").empty());
}

TEST_F(LibraryTest, WithoutACharacterThereIsNoPage) {
    const auto page = LobbyMode::GetCharaProfileLibraryUI();
    page->InitialData(8101, {8101}, false, true);  // an outfit
    page->Open();
    player::frames(30);
    // Open gives up without showing the page. The loading counter has to be back at zero as well,
    // or a loading screen would be left standing.
    EXPECT_FALSE(page->object().active());
    EXPECT_EQ(UILoading::counterV0, 0);
    // As no page has opened, this single Escape closes the library itself and leads to the hall.
    player::key(Key::Escape), player::frames(60);
    EXPECT_TRUE(isShown("hallRoot"));
}

// Cards that somebody else owns are shown as they are, and two copies of one companion are two.
TEST_F(LibraryTest, GivenCardsAreShownAsTheyAre) {
    std::string xml = files::read("sample/bundles/prefab/LibraryProfile.xml");
    // Takes the layout of the library's page with another component in it; 19 is the length of the
    // name that is replaced. If the name were not in the layout, replace would throw.
    xml.replace(xml.find("CharaProfileLibrary"), 19, "CharaProfileByTarget");
    Object& root = Template::parse(xml, "LibraryProfile.xml")->make(LobbyMode::instance->PageRoot);
    const auto page = root.get<CharaProfileByTarget>();
    // Two of the cards share the id 1001 and differ in stars and limit, so a page that went by id
    // would mix them up.
    const auto rookie = New<Card>("", 1001, 3, 0, 0, 0), veteran = New<Card>("", 1001, 5, 2, 0, 0),
               friendly = New<Card>("", 1002, 3, 0, 0, 0);
    page->InitialData(rookie, {rookie, veteran, friendly});
    page->Open();
    player::frames(60);
    takePicture("library_card_given");
    const auto stars = [&] {
        int count = 0;
        for (const auto& star : page->stars) count += star->reach->object().active();
        return count;
    };
    EXPECT_EQ(stars(), 3);
    // Next goes from card to card: 3 stars, then 5 under the same name, then another name, and
    // after the third card round to the first.
    player::click("NextBtn"), player::frames(60);
    EXPECT_EQ(stars(), 5);
    const std::string pip = page->Name->text();
    player::click("NextBtn"), player::frames(60);
    EXPECT_NE(page->Name->text(), pip);
    player::click("NextBtn"), player::frames(60);
    EXPECT_EQ(page->Name->text(), pip);
    EXPECT_EQ(stars(), 3) << "the first again";
}
