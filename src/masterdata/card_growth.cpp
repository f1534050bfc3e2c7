// Levels and skills that a card can reach, and what that costs.
#include "battle/battle_formula.h"
#include "engine/text/number.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/refine_data.h"
#include "masterdata/skill_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/user_info.h"

using Info = CardData::Information;

namespace {
int config(const std::string& key) { return ConfigIntData::GetInstance()->GetConfig(key); }

// With rule 0 the limit break decides how far a card gets, with every other one the player's level and the rarity.
bool limitBreakDecides() { return config("cardLvMax_rules") == 0; }
// The rarity is the end of the key, so rarity 4 reads "2_rareUp_cardLevelMaxExtra_toRare4".
int extraLevelsAtRare(int rare) { return config("2_rareUp_cardLevelMaxExtra_toRare" + toText(rare)); }
int playerLevelMax() {
    const auto& player = ClientData::instance->myProfile;
    return player ? player->GetLevelMax() : 0;
}
}  // namespace

// Adds the extra levels of rarity 4 and 5 to the highest level a player can have. Under rule 0 the
// player's level plays no part and the result is 0.
int CardData::GetMaxLevelPossible() const {
    return limitBreakDecides() ? 0 : playerLevelMax() + extraLevelsAtRare(4) + extraLevelsAtRare(5);
}

// Memory cards have one fixed maximum, whatever the rule. For the rest, accountMaxCheckSystemMax
// swaps the player's present level for the highest one a player can reach; rule 0 ignores it.
int CardData::GetMaxLevel(const Shared<Card>& card, bool accountMaxCheckSystemMax) const {
    if (card->cardType == int(Type::MemoryCard)) return config("memoryCardLvMax");
    if (limitBreakDecides()) {
        const int limitMax = config("cardLvMax_limitBreak_limitMax");
        // A limit of -1 stands for fully broken, and anything above the maximum is cut to it. With
        // a maximum of 5, both -1 and 7 count as 5. With a default of 40 and 10 levels per limit,
        // a limit of 3 gives 40 + 10 * 3 = 70.
        const int limits = card->limit == -1 || card->limit > limitMax ? limitMax : card->limit;
        return config("cardLvMax_limitBreak_defaultLevelMax") +
               config("cardLvMax_limitBreak_levelAddPerLimit") * limits;
    }
    int extra = 0;
    // The extras add up over every rarity up to the card's own, and a negative entry counts as 0.
    // Extras of 0, 0, 5, -1 and 10 give a card of rarity 5 another 15 levels.
    for (int rare = 1; rare <= card->rare; rare++) extra += std::max(0, extraLevelsAtRare(rare));
    if (accountMaxCheckSystemMax) return extra + playerLevelMax();
    const auto& player = ClientData::instance->myProfile;
    return extra + (player ? player->GetLevel() : 0);
}

// Goes the way of GetMaxLevel backwards, from a level to the limit breaks behind it. Levels up to
// the default maximum need none.
int CardData::GetLimitFromLevel(int level) const {
    if (!limitBreakDecides()) return 0;
    const int above = std::max(level - config("cardLvMax_limitBreak_defaultLevelMax"), 0);
    const int perLimit = config("cardLvMax_limitBreak_levelAddPerLimit");
    // Dividing as float hands the fraction on to ToInt: level 65 with a default of 40 and 10 per
    // limit arrives there as 2.5. A step of 0 would divide by zero, hence the early 0.
    return perLimit == 0 ? 0 : BattleFormula::ToInt(float(above) / float(perLimit));
}

// A limit of 3 still keeps the skill and 4 swaps it. A skill without a bonus skill stays as it is
// at any limit.
int Info::GetSkill1LimitBonusID(int id, int limit) {
    if (limit <= LimitBonusValue) return id;
    const int bonus = SkillData::GetInstance()->GetDataInfo(id)->bonusSkillID;
    return bonus > 0 ? bonus : id;
}

List<CardData::CardSkillLimited> Info::GetAllSkill(int limit) const {
    List<CardSkillLimited> skills;
    const auto add = [&](int id, int learnBreak = 0) {
        // An id of 0 or less is an empty slot and leaves no entry.
        if (id > 0) skills.add({id, 1, learnBreak});
    };
    add(GetSkill1(limit));
    for (const int id : {skill2, classSkill, counterSkill, comboSkill}) add(id);
    add(GetUltimateSkill(limit));
    int learnBreak = 0;
    // The count goes up for empty slots too, so a skill keeps the limit break of its slot: ids
    // 501, 0 and 503 give entries for break 1 and break 3.
    for (const int id : {breakSkill1, breakSkill2, breakSkill3, breakSkill4, breakSkill5, breakSkill6})
        add(id, ++learnBreak);
    if (pskill > 0) add(GetPassiveSkill(limit));
    return skills;
}

// _limit is what the card has now, limit what it can reach. A negative refine type also gives
// null, while 0, the default, is still looked up.
List<Shared<Stuff>> Info::GetLimitBreakRequire(int _limit) const {
    if (_limit >= limit || refineType_limitBreak < 0) return nullptr;
    return RefineData::GetInstance()->GetRefineRequire(*this, refineType_limitBreak, _limit);
}

List<Shared<Stuff>> Info::GetRareUpRequire(int _rare) const {
    if (_rare >= rareMax() || refineType_rareUp < 0) return nullptr;
    return RefineData::GetInstance()->GetRefineRequire(*this, refineType_rareUp, _rare);
}

List<Shared<Stuff>> Info::GetAwakenRequire(std::string_view awakenType) const {
    const bool isSpecial = awakenType == Card::QualifyKey::awaken_sp;
    return RefineData::GetInstance()->GetRefineRequire(*this, isSpecial ? awakenSPRefineType : awakenRefineType, 0);
}
