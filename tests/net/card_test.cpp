/*
 * Checks what an owned card works out from the master data and the player's assets: level,
 * equipment, active builds, weapon, bond bonus and skin. The fixture loads small tables, own()
 * replaces the player's bag, and the card's reference map links its slots to asset ids in that
 * bag. Two short tests cover comparing Stuff and the end of a Qualify.
 */
#include "net/card.h"

#include "core/project_config.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_clock.h"
#include "net/stuff.h"
#include "tests/support/game_test.h"

struct OwnedCardTest : GameTest {
    OwnedCardTest() {
        ExpCurveData::GetInstance()->SetDataInfo(R"([{"curve":0,"level":1,"totalExperience":100},
            {"curve":0,"level":2,"totalExperience":250},{"curve":0,"level":3,"totalExperience":450}])");
        CardData::GetInstance()->SetDataInfo(R"([{"id":1,"baseCost":5},{"id":2}])");
        // Type 1 is no weapon, type 2 is an ordinary one, and type 3 is a weapon that does not
        // count as equipment; the tests tell them apart by these flags.
        EquipTypeData::GetInstance()->SetDataInfo(
            R"([{"id":1},{"id":2,"isWeapon":true},{"id":3,"isWeapon":true,"isntEquipment":true}])");
        EquipmentData::GetInstance()->SetDataInfo(R"([{"id":10,"type":1},{"id":20,"type":2,"asset3D_main":"sword"},
            {"id":30,"type":3,"asset3D_main":"spirit"}])");
        BuildData::GetInstance()->SetDataInfo(R"([{"id":7,"conditionNumber":3},{"id":8,"conditionNumber":1}])");
        card.id = 1;
    }
    // The server's list of equipment: asset id, equipment, build.
    void own(const std::vector<std::tuple<const char*, int, int>>& pieces) {
        // Emptied first, so that pieces from an earlier call do not stay; the order of the calls
        // to set is the order the tests expect back.
        ClientData::instance->myAssets = nullptr;
        for (const auto& [assetID, id, build] : pieces) {
            const auto asset = New<Asset>();
            asset->assetID = assetID;
            asset->id = id;
            asset->attribute = {{"buildID", build}};
            ClientData::instance->myAssets.set(assetID, asset);
        }
    }
    std::string weapon(const Shared<BattleMapData::Information>& map) const {
        Text bundle, main, subBundle, sub;
        card.GetWeapon(map, bundle, main, subBundle, sub);
        return main;
    }
    Card card;
};

TEST_F(OwnedCardTest, LevelsGoBothWays) {
    for (const int level : {1, 2, 3}) {
        card.SetLevel(level);
        EXPECT_EQ(card.GetLevel(), level);
    }
    // A card without master data falls back to level 1 and cost 0.
    card.id = 99;
    EXPECT_EQ(card.GetLevel(), 1);
    EXPECT_EQ(card.GetCost(), 0);
}

TEST_F(OwnedCardTest, ListsWhatItWearsInTheServersOrder) {
    own({{"c", 30, 0}, {"b", 10, 7}, {"free", 20, 7}, {"a", 10, 7}});
    // The slots run a, b, c against the bag's c, b, a. "free" is owned but not worn and "lost" is
    // worn but not owned, so neither is listed.
    card.reference = {{"weaponslot@1", "a"}, {"weaponslot@2", "b"}, {"weaponslot@3", "c"}, {"weaponslot@4", "lost"}};
    List<Shared<Asset>> equips;
    List<EquipmentData::Row> infos;
    card.GetEquipList(true, equips, infos);
    EXPECT_EQ(Asset::GetAssets(equips).items(), std::vector<Text>({"c", "b", "a"}));
    EXPECT_EQ(infos.count(), 2);  // one for each kind
    // With false, "c" drops out, as its type isn't equipment. The lists are used again and must be
    // replaced, not added to.
    card.GetEquipList(false, equips, infos);
    EXPECT_EQ(Asset::GetAssets(equips).items(), std::vector<Text>({"b", "a"}));
}

TEST_F(OwnedCardTest, TheOrderHoldsInAFullBagAfterEachReply) {
    std::vector<Text> names;
    std::vector<std::tuple<const char*, int, int>> pieces;
    for (int i = 0; i < 60; i++) names.push_back(toText(i));
    // A loop of its own, since the pieces keep pointers into the names, and a growing vector could
    // move them.
    for (const Text& name : names) pieces.emplace_back(name.c_str(), 10, 0);
    card.reference = {{"weaponslot@1", "55"}, {"weaponslot@2", "9"}, {"weaponslot@3", "30"}};
    for (int reply = 0; reply < 3; reply++) {
        own(pieces);
        List<Shared<Asset>> equips;
        List<EquipmentData::Row> infos;
        card.GetEquipList(true, equips, infos);
        // The order of the bag, neither that of the slots (55, 9, 30) nor that of text (30, 55,
        // 9).
        EXPECT_EQ(Asset::GetAssets(equips).items(), std::vector<Text>({"9", "30", "55"}));
    }
}

