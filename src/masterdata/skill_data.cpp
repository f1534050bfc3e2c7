/*
 * Serves the skill rows and works out what a skill costs, both to use at a level and to enhance.
 * Enhancing starts from the limit for the card's awakening, then asks the refine table with the
 * skill itself as the target, and ends in a list of stuff or a caption key that tells why not.
 * CanRefine compares that list with what the player holds.
 */
#include "masterdata/skill_data.h"

#include "battle/battle_formula.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "engine/text/text_tools.h"
#include "masterdata/refine_data.h"
#include "net/client_data.h"
#include "net/stuff.h"

using Information = SkillData::Information;

DEFINE_RECORD(SkillData::Information)

SkillData* SkillData::GetInstance() { return instanceOf<SkillData>(); }
void SkillData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<Information> SkillData::GetDataInfo(int id) const {
    if (auto found = byId.find(id)) return found;
    constexpr int kEmptyMagic = 998;
    // Reached only when no row has the id: 998 then gives a blow on magic power, any other id one
    // on attack power.
    const bool isMagic = id == kEmptyMagic;
    const auto blow = New<Information>();
    blow->name = LanguageLoader::GetInstance()->GetDataByKey(isMagic ? "4_battle_empty_magic" : "4_battle_empty_skill");
    (isMagic ? blow->powerAP : blow->powerAD) = 1;
    blow->target = 1;
    blow->num = 1;
    blow->attackedAnim = isMagic ? "cast" : "atk1";
    return blow;
}

List<Shared<Information>> SkillData::GetGuildSkills() const {
    return rows.where([](const Information& skill) {
        // The tutorial's skill is listed even when it has no learnPoint.
        return skill.id == ProjectConfig::TUTORIAL_GUILD_SKILL_ID || skill.learnPoint > 0;
    });
}

static int costAt(int level, int cost, double saving) {
    // Level 1 and below pay in full; each level above saves the same share of the full cost. A
    // cost of 40 with a saving of 0.125 at level 3 gives (1 - 0.125 * 2) * 40 = 30.
    const double reduced = (1 - saving * (level >= 2 ? level - 1 : 0)) * cost;
    // Savings beyond the whole cost end at 0 and never turn into a gain.
    return reduced > 0 ? BattleFormula::ToInt(reduced) : 0;
}
int Information::GetMPCost(int level) const { return costAt(level, mpCost, mpCostSaving); }
int Information::GetSPCost(int level) const { return costAt(level, spCost, spCostSaving); }

int Information::GetEnhanceMax(bool isAwaken, bool isAwakenSP) const {
    if (refineType <= 0) return 0;
    // The SP awakening takes precedence when both flags are set.
    return isAwakenSP ? enhanceMax_awakenSP : isAwaken ? enhanceMax_awaken : enhanceMax;
}

List<Shared<Stuff>> Information::GetRefineRequire(int enhancement, Text& failedReason, bool isAwaken,
                                                  bool isAwakenSP) const {
    failedReason = "";
    // Without a refineType, the sign of the enhancement picks the caption. With one, the limit
    // itself is excluded: at a limit of 10, a skill at 9 can still be raised and one at 10 cannot.
    if (refineType <= 0 && enhancement < 0) {
        failedReason = "2_lobby_enhance_cant_find_refineType";
    } else if (refineType <= 0 || enhancement >= GetEnhanceMax(isAwaken, isAwakenSP)) {
        failedReason = "2_lobby_enhance_no_refineType";
    } else {
        const auto costs = RefineData::GetInstance()->GetRefineRequire(*this, refineType, enhancement);
        // A missing step and a step whose costs all dropped out both come back empty, and both
        // count as a failure.
        if (!costs.empty()) return costs;
        failedReason = "2_lobby_enhance_refine_require_empty";
    }
    return nullptr;
}

bool Information::CanRefine(int enhancement, bool isAwaken, bool isAwakenSP) const {
    Text failedReason;
    const auto costs = GetRefineRequire(enhancement, failedReason, isAwaken, isAwakenSP);
    return !costs.empty() &&
           !costs.any([](const auto& cost) { return ClientData::instance->GetAmount(cost->id) < cost->amount; });
}

std::string Information::RegTex(const std::string& input, const std::string& find, const std::string& replace) {
    return replaceMatches(input, find, replace);
}
