#include <gtest/gtest.h>

#include "battle/battle_run.h"
#include "battle/battle_world.h"
#include "battle/guild_skill_manager.h"
#include "battle/turn_base_battle_controller.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/player_data.h"
#include "net/team.h"
#include "tests/support/temp_folder.h"

namespace {

// Battles of the sample world with a player who taps about at random.
struct BattleReplay : testing::Test {
    void SetUp() override {
        resetAll();
        setLogHandler([](LogLevel, std::string_view) {});
        world = std::make_unique<BattleWorld>();
    }

    static List<Text> own(const List<int>& ids, int type) {
        List<Text> assetIDs;
        for (const int id : ids) {
            const auto card = New<Card>(format("A{0}", ClientData::instance->myCards.count()), id, 3, 0, 100, type);
            ClientData::instance->myCards.add(card);
            assetIDs.add(card->assetID);
        }
        return assetIDs;
    }

    static void prepare(int area, int quest, int seed) {
        ClientData::Reset();
        ClientData::instance->myProfile = New<UserInfo>();
        ClientData::instance->myProfile->guildSkills = {64000, 64001, 64020, 64021};
        ClientData::instance->flags = {"TutorialGuildSkill_2"};
        const auto team = New<Team>(0, own({1001, 1002, 1003, 1004}, 0), own({2001, 2002}, 1));
        BattleDataCache::ClearSetting();
        if (area == 9) {
            BattleDataCache::type(BATTLE_TYPE::PVP);
            BattleDataCache::enemyUID = "rival";
            const auto rival = New<PlayerData>();
            rival->profile = New<UserInfo>();
            rival->cards = {New<Card>("R1", 1001, 3, 1, 200, 0), New<Card>("R2", 1004, 3, 0, 300, 0)};
            ClientData::instance->playerProfile.set("rival", rival);
        }
        team->setType(BattleDataCache::type());
        ClientData::instance->myTeams = {team};
        BattleDataCache::areaID = area;
        BattleDataCache::questID = quest;
        BattleDataCache::randomSeed = seed;
    }

    // The player's generator is not the battle's.
    static BattleRunOptions tapping(int seed) {
        const auto random = std::make_shared<SubtractiveRandom>(seed);
        return {.command = [random](Ref<BattleUnitData> unit) {
            const auto& units = TurnBaseBattleController::Instance->ListUnitData;
            const int skill = random->next(3);
            unit->NextSkillID = skill < unit->SkillList.count() ? unit->SkillList[size_t(skill)]->ID : 69999;
            if (random->next(2)) unit->NextTarget = units[size_t(random->next(units.count()))];
            // Records of a series keep only the last battle's guild skills.
            if (random->next(8) || TurnBaseBattleController::Instance->IsGVG) return;
            constexpr int kGuildSkills[] = {64000, 64020, 64021};
            UIBattleGuildSkill::NextSkill = SkillData::GetInstance()->GetDataInfo(kGuildSkills[random->next(3)]);
            UIBattleGuildSkill::NextTarget = units[size_t(random->next(units.count()))];
        }};
    }

    std::unique_ptr<BattleWorld> world;
};

constexpr int kQuests[][2] = {{1, 1}, {1, 2}, {1, 3}, {1, 4}, {2, 1}, {2, 2}, {9, 1}};

}  // namespace

TEST_F(BattleReplay, EveryBattleTakesTheSameCourseAgain) {
    for (int seed = 1; seed <= 5; seed++)
        for (const auto [area, quest] : kQuests) {
            SCOPED_TRACE(format("seed {0}, quest {1}-{2}", seed, area, quest));
            prepare(area, quest, seed);
            const BattleRun run(seed == 1 ? BattleRunOptions() : tapping(seed));
            ASSERT_NE(run.result, BATTLE_RESULT::NONE);
            const auto stored = json::read<Shared<BattleLog>>(json::write(run.stored()));
            ClientData::Reset();  // the record is all that counts
            ASSERT_EQ(BattleRun::again(stored, {.frameSeconds = 0.02 * seed}), "");
        }
}
