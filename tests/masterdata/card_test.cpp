/*
 * Runs the card table's rows through stats, totals, level caps, skills, lists and filters, using
 * small JSON tables written inside each test. The tables are singletons, so a test first loads
 * what a calculation reads, then asks a row or the table, and rows of one load can still be there
 * after the next. Many figures combine several sources: a row, the owned Card, config entries,
 * items and worn equipment found through ClientData.
 */
#include "net/card.h"

#include "engine/base/log.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "masterdata/skill_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/user_info.h"
#include "tests/support/game_test.h"

struct CardTest : GameTest {
    // The fields follow the id after a comma, so they must not be empty. A second call in the same
    // test replaces row 1, because a load overwrites rows with the same id.
    static CardData::Row card(const std::string& fields) {
        CardData::GetInstance()->SetDataInfo("[{\"id\":1," + fields + "}]");
        return CardData::GetInstance()->GetDataInfo(1);
    }
    static void config(const std::string& rows) { ConfigIntData::GetInstance()->SetDataInfo("[" + rows + "]"); }
};

// Worked out apart from this code. The 5 shows that health adds its parts in another order than the other stats.
TEST_F(CardTest, StatsOfUnitsAndMemoryCards) {
    config(R"({"key":"ability_add_from_rareUp_hp","content":41},{"key":"ability_add_from_rareUp_atk","content":40})");
    EXPECT_EQ(card(R"("hp":1234,"rare":3,"rareMax":5)")->GetHP(37, 4, 2, true), 7464.833333333333);
    // EXPECT_EQ compares doubles without tolerance, so regrouping a sum in the stat code is enough
    // to fail here, even if the result differs only in its last digit.
    EXPECT_EQ(card(R"("hp":5,"rare":5)")->GetHP(37, 5, 4, true), 32.58333333333333);
    EXPECT_EQ(card(R"("mag":5,"rare":5)")->GetMAG(37, 5, 4, true), 32.583333333333336);
    // With atk 0 only the rarity bonus is left. Rising from rare 3 to rareMax 5 takes two steps,
    // so rarity 4 earns half of the configured 40, which is 20, and rarity 5 earns all of it.
    EXPECT_EQ(card(R"("atk":0,"rare":3,"rareMax":5)")->GetATK(1, 4, 0, true), 20);
    EXPECT_EQ(card(R"("atk":0,"rare":3,"rareMax":5)")->GetATK(1, 5, 0, true), 40);
    EXPECT_EQ(card(R"("atk":15,"rare":1)")->GetATK(7, 0, 0, true), 25);  // 7 * 15 / 10 without its fraction
    EXPECT_EQ(card(R"("atk":100)")->GetATK(40, 5, 2, false), 340);
}

TEST_F(CardTest, TotalsOfUnitsHaveALowerBound) {
    ItemData::GetInstance()->SetDataInfo(R"([{"id":5,"usage":101,"atk":-9,"mp":-9,"criRate":0.5}])");
    // Gives the total of an unequipped card that holds the given amount of item 5. The Card must
    // carry the row's cardType, since the last check depends on it.
    const auto total = [](const CardData::Row& info, int amount) {
        CardData::Information::GetStatusInput input(New<Card>("a", 1, 0, 0, 0, info->cardType));
        input.items = {New<Item>(5, amount)};
        return info->GetStatus_all(input);
    };
    const auto unit = total(card(R"("atk":3)"), 7);
    // 3 - 9 would be -6, but a unit's atk stops at 1 and its mp at 0.
    EXPECT_EQ(unit.atk, 1);
    EXPECT_EQ(unit.mp, 0);
    EXPECT_EQ(unit.criRate, 0.5);  // a title counts once
    // An item with amount 0 adds nothing, so the row's own 3 remains.
    EXPECT_EQ(total(card(R"("atk":3)"), 0).atk, 3);
    // A row with cardType 1 has no lower bound and keeps its fraction, so the total ends at -5.85.
    EXPECT_DOUBLE_EQ(total(card(R"("atk":3,"cardType":1)"), 1).atk, 3.15 - 9);
}

