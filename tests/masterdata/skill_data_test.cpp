/*
 * Checks the rules that skill and buff rows apply to their own numbers: substitutes for unknown
 * skills, costs, caps, texts, bit flags and chance. Some rows are read straight from JSON or built
 * in place, others go through the SkillData table, which is needed where one skill refers to
 * another. The buff test also works on the shared random table of BattleFormula, so it seeds that
 * table first and resets it after the draws.
 */
#include "masterdata/skill_data.h"

#include <gtest/gtest.h>

#include "battle/battle_formula.h"
#include "masterdata/buff_data.h"
#include "masterdata/config_data.h"
#include "tests/support/captions.h"

namespace {
Shared<SkillData::Information> skill(const char* json) { return json::read<Shared<SkillData::Information>>(json); }
}  // namespace

TEST(SkillData, AnUnknownSkillIsAPlainBlow) {
    const CaptionWorld world{{"4_battle_empty_skill", "Blow"}, {"4_battle_empty_magic", "Spark"}};
    // Id 5 yields a physical blow and 998 a magic one, told apart by which of the two powers is 1.
    const auto blow = SkillData::GetInstance()->GetDataInfo(5), spark = SkillData::GetInstance()->GetDataInfo(998);
    EXPECT_EQ(blow->GetName() + spark->GetName(), "BlowSpark");
    // The substitute carries id 0, not the id that was asked for.
    EXPECT_EQ(std::tuple(blow->id, blow->powerAD, blow->powerAP, blow->target, blow->num),
              std::tuple(0, 1.0, 0.0, 1, 1));
    EXPECT_EQ(std::tuple(spark->powerAD, spark->powerAP, spark->attackedAnim), std::tuple(0.0, 1.0, Text("cast")));
    // Every lookup here builds a new substitute, so two of them must not be compared by pointer.
    EXPECT_NE(SkillData::GetInstance()->GetDataInfo(5), blow);
}

TEST(SkillData, CostsShrinkWithTheLevel) {
    // The saving counts from the second level on: 0.25 at level 2 takes one step, 10 * 0.75 = 7.5,
    // which becomes 8, and 0.05 at level 3 takes two, giving 9. At 0.5 and level 4 the sum would
    // be -5, and the cost stops at 0. Level 0 pays the full price.
    const std::tuple<double, int, int> cases[] = {
        {0.05, 0, 10}, {0.05, 1, 10}, {0.05, 3, 9}, {0.5, 4, 0}, {0.25, 2, 8}};
    for (const auto& [saving, level, cost] : cases) {
        SkillData::Information s;
        s.mpCost = 10;
        s.mpCostSaving = saving;
        EXPECT_EQ(s.GetMPCost(level), cost) << saving << " at " << level;
    }
}

TEST(SkillData, EnhancementStopsAtItsCap) {
    const auto s = skill(R"({"refineType":1,"enhanceMax":3,"enhanceMax_awaken":5,"enhanceMax_awakenSP":7})");
    EXPECT_EQ(s->GetEnhanceMax(false, false), 3);
    // With both flags set the cap is 7, not the middle value 5.
    EXPECT_EQ(s->GetEnhanceMax(true, true), 7);
    // The last two rows differ by one level: 3 has reached the cap and is refused as if there were
    // no refinement, while 2 is below it and fails later, because no requirement is found for it.
    const std::tuple<const char*, int, const char*> cases[] = {
        {R"({})", -1, "2_lobby_enhance_cant_find_refineType"},
        {R"({})", 0, "2_lobby_enhance_no_refineType"},
        {R"({"refineType":1,"enhanceMax":3})", 3, "2_lobby_enhance_no_refineType"},
        {R"({"refineType":1,"enhanceMax":3})", 2, "2_lobby_enhance_refine_require_empty"}};
    resetAll();
    for (const auto& [json, enhancement, reason] : cases) {
        Text failed;
        EXPECT_TRUE(skill(json)->GetRefineRequire(enhancement, failed, false, false) == nullptr);
        EXPECT_EQ(failed, reason);
        EXPECT_FALSE(skill(json)->CanRefine(enhancement, false, false));
    }
}

