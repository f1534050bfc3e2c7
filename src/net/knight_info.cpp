/*
 * Derives what is shown of a knight order from its stored values. The total contribution gives the
 * level and the progress within it; the list of learned skills gives each skill's level and the
 * points still free.
 */
#include "net/knight_info.h"

#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"

DEFINE_RECORD(KnightInfo::Recruit)
DEFINE_RECORD(KnightInfo::Flag)
DEFINE_RECORD(KnightInfo)
DEFINE_RECORD(KnightActionLog)

bool KnightInfo::Recruit::Equals(const Shared<Recruit>& obj) const {
    return obj && message == obj->message && isOpening == obj->isOpening && mode == obj->mode && policy == obj->policy;
}

void KnightInfo::Recruit::changePolicy(int step) {
    const int now = int(policy), count = int(Policy::Max);
    // Adding count keeps the remainder from going negative for a step of -1: from Free it is (0 -
    // 1 + 4) % 4 = 3, Seriously. None, or a value out of range, starts at Free.
    policy = now < 0 || now >= count ? Policy::Free : Policy((now + step + count) % count);
}

bool KnightInfo::Flag::IsSame(const Shared<Flag>& compareFlag) const {
    return compareFlag && iconID == compareFlag->iconID && iconColor == compareFlag->iconColor &&
           backgroundID == compareFlag->backgroundID && backgroundColor == compareFlag->backgroundColor;
}

void KnightInfo::setContribution(int contribution) {
    const int curve = ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_expCurve");
    const auto* curves = ExpCurveData::GetInstance();
    contribution_ = contribution;
    // The level is overwritten here, and the lines below depend on it. If the level runs from 300
    // to 500 in total, a contribution of 350 gives 50 reached out of 200.
    level = curves->GetLevelByExp(contribution, curve);
    const int start = curves->GetTotalExpByLevel(level - 1, curve);
    const int end = curves->GetTotalExpByLevel(level, curve);
    nowLevelContribution = contribution - start;
    // An end of 0 or less is passed on as it is; subtracting start would turn it into a
    // meaningless negative span.
    nextLevelContribution = end <= 0 ? end : end - start;
}

int KnightInfo::GetKnightSkillLevel(int id) const {
    int level = 0;
    // The list holds a skill once per level, so 5, 7, 5 gives level 2 for skill 5.
    for (const int skill : knightSkills) level += skill == id;
    return level;
}

int KnightInfo::GetRestKnightPoint(int usedPoint) const {
    // Each level of the order gives one point and each entry in the list takes one: level 6 with 4
    // entries leaves 2. A usedPoint of 0 is taken at its word and leaves 6.
    return level - (usedPoint < 0 ? knightSkills.count() : usedPoint);
}

std::string KnightActionLog::uuid() const { return createdAt.toText("yyMMddHHmmss"); }