TEST_F(CardTest, TotalsCountThePiecesThatAreNamedOrElseWorn) {
    EquipmentData::GetInstance()->SetDataInfo(R"([{"id":10,"atk":5},{"id":20,"atk":70}])");
    const auto piece = [](const char* assetID, int id) {
        const auto asset = New<Asset>();
        asset->assetID = assetID;
        asset->id = id;
        return asset;
    };
    ClientData::instance->myAssets = {{"worn", piece("worn", 10)}};
    const auto owned = New<Card>("a", 1, 0, 0, 0, 0);
    // The reference maps a slot to an assetID, which is looked up in myAssets. That leads to piece
    // 10 and its atk of 5.
    owned->reference = {{"weaponslot@1", "worn"}};
    using Input = CardData::Information::GetStatusInput;
    const auto info = card(R"("atk":100)");
    EXPECT_EQ(info->GetStatus_equips(owned).atk, 5);
    // Named pieces take the place of the worn ones, so the result is 70 and not 75. They need not
    // be in myAssets.
    EXPECT_EQ(info->GetStatus_equips(Input(owned, {piece("b", 20)}, nullptr, true, nullptr)).atk, 70);
    // Given with true, a null list means no pieces at all and does not fall back to the worn ones.
    EXPECT_EQ(info->GetStatus_equips(Input(owned, nullptr, nullptr, true, nullptr)).atk, 0);  // takes all off
}

TEST_F(CardTest, LevelsEndByLimitBreakOrByPlayerAndRarity) {
    const auto owned = New<Card>("a", 1, 3, 2, 0, 0);
    const auto* cards = CardData::GetInstance();
    config(R"({"key":"cardLvMax_rules","content":0},{"key":"cardLvMax_limitBreak_limitMax","content":4},
              {"key":"cardLvMax_limitBreak_defaultLevelMax","content":50},
              {"key":"cardLvMax_limitBreak_levelAddPerLimit","content":10})");
    // The card's limit is 2, so the cap is 50 + 2 * 10.
    EXPECT_EQ(cards->GetMaxLevel(owned, false), 70);
    // A limit outside the range counts as the highest one, even when it is negative: 50 + 4 * 10 =
    // 90.
    for (const int limit : {-1, 7}) {
        owned->limit = limit;
        EXPECT_EQ(cards->GetMaxLevel(owned, false), 90);
    }
    EXPECT_EQ(cards->GetLimitFromLevel(45), 0);
    EXPECT_EQ(cards->GetLimitFromLevel(65), 2);  // 1.5 goes to the even number
    EXPECT_EQ(cards->GetMaxLevelPossible(), 0);

    config(R"({"key":"cardLvMax_rules","content":1},{"key":"playerLevelMax","content":80},
              {"key":"2_rareUp_cardLevelMaxExtra_toRare1","content":5},
              {"key":"2_rareUp_cardLevelMaxExtra_toRare3","content":10},
              {"key":"2_rareUp_cardLevelMaxExtra_toRare4","content":20})");
    ClientData::instance->myProfile = New<UserInfo>();
    // Under rule 1 the extras up to the card's rarity 3 add up to 5 + 10, and the player's level,
    // here 1, comes on top. The 20 for rarity 4 does not count yet.
    EXPECT_EQ(cards->GetMaxLevel(owned, false), 15 + 1);
    // With true, playerLevelMax stands in for the player's present level.
    EXPECT_EQ(cards->GetMaxLevel(owned, true), 15 + 80);
    EXPECT_EQ(cards->GetMaxLevelPossible(), 80 + 20 - 1);  // a missing extra takes one away
    EXPECT_EQ(cards->GetLimitFromLevel(65), 0);
}

TEST_F(CardTest, SkillsTurnIntoTheirBonusSkills) {
    SkillData::GetInstance()->SetDataInfo(R"([{"id":100,"bonusSkillID":900},{"id":200}])");
    const auto info = card(R"("skill1":100,"ultimate":200,"classSkill":300,"breakSkill2":400)");
    const auto ids = [&](int limit) {
        std::vector<std::pair<int, int>> skills;
        for (const auto& skill : info->GetAllSkill(limit)) skills.push_back({skill.id, skill.learnBreak});
        return skills;
    };
    using Skills = std::vector<std::pair<int, int>>;
    // The order is fixed: skill1, classSkill, ultimate, then break skills with the limit that
    // teaches them. Skills 300 and 400 have no row in the skill table and are listed all the same.
    EXPECT_EQ(ids(3), (Skills{{100, 0}, {300, 0}, {200, 0}, {400, 2}}));
    // At limit 4 skill 100 gives way to its bonusSkillID 900, while 200 names none and stays.
    EXPECT_EQ(ids(4), (Skills{{900, 0}, {300, 0}, {200, 0}, {400, 2}}));
}

