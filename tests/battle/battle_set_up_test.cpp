/*
 * Checks how a battle is put together from the places of the map and the data of the player. The
 * fixture gives the player four cards and one team, place adds points to the map, and standing the
 * battle turns them into units. Tests then look at which units came out, what they carry and what
 * the record kept. The player's data are shared through ClientData::instance, so they must be
 * complete before the battle stands, and changes made later must not reach the record.
 */
#include "battle/battle_unit_data.h"
#include "battle/guild_skill_manager.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/team.h"
#include "tests/support/small_battle.h"

namespace {

struct BattleSetUpTest : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        // Cards 1 and 2 are plain. Card 3 is a memory card that brings attack and a passive skill
        // to whoever holds it.
        CardData::GetInstance()->SetDataInfo("[{'id':1},{'id':2},{'id':3,'cardType':1,'atk':7,'pskill':2}]");
        skills("{'id':2,'passiveFlag':1}");
        ClientData::instance->myProfile = New<UserInfo>();
        // The team has a gap between A and B, and its first memory card is missing too, so the
        // tests see how empty entries are treated.
        ClientData::instance->myTeams = {New<Team>(0, List<Text>{"A", "", "B"}, List<Text>{"", "M"})};
        ClientData::instance->myTeams[0]->setType(BATTLE_TYPE::NORMAL);
        for (const char* id : {"A", "B", "C"}) own(id, 1);
        own("M", 3);
    }
    static void own(const char* assetID, int id) {
        ClientData::instance->myCards.add(New<Card>(assetID, id, 1, 0, 0, id == 3));
    }
    // Places for members of the player's team, or for a given card.
    void place(int card, int holder = -1, int type = 0) {
        map.pointObject.add(New<Point>(map.pointObject.count(), 1, card, type, nullptr));
        map.pointObject[map.pointObject.size() - 1]->memoryHolder = holder;
    }
    std::string onField() {
        // The battle is stood anew at each call, so places added since the last call count.
        std::string names;
        for (const auto& unit : stand().ListUnitData) names += unit->assetID + " ";
        return names;
    }
};

}  // namespace

TEST_F(BattleSetUpTest, TheTeamFillsItsPlacesAndLeavesTheEmptyOnes) {
    // Four places for a team of two, and one enemy. The enemy has no card of the player and is
    // named after its side and place.
    place(-1), place(-1), place(-1), place(-1), place(1, -1, 1);
    EXPECT_EQ(onField(), "A B NPC_1_0004 ");
    EXPECT_EQ(BattleDataCache::restPoint.count(), 3);
}

TEST_F(BattleSetUpTest, AFriendLendsACardForTheFourthPlace) {
    const auto supporter = New<PlayerData>();
    supporter->profile = New<UserInfo>();
    // The friend shows this card for normal battles through the reference below. Its great
    // experience would betray itself if the lent unit were changed in place, as the original is
    // checked afterwards.
    supporter->cards = {New<Card>("F", 2, 1, 0, 999999, 0)};
    supporter->profile->reference = {{"represents_battle_normal", "F"}};
    ClientData::instance->playerProfile.set("friend", supporter);
    place(-1), place(-1), place(-1), place(-1);
    supporterUID = "friend";
    EXPECT_EQ(onField(), "A B F ");
    EXPECT_EQ(supporter->cards[0]->experience, 999999);  // the friend's own card keeps its level
    place(-1);
    // Now only the friend's card could stand on the player's side, and the battle does not begin.
    ClientData::instance->myTeams[0]->member = {"", "", ""};
    EXPECT_EQ(fight().result, BATTLE_RESULT::NONE);  // a lent card alone is no team
}

// Three cards of that kind: one draw, and never the last. One card: still a draw.
TEST_F(BattleSetUpTest, GivenTeammatesAreDrawnFromTheOwnCards) {
    // The player owns A, B and C as card 1, M as card 3 and nothing as card 2. The first two
    // places take one draw each, which moves the cursor to 2; the last stays an NPC.
    place(1), place(3, 1, 10), place(2);
    map.pointObject[0]->memoryHolder = 1;
    EXPECT_EQ(onField(), "A NPC_0_0002 ");
    EXPECT_EQ(BattleFormula::randomTableCursor, 2);
    EXPECT_EQ(standing(0)->memorySkillList.count(), 1);
}

