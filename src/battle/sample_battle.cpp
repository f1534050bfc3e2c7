/*
 * Sets up battles that can be repeated from a seed, without a real account. everywhere lists one
 * for each map that is not pure story, enter replaces the client's data and battle settings with
 * made-up ones, and tapping supplies random commands in place of a player. enter has to run before
 * the battle reads those settings, and the commands need a running battle.
 */
#include "battle/sample_battle.h"

#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/turn_base_battle_controller.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/team.h"

namespace {

constexpr int kGuildSkills[] = {64000, 64020, 64021};
constexpr int kWait = 69999;

// Adds the cards to the client's own and returns their asset ids, made from the growing number of
// cards: with two there already, the next is "A3". An id that is not a number is looked up as 0.
List<Text> own(const List<Text>& ids, int level, int type) {
    const List<Shared<Card>>& cards = ClientData::instance->myCards;
    List<Text> assetIDs;
    for (const Text& id : ids) {
        if (!CardData::GetInstance()->GetDataInfo(numberOr(id, 0))) throw GameError("there is no card " + id);
        const auto card = New<Card>(format("A{0}", cards.count() + 1), numberOr(id, 0), 3, 0, 0, type);
        card->SetLevel(level);
        cards.add(card);
        assetIDs.add(card->assetID);
    }
    return assetIDs;
}

// Somebody to fight against, or to lend a card.
Shared<PlayerData> otherPlayer() {
    const auto player = New<PlayerData>();
    player->profile = New<UserInfo>();
    // Refers to cards by the asset ids given to them below, so these have to match.
    player->profile->reference = {{"represents_battle_normal", "O2"}, {"represents_memoryCard", "O3"}};
    player->cards = {New<Card>("O1", 1001, 3, 1, 200, 0), New<Card>("O2", 1004, 3, 0, 300, 0),
                     New<Card>("O3", 2001, 3, 0, 0, 1)};
    return player;
}

Shared<KnightInfo> order(const Text& uid) {
    const auto order = New<KnightInfo>();
    order->knightUID = uid;
    order->knightSkills = {88101};
    return order;
}

}  // namespace

List<SampleBattle> SampleBattle::everywhere(int seed) {
    List<SampleBattle> battles;
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& map : BattleMapData::GetInstance()->GetDataInfos(area->id, area))
            if (!map->isPureStory)
                battles.add({.area = map->areaID, .quest = map->questID, .seed = seed, .level = 1 + seed % 12});
    // Odd seeds play with these three cards, even ones with the default team.
    if (seed % 2)
        for (SampleBattle& battle : battles.items()) battle.team = {"1001", "1002", "1003"};
    return battles;
}

void SampleBattle::enter() const {
    ClientData::Reset();
    // Taken after Reset, so that it refers to the data the battle will use.
    ClientData& client = *ClientData::instance;
    client.myProfile = New<UserInfo>();
    client.myProfile->guildSkills = {64000, 64001, 64020, 64021};
    client.myProfile->knightUID = "K";
    client.myKnightInfo = order("K");
    client.flags = {"TutorialGuildSkill_2"};

    // Comes before the settings below, which it would otherwise wipe out.
    BattleDataCache::ClearSetting();
    BattleDataCache::areaID = area;
    BattleDataCache::questID = quest;
    BattleDataCache::randomSeed = seed;
    // Set before the questions about the kind of battle that follow. An unknown map leaves the
    // type as ClearSetting made it.
    if (const auto map = BattleMapData::GetInstance()->GetDataInfo(area, quest)) BattleDataCache::type(map->teamType());
    client.playerProfile.set("other", otherPlayer());
    // The same stranger is the opponent in battles between players; elsewhere he lends a card, but
    // only if the own team fills exactly the places before the supporter's.
    if (BattleDataCache::IsPvP() || BattleDataCache::Is3v3())
        BattleDataCache::enemyUID = "other";
    else if (team.size() == ProjectConfig::SUPPORT_INDEX)
        BattleDataCache::supporterUID = "other";
    const auto ownTeam = New<Team>(0, own(team, level, 0), own(memory, level, 1));
    ownTeam->setType(BattleDataCache::type());
    client.myTeams = {ownTeam};

    const auto weapon = New<Asset>();
    weapon->assetID = "W";
    weapon->id = 30001;
    client.myAssets.set("W", weapon);
    // Needs at least one card, so team and memory must not both be empty.
    client.myCards[0]->reference.set(AttributeKey::Card::weaponSlot + std::string("0"), "W");
}

BattleRunOptions SampleBattle::tapping() const {
    // Shared, so that copies of the command go on with one sequence instead of each starting again
    // from the seed.
    const auto random = std::make_shared<SubtractiveRandom>(seed);  // the battle's own is not the player's
    return {.command = [random](Ref<BattleUnitData> unit) {
        const TurnBaseBattleController& battle = *TurnBaseBattleController::Instance;
        const auto anybody = [&] { return battle.ListUnitData[size_t(random->next(battle.ListUnitData.count()))]; };
        const int skill = random->next(3);
        // A drawn place beyond the unit's skills becomes kWait: with two skills, drawing 2 does.
        unit->NextSkillID = skill < unit->SkillList.count() ? unit->SkillList[size_t(skill)]->ID : kWait;
        // Otherwise the unit keeps the target it has. The draw takes in the whole unit list,
        // whatever the team.
        if (random->next(2)) unit->NextTarget = anybody();
        // Only a draw of 0 out of eight goes on to pick one of the player's own skills.
        if (random->next(8)) return;
        UIBattleGuildSkill::NextSkill = SkillData::GetInstance()->GetDataInfo(kGuildSkills[random->next(3)]);
        UIBattleGuildSkill::NextTarget = anybody();
    }};
}
