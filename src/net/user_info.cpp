// The player's identity, level and action points.
#include "net/user_info.h"

#include "battle/battle_replay_log.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_value.h"
#include "masterdata/def_point_data.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

DEFINE_RECORD(UserInfo)

UserInfo::UserInfo(const Shared<UserInfo>& copy)
    : UserInfo(copy->name, copy->birthMonth, copy->birthDay, copy->gender, copy->hairID, copy->faceID) {
    // UID, experience and guildSkills are not taken over from the copied record.
    titleID = copy->titleID;
    introduction = copy->introduction;
    reference = copy->reference;
    lobbyDisplayList = copy->lobbyDisplayList;
    libraryAbility = copy->libraryAbility;
}

UserInfo::UserInfo(Text name, int birthMonth, int birthDay, Gender gender, int hairID, int faceID)
    : name(std::move(name)),
      birthMonth(birthMonth),
      birthDay(birthDay),
      gender(gender),
      hairID(hairID),
      faceID(faceID) {}

UserInfo::UserInfo(const BattleReplayLogUserInfo& log)
    : UID(log.UID),
      name(log.name),
      gender(log.gender),
      hairID(log.hairID),
      faceID(log.faceID),
      experience(log.experience),
      guildSkills(log.guildSkills),
      libraryAbility(log.libraryAbility) {}

namespace {
// Curve 0 serves when the config yields -1.
int playerCurve() {
    const int curve = ConfigIntData::GetInstance()->GetConfig("playerExpCurve");
    return curve == -1 ? 0 : curve;
}

int maxActionPoint(int level) {
    constexpr int kDefault = 15;
    const auto ap = DefPointData::GetInstance()->GetDataInfo(UserInfo::AP_KEY);
    return ap ? curveValue(ap->max_value, level, kDefault) : kDefault;
}
}  // namespace

int UserInfo::GetActionPoint() const { return int(std::floor(GetNowAPPoint())); }

int UserInfo::GetLevelByExp(int exp) { return ExpCurveData::GetInstance()->GetLevelByExp(exp, playerCurve()); }

// Needed for each new profile record. The level comes first, because the experience bounds and the
// action point limit depend on it.
void UserInfo::SetLvAndAP() {
    updateLevel();
    // -1 makes the two getters below compute afresh; otherwise they would return the values of the
    // former experience.
    nowLevelExperience_ = nextLevelExperience_ = -1;
    GetNowLevelExperience();
    GetNextLevelExperience();
    _ap_max = maxActionPoint(level_);
    const double stored = GetPoint(AP_KEY);
    // Seconds still missing to the next whole point at the stored value: 3.25 points with an
    // interval of 300 give 0.75 * 300 = 225. A whole number gives 0.
    _ap_last = (std::ceil(stored) - stored) * ClientData::GetAPInterval();
}

// level_ is set first, since updateGuildMasterCard compares the card with it.
void UserInfo::updateLevel() const {
    level_ = GetLevelByExp(experience);
    updateGuildMasterCard();
}

int UserInfo::GetLevel() const {
    if (level_ == -1) updateLevel();
    return level_;
}

int UserInfo::GetNowLevelExperience() const {
    if (nowLevelExperience_ == -1)
        nowLevelExperience_ = ExpCurveData::GetInstance()->GetExpOfNowLevel(playerCurve(), experience, GetLevel());
    return nowLevelExperience_;
}

int UserInfo::GetNextLevelExperience() const {
    if (nextLevelExperience_ == -1)
        nextLevelExperience_ = ExpCurveData::GetInstance()->GetExpOfNextLevel(playerCurve(), experience, GetLevel());
    return nextLevelExperience_;
}

int UserInfo::GetLevelMax() const {
    if (levelMax_ <= 0) {
        levelMax_ = ConfigIntData::GetInstance()->GetConfig("playerLevelMax");
        if (levelMax_ <= 0) levelMax_ = 20;
    }
    return levelMax_;
}

// Points grow with time between updates, computed from the own profile in ClientData whichever
// object is asked. 3.5 stored, 600 seconds passed and an interval of 300 give 5.5, cut off at the
// maximum.
double UserInfo::GetNowAPPoint() const {
    const Shared<UserInfo>& own = ClientData::instance->myProfile;
    if (!own) return 0;
    const double stored = own->GetPoint(AP_KEY);
    const double max = own->GetMaxActionPoint();
    // A stock above the maximum stays as it is and does not grow.
    if (stored >= max) return stored;
    const TimeSpan passed = ServerClock::serverTime() - own->GetPointLastUpdateTime(AP_KEY);
    // Time running backwards counts as none passed, so the result does not drop below the stored
    // points.
    return std::min(stored + std::max(passed.totalSeconds(), 0.) / ClientData::GetAPInterval(), max);
}

// Builds a text by which rows sort: first the criterion, then the index for ties, then the UID.
// For KnightMember, sort types not handled in its block fall through to the general ones.
std::string UserInfo::GetSortUID(const UISortNFilterHint* sfoHint, int index) const {
    const std::string_view sortType = sfoHint ? std::string_view(sfoHint->sortType) : "";
    if (sfoHint && sfoHint->displayType == "KnightMember") {
        // Subtracted from 99 so that a higher position sorts earlier: position 3 at index 7 begins
        // with 96_0007.
        if (sortType == "POSITION") return format("{0:00}_{1:0000}_{2}", 99 - int(knightPosition), index, UID);
        // Padded, since rows are compared as texts.
        if (sortType == "CONTRIBUTE") return format("{0:0000000000}_{1:0000}_{2}", knightContribution, index, UID);
        if (sortType == "JOIN_TIME") {
            const DateTime joined = lastupdate.get(lowerCase(toText(LAST_UPDATE_KEY::KNIGHT_JOIN)));
            return format("JOIN_{0:yyMMddHHmmss}_{1:0000}_{2}", joined, index, UID);
        }
    }
    if (sortType == "LOGIN_TIME") return format("LOGIN_{0:yyMMddHHmmss}_{1:0000}_{2}", updatedAt, index, UID);
    if (sortType == "ACCOUNT_LEVEL") return format("{0:000}_{1:0000}_{2}", GetLevel(), index, UID);
    return format("{0:0000}_{1}", index, UID);
}