TEST_F(OwnedCardTest, BuildsAreActiveFromANumberOfPieces) {
    own({{"a", 10, 7}, {"b", 20, 7}, {"c", 10, 8}});
    card.reference = {{"weaponslot@1", "a"}, {"weaponslot@2", "b"}, {"weaponslot@3", "c"}};
    // Build 7 needs 3 pieces and has 2, while build 8 needs only 1.
    EXPECT_EQ(card.GetActiveBuilds(true).items(), std::vector<int>({8}));
    own({{"a", 10, 7}, {"b", 20, 7}, {"c", 10, 7}});
    EXPECT_EQ(card.GetActiveBuilds(true).items(), std::vector<int>({7}));
}

TEST_F(OwnedCardTest, ShowsTheFirstWeapon) {
    own({{"c", 30, 0}, {"b", 20, 0}});
    card.reference = {{"weaponslot@1", "b"}, {"weaponslot@2", "c"}};
    const auto map = New<BattleMapData::Information>();
    EXPECT_EQ(weapon(map), "sword");
    // The spirit comes first in the bag but is passed over on an ordinary map; with this battle
    // type it is the one shown.
    map->setTeamType(BATTLE_TYPE::PVE_WB);
    EXPECT_EQ(weapon(map), "spirit");
    card.reference = nullptr;
    EXPECT_EQ(weapon(map), "");
}

TEST_F(OwnedCardTest, TheBondAddsStats) {
    // Chooses curve 0, the one the fixture fills.
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"kizuna_curve","content":0}])");
    ConfigDoubleData::GetInstance()->SetDataInfo(R"([{"key":"ability_add_from_kizuna_hp","content":2.7},
        {"key":"ability_add_from_kizuna_criRate","content":0.01},{"key":"ability_add_from_kizuna_mp","content":0}])");
    auto bonus = card.GetAttributeExtraAbility("kizuna");
    EXPECT_EQ(bonus.hp, 0);
    // A configured 0 gives the same -1 as a missing entry; the sum over all attributes counts such
    // a -1 as 0.
    EXPECT_EQ(bonus.mp, -1);  // not configured
    EXPECT_EQ(bonus.atk, -1);
    EXPECT_EQ(card.GetAllAttributeExtraAbility().atk, 0);

    // 300 lies past the 250 of level 2. Level 1 gives nothing, so two steps count: 2 * 2.7 = 5.4
    // for hp and 2 * 0.01 = 0.02 for criRate, which keeps its fraction.
    card.attribute = {{"kizuna", 300}};  // level 3
    bonus = card.GetAllAttributeExtraAbility();
    EXPECT_EQ(bonus.hp, 5);  // 5.4 without its fraction
    EXPECT_EQ(bonus.criRate, 0.02);
    EXPECT_EQ(bonus.mp, 0);
    EXPECT_EQ(card.GetAttributeExtraAbility("gossip").atk, 0);
}

TEST_F(OwnedCardTest, WearsASkin) {
    // The attribute holds an item, and the item's param2 names the card whose look is worn. Card
    // 99 does not exist, so item 6 leaves the card's own look.
    ItemData::GetInstance()->SetDataInfo(R"([{"id":5,"param2":2},{"id":6,"param2":99}])");
    EXPECT_EQ(card.GetSkinInfo()->id, 1);
    card.attribute = {{"skin", 5}};
    EXPECT_EQ(card.GetSkinInfo()->id, 2);
    card.attribute = {{"skin", 6}};
    EXPECT_EQ(card.GetSkinInfo()->id, 1);
}

TEST(Stuff, ComparesTheContent) {
    const Stuff stuff(5, 10, 2, -1, 3, 4);
    EXPECT_EQ(stuff.limit, 0);
    // The amount differs and is ignored, and the limit of -1 above has become 0, so the two are
    // equal until originID changes.
    Stuff other(5, 99, 2, 0, 3, 4);
    EXPECT_TRUE(stuff.IsEqual(other));
    other.originID = 1;
    EXPECT_FALSE(stuff.IsEqual(other));
    EXPECT_EQ(json::write(New<Stuff>(5, 10)),
              R"({"assetID":"","id":5,"amount":10,"originID":0,"rare":0,"limit":0,"buildID":0,"buildID_suffix":0})");
}

TEST(Qualify, EndsByTheServersClock) {
    resetAll();
    ServerClock::SetServerTime(DateTime::fromText("2024/05/01 12:00:00+00:00").unixMilliseconds());
    EXPECT_TRUE(Qualify(1, "").HasQualify());
    EXPECT_TRUE(Qualify(1, "2024/05/01 12:01:00+00:00").HasQualify());
    // The end itself no longer counts: at exactly 12:00:00 it is over. An empty date never ends.
    EXPECT_FALSE(Qualify(1, "2024/05/01 12:00:00+00:00").HasQualify());
    resetAll();
}
