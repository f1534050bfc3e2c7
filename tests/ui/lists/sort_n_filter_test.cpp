/*
 * Checks which sorts and filters a kind of list offers, how a choice is remembered and how it
 * orders and filters cards. The fixture loads two cards and two equipment types as master data,
 * since the offered filters and the listed cards depend on them. The last test sets the fields of
 * sorting directly and passes it to listedCards, without any dialog.
 */
#include "cards/listed_cards.h"
#include "core/client_config.h"
#include "masterdata/card_information.h"
#include "masterdata/equip_type_data.h"
#include "net/card.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_filter_group.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

struct SortNFilterTest : GameTest {
    SortNFilterTest() {
        CardData::GetInstance()->SetDataInfo(R"([
            {"id":1,"order":1,"originIDBind":1,"rare":3,"limit":2,"job":1,"elem":0},
            {"id":2,"order":2,"originIDBind":2,"rare":5,"limit":0,"job":0,"elem":1}])");
        EquipTypeData::GetInstance()->SetDataInfo(R"([{"id":7},{"id":8,"isntEquipment":true}])");
    }
    static std::string joined(const List<Text>& texts) {
        std::string all;
        for (const Text& t : texts) all += t + " ";
        return all;
    }
    // Members are made in this order, so the caption is there before sorting is created and is
    // still there when it goes.
    const CaptionWorld captions{{"2_lobby_sort_format_8_8", "{0:00000000.00}_{1:00000000}"}};
    UISortNFilterHint sorting;
};

TEST_F(SortNFilterTest, EachKindOfListOffersItsOwn) {
    const auto filters = [](std::string_view type) { return joined(SortNFilterOptions::of(type).filters); };
    EXPECT_TRUE(filters(DisplayTypeData::CARD_LIBRAARY).starts_with("LIMIT_-1 LIMIT_0 "));
    EXPECT_TRUE(filters(DisplayTypeData::CARD).starts_with("LIMIT_0 "));
    EXPECT_TRUE(filters(DisplayTypeData::CARD).ends_with("FAVORITE_1 HASSKIN_1 "));
    // Type 8 is marked isntEquipment in the fixture's data, so it is offered by the second
    // selector and left out of the first.
    EXPECT_NE(filters(DisplayTypeData::EQUIP_SELECTOR).find("EQUIPTYPE_7 "), std::string::npos);
    EXPECT_EQ(filters(DisplayTypeData::EQUIP_SELECTOR).find("EQUIPTYPE_8 "), std::string::npos);
    EXPECT_NE(filters(DisplayTypeData::EQUIP_SELECTOR_ISNT).find("EQUIPTYPE_8 "), std::string::npos);
    EXPECT_TRUE(SortNFilterOptions::of(DisplayTypeData::MONSTER_LIBRAARY).sorts.empty());
}

TEST_F(SortNFilterTest, FiltersOfOneKindShareALine) {
    std::string lines;
    for (const List<Text>& group :
         UIFilterGroup::groupsOf({"LIMIT_-1", "LIMIT_0", "JOB_2", "RARE_1", "RARE_2", "FAVORITE_1"}))
        lines += joined(group) + "/ ";
    EXPECT_EQ(lines, "LIMIT_-1 LIMIT_0 / JOB_2 / RARE_1 RARE_2 / FAVORITE_1 / ");
    // The filters are grouped by the part before the underscore, but FAVORITE and HASSKIN share a
    // line, which makes two groups and not three.
    EXPECT_EQ(UIFilterGroup::groupsOf({"RARE_1", "RARE_2", "FAVORITE_1", "HASSKIN_1"}).count(), 2);
}

TEST_F(SortNFilterTest, KeepsTheChoiceForAllListsOfTheSameThings) {
    sorting.Initialize(DisplayTypeData::CARD, nullptr);
    EXPECT_EQ(sorting.sortType, "GAIN");
    EXPECT_EQ(sorting.order, SortOrder::DESCENDING);
    int changes = 0;
    sorting.Initialize(DisplayTypeData::CARD, [&] { changes++; });
    // This turns the order from descending to ascending. The selector below is another object with
    // another type, yet it starts ascending because both types share one stored choice.
    sorting.ChangeOrderDirectly();
    EXPECT_EQ(changes, 1);

    UISortNFilterHint selector;
    selector.Initialize(DisplayTypeData::CARD_SELECTOR, nullptr);
    EXPECT_EQ(selector.order, SortOrder::ASCENDING);
    // One controller for several kinds of lists has a choice for each.
    selector.Initialize(DisplayTypeData::KNIGHT_MEMBER, nullptr);
    EXPECT_EQ(selector.order, SortOrder::DESCENDING);
    EXPECT_EQ(selector.sortType, "POSITION");
    // A stored sort that the list does not offer is dropped in favour of the default one.
    ClientConfig::Set("sortkey_KnightSocial", "NO_LONGER_OFFERED");
    selector.Initialize(DisplayTypeData::KNIGHT_SOCIAL, nullptr);
    EXPECT_EQ(selector.sortType, "KNIGHT_DEFAULT");
}

TEST_F(SortNFilterTest, CardsAreListedAsThePlayerChose) {
    List<Shared<Card>> cards;
    // The card named gone has id 9, which the master data lacks, so it must not appear in any
    // listing.
    for (const auto& [asset, id, rare, limit] :
         {std::tuple("a", 1, 3, 2), {"b", 2, 5, 0}, {"c", 1, 4, 0}, {"gone", 9, 5, 0}})
        cards.add(New<Card>(asset, id, rare, limit, 0, 0));
    const auto listed = [&] {
        std::string all;
        for (const ListedCard& row : listedCards(cards, sorting)) all += row.thing->assetID + " ";
        return all;
    };
    sorting.sortType = "RARE";
    sorting.order = SortOrder::DESCENDING;
    EXPECT_EQ(listed(), "b c a ");
    sorting.order = SortOrder::ASCENDING;
    EXPECT_EQ(listed(), "a c b ");
    sorting.filterList = {"RARE_5", "JOB_1"};
    // Filters are joined by "or" at first: b has rarity 5, and a and c have job 1 through their
    // id. As an intersection the same two leave nothing, since b has job 0.
    EXPECT_EQ(listed(), "a c b ");
    sorting.isIntersection = true;
    EXPECT_EQ(listed(), "");
    sorting.filterList = {"RARE_4", "JOB_1"};
    EXPECT_EQ(listed(), "c ");
    // Counts b and a by the filters passed in, not by the filterList and isIntersection set above.
    // The card gone also has rarity 5 but is not counted.
    EXPECT_EQ(sorting.countWith({"RARE_5", "RARE_3"}, false), 2) << "before the player has decided";
}
