#pragma once
#include "engine/base/empty.h"
#include "engine/records/record.h"
#include "net/knight_position.h"

// A knight order.
struct KnightInfo {
    struct Recruit {
        enum class Mode { None = -1, Auto, Manully, Max };
        enum class Policy { None = -1, Free, Fun, Normal, Seriously, Max };

        RECORD(Recruit)
        FIELD(Text, message) = "";
        FIELD(bool, isOpening) = true;
        FIELD(Mode, mode) = Mode::Auto;
        FIELD(Policy, policy) = Policy::Free;

        bool Equals(const Shared<Recruit>& obj) const;
        // For forms: the next one, around at the ends.
        void changeMode() { mode = mode == Mode::Auto ? Mode::Manully : Mode::Auto; }
        void changePolicy(int step);
    };
    struct Flag {
        RECORD(Flag)
        FIELD(int, iconID) = 0;
        FIELD(int, iconColor) = 0;
        FIELD(int, backgroundID) = 0;
        FIELD(int, backgroundColor) = 0;

        bool IsSame(const Shared<Flag>& compareFlag) const;
    };

    RECORD(KnightInfo)
    FIELD(Text, knightUID);
    FIELD(Text, name);
    FIELD(Text, presidentName);
    FIELD(int, memberCount) = 0;
    FIELD(int, rank) = 0;
    FIELD(Shared<Recruit>, recruitment);
    FIELD(Shared<Flag>, flag);
    FIELD(Text, bulletinBoard);
    PROPERTY(int, contribution, &Self::contribution, &Self::setContribution)
    FIELD(int, level) = 0;
    FIELD(int, nowLevelContribution) = 0;     // reached within the level
    FIELD(int, nextLevelContribution) = 0;    // that the level spans
    FIELD(List<int>, knightSkills) = kEmpty;  // once for each level learned

    int contribution() const { return contribution_; }
    void setContribution(int contribution);  // gives the level, too

    bool IsLearnedKnightSkill(int id) const { return knightSkills.contains(id); }
    int GetKnightSkillLevel(int id) const;
    int GetRestKnightPoint(int usedPoint = -1) const;  // below 0: what the learned skills took

private:
    int contribution_ = 0;
};

// An entry of the log of a knight order.
struct KnightActionLog {
    RECORD(KnightActionLog)
    FIELD(Text, actionType);
    FIELD(Text, UID);
    FIELD(Text, targetUID);
    FIELD(List<Text>, targetUIDList);
    FIELD(int, contribution) = 0;
    FIELD(KnightPosition, knightPosition) = KnightPosition::Undefined;
    FIELD(DateTime, createdAt);
    FIELD(Map<Text, Text>, nameLibrary);  // user id to name

    std::string uuid() const;
};