TEST_F(BattleSetUpTest, MemoryCardsGoToTheirHolders) {
    // Holder 1 is A, holder 2 the gap and holder 3 is B. The memory places take the team's entries
    // in order: the empty one goes to A and M to B, which is the second unit standing.
    place(-1, 1), place(-1, 2), place(-1, 3);
    place(-1, 1, 10), place(-1, 3, 10);
    stand();
    EXPECT_EQ(standing(0)->memorySkillList.count(), 0);
    EXPECT_EQ(standing(1)->memorySkillList.count(), 1);
    EXPECT_GT(standing(1)->atk, standing(0)->atk);
}

TEST_F(BattleSetUpTest, EnemiesStandWithTheirHost) {
    place(1, -1, 1), place(2, -1, 1);
    // Host 1 means the first unit. It names itself here and so gets no host, while the second one
    // is bound to it.
    map.pointObject[0]->host = map.pointObject[1]->host = 1;
    stand();
    EXPECT_EQ(standing(1)->HostTarget, standing(0));
    EXPECT_EQ(standing(0)->HostTarget, nullptr);
}

// What the record keeps must not change when the player's data do.
TEST_F(BattleSetUpTest, TheRecordKeepsWhatTheBattleBeganWith) {
    ClientData::instance->myProfile->guildSkills = {5};
    // The same knight is named in the profile and in the knight's own data, so that the record
    // takes its skills.
    ClientData::instance->myProfile->knightUID = "K";
    ClientData::instance->myKnightInfo = New<KnightInfo>();
    ClientData::instance->myKnightInfo->knightUID = "K";
    ClientData::instance->myKnightInfo->knightSkills = {8};
    place(-1);
    stand();
    ClientData::instance->myProfile->guildSkills.add(6);
    ClientData::instance->myKnightInfo->knightSkills.add(9);
    const BattleReplayLog& log = *BattleDataCache::battleReplayLog;
    EXPECT_EQ(json::write(log.userInfo->guildSkills), "[5]");
    EXPECT_EQ(json::write(log.userKnightInfo->knightSkills), "[8]");
    // One turn is open, and nobody has a command yet.
    EXPECT_EQ(json::write(log.commands), "[{}]");
}

TEST_F(BattleSetUpTest, OnlyPlainPassiveGuildSkillsRaiseThePoints) {
    skills("{'id':5,'passiveFlag':1,'spAdditive':10},{'id':6,'passiveFlag':2,'spAdditive':100}");
    place(-1);
    stand();
    // Called once without and once with the skills, as the difference alone shows their share. If
    // the skill with passiveFlag 2 counted too, it would be 110 instead of 10.
    GuildSkillManager::InitAbility();
    const int without = GuildSkillManager::MaxSP;
    TurnBaseBattleController::Instance->myPlayerData->profile->guildSkills = {5, 6};
    GuildSkillManager::InitAbility();
    EXPECT_EQ(GuildSkillManager::MaxSP - without, 10);
}

TEST_F(BattleSetUpTest, WhatAnAwakeningBringsActsBesideTheCardsOwnPassiveSkill) {
    CardData::GetInstance()->SetDataInfo("[{'id':1,'pskill':2,'awaken_pskill':4,'awakenSP_pskill':5}]");
    skills("{'id':1},{'id':2,'passiveFlag':1},{'id':4,'passiveFlag':1},{'id':5,'passiveFlag':1}");
    place(-1), unit(1, 1, 1, 1);
    // Each call fights a whole battle, checks that its record can be fought again, and collects
    // the passive skills that A used in the first turn. The ids have one digit, so none is found
    // inside another.
    const auto passives = [this] {
        const BattleRun run = fight();
        EXPECT_EQ(BattleRun::again(BattleRun::stored()), "");
        std::string used;
        for (const char* skill : {"2", "4", "5"})
            if (run.log.find(std::string("t1c1#As") + skill) != std::string::npos) used += skill;
        return used;
    };
    EXPECT_EQ(passives(), "2");
    // The awakening adds skill 4 beside skill 2. Skill 5 belongs to another kind of awakening and
    // stays out.
    ClientData::instance->myCards[0]->extraQualify.set(Card::QualifyKey::awaken, true);
    EXPECT_EQ(passives(), "24");
}