// damageP 5, skillFactor 2.5, healFactor 5, level factors 0.02 in single precision.
TEST(SkillData, DescriptionsShowTheNumbers) {
    const CaptionWorld world;
    ConfigDoubleData::GetInstance()->SetDataInfo("");
    // The text names <AD> twice to show that every occurrence is replaced, not just the first.
    SkillData::GetInstance()->SetDataInfo(
        R"([{"id":1,"powerAD":0.5,"powerAP":0.1,"shieldSelfAD":0.5,"bonusSkillID":2,"info":{"en":"<AD>/<AP>/<HEAL>/<SHIELD_AD>/<SHIELD_AP>/<AD>"}},
            {"id":2,"info":{"en":"bonus"}}])");
    const auto s = SkillData::GetInstance()->GetDataInfo(1);
    // AD: 5 * 100 * 0.5 * 2.5 = 625, times 5 again; AP: 5 * 40 * 0.1 * 2.5 = 50, times 5; heal: 40 * 0.1 * 5; shield: 5
    // * 100 * 0.5.
    EXPECT_EQ(s->GetInfo(100, 40, 0, 0, 3), "3,125/250/20/250/0/3,125");
    // A last argument of 4 switches to the text of the bonus skill, id 2; with 3 the skill still
    // described itself.
    EXPECT_EQ(s->GetInfo(100, 40, 0, 0, 4), "bonus");
}

TEST(SkillData, FlagsTellWhomAPassiveSkillBuffs) {
    // 6 is 110 in binary: bits 1 and 2, for allies and enemies, are set, and bit 0, for the
    // skill's owner, is clear.
    const auto s = skill(R"({"passiveFlag":6,"beatBackLV":-2,"rangeMin":2})");
    EXPECT_TRUE(s->IsPassive() && s->isPassiveSkillAndBuffToAllAlly() && s->isPassiveSkillAndBuffToAllEnemy());
    EXPECT_FALSE(s->isPassiveSkillAndBuffToSelf());
    EXPECT_FALSE(SkillData::Information::GetBit(-1, 0)) << "a negative word reports no bit";
    // The position wraps at 32, so 33 asks for bit 1, which is set in 2.
    EXPECT_TRUE(SkillData::Information::GetBit(2, 33));
    EXPECT_EQ(s->GetBeatBackLV(), 0);
    // The row gives no target and no powers, and still counts as a single-target, assisting and
    // healing skill.
    EXPECT_TRUE(s->ReduceMelee() && s->IsSingleTarget() && s->IsAssistSkill() && s->IsHealSkill());
}

TEST(BuffData, OnlyAnUncertainBuffTakesADraw) {
    BattleFormula::InitRandomSeed(7);
    BuffData::Information buff;
    EXPECT_TRUE(buff.TriggerBuff_random());
    EXPECT_EQ(BattleFormula::randomTableCursor, 0);
    // A rate of 1 succeeds like the default but moves the cursor, so setting it changes which
    // numbers later draws receive.
    buff.rate = 1;
    EXPECT_TRUE(buff.TriggerBuff_random());
    EXPECT_EQ(BattleFormula::randomTableCursor, 1);
    buff.rate = 1e-12;
    EXPECT_FALSE(buff.TriggerBuff_random());
    BattleFormula::ResetRandomSystem();

    // 12 is 1100 in binary, so two neighbouring bits are set and both questions are answered with
    // yes.
    buff.cond = 12;
    EXPECT_TRUE(buff.IsCleanAfterMove() && buff.IsCleanAfterAction());
    buff.rateElem2 = 0.5;
    EXPECT_EQ(buff.GetBuffDamageBoostByElement(2), 0.5);
    EXPECT_EQ(buff.GetBuffDamageBoostByElement(3), 0);
}
