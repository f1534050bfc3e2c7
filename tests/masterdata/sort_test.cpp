/*
 * Checks the text keys by which cards and equipment are ordered, together with the number shown
 * beside each entry. Rows come from the shared tables, while what the player owns, a Card or an
 * Asset, is passed in and can change the value that is sorted by.
 */
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/equipment_data.h"
#include "net/card.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"

// Lists are sorted by comparing texts, so numbers must keep their order as texts.
struct SortTest : GameTest {
    // Padding to eight digits keeps 9 before 10 when texts are compared. The captions are a member
    // of the fixture, so they are in place before a test body runs.
    const CaptionWorld captions{{"2_lobby_sort_format_8_8", "{0:00000000.00}_{1:00000000}"}};
};

TEST_F(SortTest, CardsShowWhatTheyAreSortedBy) {
    CardData::GetInstance()->SetDataInfo(
        R"([{"id":1,"order":4,"originIDBind":2,"atk":10,"mov":3},{"id":2,"order":7}])");
    const auto owned = New<Card>("a", 1, 0, 2, 0, 0);
    const auto row = CardData::GetInstance()->GetDataInfo(1);
    struct Case {
        const char *sortType, *key;
        double shown;
    };
    // The first half is the value of the owned card, 14 where the row says 10, and the second is
    // the passed 5. CHAR_ID uses order 7, which belongs to card 2, the one card 1 is bound to.
    // LIMIT and CHAR_ID have no number to show and report -1.
    for (const Case& c : {Case{"ATK", "00000014.00_00000005", 14}, Case{"BP", "00000174.00_00000005", 174},
                          Case{"LIMIT", "00000002.00_00000005", -1}, Case{"MOV", "00000003.00_00000005", 3},
                          Case{"CHAR_ID", "00000007.00_00000005", -1}}) {
        double shown = 0;
        EXPECT_EQ(row->GetSortUID(c.sortType, 5, owned, shown), c.key) << c.sortType;
        EXPECT_EQ(shown, c.shown) << c.sortType;
    }
}

TEST_F(SortTest, EquipmentWithNegativeStatsComesFirst) {
    EquipmentData::GetInstance()->SetDataInfo(R"([{"id":1,"order":3,"atk":5}])");
    BuildData::GetInstance()->SetDataInfo(R"([{"id":7,"grade":0,"atk":-20}])");
    // Makes a fresh asset of row 1 for every call, so that two keys differ just by the build and
    // the enhancement passed in.
    const auto key = [](const char* sortType, int build, int attribute) {
        const auto asset = New<Asset>();
        asset->assetID = "a";
        asset->id = 1;
        asset->attribute = {{"buildID", build}, {"enhance", attribute}};
        double shown = 0;
        return EquipmentData::GetInstance()->GetDataInfo(1)->GetSortUID(sortType, 0, asset, shown);
    };
    // Build 7 lowers the attack to 5 - 20 = -15, and its key must come before that of plain 5,
    // which starts with "1_".
    EXPECT_LT(key("ATK", 7, 0), key("ATK", 0, 0));
    EXPECT_LT(key("ATK", 0, 0), key("ATK", 0, 100));
    EXPECT_EQ(key("ATK", 0, 0), "1_00000005.00_a");
    // The build 7 stands before the row's id 1, and the asset's own id ends the key.
    EXPECT_EQ(key("EQUIPBUILD_1", 7, 0), "000000_000007_000001_a");
    EXPECT_EQ(key("ORDER", 0, 0), "00003_00001_a");
}