TEST_F(CardTest, ALoadAddsToTheTable) {
    CardData* cards = CardData::GetInstance();
    cards->SetDataInfo(R"([{"id":1,"job":1},{"id":2,"job":2}])");
    cards->SetDataInfo(R"([{"id":2,"job":22},{"id":3,"job":3}])");
    // An empty text leaves the loaded cards in place.
    cards->SetDataInfo("");
    EXPECT_EQ(cards->GetTable().keys().items(), std::vector<int>({1, 2, 3}));
    EXPECT_EQ(cards->GetDataInfo(2)->job, 22);
    LogCapture log;
    EXPECT_FALSE(cards->GetDataInfo(4));
    EXPECT_TRUE(log.contains("Cannot find id: 4"));
}

TEST_F(CardTest, ListsLeaveOutWhatHasNoOrder) {
    CardData* cards = CardData::GetInstance();
    cards->SetDataInfo(
        R"([{"id":1,"order":5,"rare":3,"rareMax":5,"limit":4,"job":-1},{"id":2,"order":1,"rare":2,"job":7},
        {"id":3,"rare":9,"limit":9,"job":9},{"id":4,"order":2,"cardType":1},{"id":5,"order":3,"cardType":1}])");
    const auto ids = [](const List<CardData::Row>& rows) {
        std::vector<int> all;
        for (const auto& row : rows) all.push_back(row->id);
        return all;
    };
    using Ids = std::vector<int>;
    // The order value decides only whether a card is listed: card 1 with order 5 still comes
    // before card 2 with order 1.
    EXPECT_EQ(ids(cards->GetPlayerCardDatas()), (Ids{1, 2}));
    EXPECT_EQ(ids(cards->GetMonsterCardDatas(false)), Ids{3});
    const auto isFour = [](const CardData::Row& row) { return row->id == 4; };
    // The predicate picks the cards to leave out, so isFour leaves 5.
    EXPECT_EQ(ids(cards->GetPlayerMemoryCardData(isFour)), Ids{5});
    EXPECT_EQ(ids(cards->GetPlayerMemoryCardData()), Ids{5}) << "the first call decides";

    int min, max;
    cards->GetRareRange(min, max);
    // The top comes from card 1's rareMax and not from its rare of 3. Card 3 has no order, so its
    // 9 is ignored here and in the two ranges below.
    EXPECT_EQ(std::pair(min, max), std::pair(2, 5));
    cards->GetLimitRange(min, max);
    EXPECT_EQ(std::pair(min, max), std::pair(0, 4));
    cards->GetJobRange(min, max);
    EXPECT_EQ(std::pair(min, max), std::pair(-1, 7));
}

TEST_F(CardTest, ThePlayersFigureDependsOnTheGender) {
    const auto player = New<UserInfo>();
    using Info = CardData::Information;
    EXPECT_EQ(Info::GetMainCardAsset("girl#boy", nullptr), "");
    // The part before the # serves until the gender is MALE. Without a player, a name in two parts
    // gives an empty text.
    EXPECT_EQ(Info::GetMainCardAsset("girl#boy", player), "girl");
    player->gender = Gender::MALE;
    EXPECT_EQ(Info::GetMainCardAsset("girl#boy", player), "boy");
    EXPECT_EQ(Info::GetMainCardAsset("anybody", player), "anybody");
}

TEST_F(CardTest, PassesFilters) {
    const auto info = card(R"("job":2,"rare":3)");
    const auto owned = New<Card>("a", 1, 4, 5, 0, 0);
    struct Case {
        List<Text> filters;
        bool isIntersection, passes;
    };
    // Without isIntersection one matching filter is enough, with it each must match. RARE_4
    // matches the owned card's rarity although the row says 3. An empty list and a filter without
    // a number shut nothing out.
    for (const Case& c : {Case{{"RARE_3", "RARE_4"}, false, true}, Case{{"RARE_5", "JOB_2"}, false, true},
                          Case{{"RARE_5", "JOB_2"}, true, false}, Case{{"RARE_4", "JOB_2"}, true, true},
                          Case{{"RARE_3", "RARE_4"}, true, false}, Case{{"LIMIT_0"}, false, true},
                          Case{{"LIMIT_3"}, false, false}, Case{{}, true, true}, Case{{"JOB"}, false, true}})
        EXPECT_EQ(info->CanDisplay(c.filters, owned, c.isIntersection), c.passes) << json::write(c.filters);
}
