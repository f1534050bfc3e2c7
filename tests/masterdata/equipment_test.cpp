/*
 * Checks what a piece of equipment adds to the stats, from its base values, enhancement, ability
 * curves and customisation, and how a list of worn pieces is summed. The curves and config values
 * lie in tables of their own and are loaded before the calculation. Curve points are found by
 * type, rarity and ordinal together.
 */
#include "engine/base/log.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_ability_data.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "tests/support/game_test.h"

struct EquipmentTest : GameTest {
    // Loads a table with the single row 1 and returns that row. The fields follow a comma, so they
    // must not be empty.
    static EquipmentData::Row piece(const std::string& fields) {
        EquipmentData::GetInstance()->SetDataInfo("[{\"id\":1," + fields + "}]");
        return EquipmentData::GetInstance()->GetDataInfo(1);
    }
};

TEST_F(EquipmentTest, BaseStatsGrowByEnhancementAndCurves) {
    // Each enhancement adds 1 unless the row sets another rate. A stat that is 0 does not grow, as
    // the next check shows.
    EXPECT_EQ(piece(R"("atk":10)")->GetATK(5, 0, 0, 0), 15);
    EXPECT_EQ(piece(R"("atk":0)")->GetATK(5, 0, 0, 0), 0);
    // 10 + 2.5 and 11 + 2.5: halves go to the even number.
    EXPECT_EQ(piece(R"("atk":10,"enhanceBonusRate":0.5)")->GetATK(5, 0, 0, 0), 12);
    EXPECT_EQ(piece(R"("atk":11,"enhanceBonusRate":0.5)")->GetATK(5, 0, 0, 0), 14);

    CurveAbilityData::GetInstance()->SetDataInfo(R"([
        {"type1":3,"type2":4,"ordinal":2,"atk":100,"def":7},{"type1":50,"type2":4,"ordinal":6,"atk":1000}])");
    const auto curved = piece(R"("type":3,"atk":10,"abCurve_enhanceBonus":50)");
    // 10 + 1 for the enhancement, 100 from the curve of the piece's own type at ordinal 2, and
    // 1000 from curve 50 at ordinal 6. Both are looked up at rarity 4.
    EXPECT_EQ(curved->GetATK(1, 2, 4, 6), 1111);
    // The row has no def, but the curve's 7 is enough for the enhancement to count: 7 + 1.
    EXPECT_EQ(curved->GetDEF(1, 2, 4, 6), 8);
    EXPECT_EQ(curved->GetATK(1, 2, 5, 6), 11);  // no such points at this rarity
}

TEST_F(EquipmentTest, RatesAreRoundedToWholeNumbers) {
    // 0.05 + 10 * 0.01 is 0.15, which rounds to 0.
    EXPECT_EQ(piece(R"("criRate":0.05,"criRateEnhanceBonusRate":0.01)")->GetCriRate(10), 0);
    EXPECT_EQ(piece(R"("criRate":1.5)")->GetCriRate(0), 2);
    // A base below zero gives 0, however much the enhancement would add.
    EXPECT_EQ(piece(R"("criRate":-3,"criRateEnhanceBonusRate":9)")->GetCriRate(10), 0);
    EXPECT_EQ(piece(R"("criDamageRateReduce":1,"criDamageRateEnhanceBonusRateReduce":1)")->GetCriDamageRateReduce(2),
              3);
}

TEST_F(EquipmentTest, EnhancementEndsByRarity) {
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"equipLvMax_rareUp_defaultLevelMax","content":10},
                                                  {"key":"equipLvMax_rareUp_levelAddPerRare","content":5}])");
    // The configured 10 applies to rarity 1, each further rarity adds 5, and the result is one
    // less: 10 + 2 * 5 - 1 = 19 for rarity 3. A max_enhance in the row overrides this.
    EXPECT_EQ(piece(R"("atk":1)")->GetEnhanceMax(0, 1), 9);
    EXPECT_EQ(piece(R"("atk":1)")->GetEnhanceMax(0, 3), 19);
    EXPECT_EQ(piece(R"("max_enhance":30)")->GetEnhanceMax(0, 3), 30);
}

TEST_F(EquipmentTest, CustomisationFallsShortOfTheCurveByTheGrade) {
    ConfigDoubleData::GetInstance()->SetDataInfo(R"([{"key":"equipCustomize_random_config_atk","content":0.1}])");
    CurveAbilityData::GetInstance()->SetDataInfo(
        R"([{"type1":60,"type2":3,"ordinal":1,"atk":50},{"type1":60,"type2":3,"ordinal":2,"atk":-50}])");
    const auto info =
        piece(R"("max_customize":3,"refineType_customize":1,"grade_customize":5,"curveAbility_customize":[60])");
    Asset asset;
    asset.rare = 3;
    asset.attribute = {{"customize_curveIndex_1", 0}, {"customize_grade_1", 1}};
    // Grade 1 is four short of grade_customize 5, which costs 4 of the curve's 50. Grade 5 gets it
    // all.
    EXPECT_EQ(info->GetCustomizeAbility(asset)->atk, 46);
    asset.attribute = {{"customize_curveIndex_1", 0}, {"customize_grade_1", 5}};
    EXPECT_EQ(info->GetCustomizeAbility(asset)->atk, 50);
    asset.attribute = {{"customize_curveIndex_2", 0}, {"customize_grade_2", 1}};
    // The number in the attribute's name is the ordinal on the curve, so this reads -50. The
    // shortfall moves it towards zero.
    EXPECT_EQ(info->GetCustomizeAbility(asset)->atk, -46);

    LogCapture log;
    // Index 1 lies past the only entry in curveAbility_customize, so this customisation is logged
    // and adds nothing.
    asset.attribute = {{"customize_curveIndex_1", 1}, {"customize_grade_1", 1}};
    EXPECT_EQ(info->GetCustomizeAbility(asset)->atk, 0);
    EXPECT_TRUE(log.contains("Equip(1) AbilityCurve index error, val idx:1, curve size:1"));
    EXPECT_FALSE(piece(R"("atk":1)")->GetCustomizeAbility(asset));
}

TEST_F(EquipmentTest, SumsThePiecesThatCount) {
    EquipTypeData::GetInstance()->SetDataInfo(R"([{"id":1},{"id":2,"isntEquipment":true}])");
    EquipmentData::GetInstance()->SetDataInfo(R"([{"id":10,"type":1,"atk":5},{"id":20,"type":2,"atk":70}])");
    const auto owned = [](int id, int enhance) {
        const auto asset = New<Asset>();
        asset->id = id;
        asset->attribute = {{"enhance", enhance}};
        return asset;
    };
    const List<Shared<Asset>> worn = {owned(10, 1), owned(20, 2), owned(99, 0)};
    // Piece 10 gives 5 + 1. The type of piece 20 is marked isntEquipment, so its 70 + 2 joins only
    // when the last argument is true. Id 99 has no row and is skipped.
    EXPECT_EQ(EquipmentData::GetInstance()->GetAbility(worn, nullptr, false).atk, 6);
    EXPECT_EQ(EquipmentData::GetInstance()->GetAbility(worn, nullptr, true).atk, 78);
}
