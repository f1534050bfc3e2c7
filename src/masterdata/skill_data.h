#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

struct Stuff;

// The skills of cards, of units on maps, and of the guild.
class SkillData {
public:
    struct Information : SerialDataInfo {
        enum class SelectPattern : int { Normal = 0, Line = 1 };
        enum class AttackPattern : int { Area = 0, Dir = 1, All = 2 };

        RECORD(Information, SerialDataInfo)
        FIELD(int, refineType) = 0;  // 0 or less: cannot be enhanced
        FIELD(int, extraItemID) = 0;
        FIELD(List<int>, tag);
        FIELD(int, spAdditive) = 0;
        FIELD(int, actionSequence) = 0;
        FIELD(int, cdTimeReset) = 0;
        FIELD(Text, func);
        FIELD(int, combo) = 0;
        FIELD(int, killSkillID) = 0;
        FIELD(int, mpCost) = 0;
        FIELD(int, spCost) = 0;
        FIELD(int, cond) = 0;
        FIELD(int, cd) = 0;
        FIELD(int, elem) = 0;
        FIELD(double, drawHP) = 0;
        FIELD(double, drawMP) = 0;
        FIELD(double, powerAD) = 0;  // on attack
        FIELD(double, powerAP) = 0;  // on magic
        FIELD(double, penetration) = 0;
        FIELD(double, hitRate) = 0;
        FIELD(double, criRate) = 0;
        FIELD(int, target) = 0;
        FIELD(int, num) = 0;
        FIELD(double, bufRate) = 0;  // above 0: in place of each buff's own chance
        FIELD(List<int>, buf);
        FIELD(List<int>, bufSelf);
        FIELD(List<int>, bufSelfFirst);
        FIELD(List<int>, bufReduce);
        FIELD(List<int>, bufFirst);
        FIELD(double, shieldTargetAD) = 0;
        FIELD(double, shieldSelfAD) = 0;
        FIELD(double, shieldTargetAP) = 0;
        FIELD(double, shieldSelfAP) = 0;
        FIELD(int, passiveFlag) = 0;  // bits: buffs the user, all allies, all enemies
        FIELD(int, rangeMax) = 0;
        FIELD(int, rangeMin) = 0;
        FIELD(int, areaMax) = 0;
        FIELD(int, areaMin) = 0;
        FIELD(int, beatBackLV) = 0;
        FIELD(int, env) = 0;
        FIELD(int, enhanceMax) = 0;
        FIELD(int, enhanceMax_awaken) = 0;
        FIELD(int, enhanceMax_awakenSP) = 0;
        FIELD(double, levelFactor) = 0;
        FIELD(int, learnPoint) = 0;  // above 0: a guild skill
        FIELD(int, learnRefineType) = 0;
        FIELD(int, forgetRefineType) = 0;
        FIELD(int, bonusSkillID) = 0;  // takes this one's place from a high limit break on
        FIELD(int, type) = 0;
        FIELD(Text, attackingAnim);
        FIELD(Text, attackedAnim);
        FIELD(Text, attackingCamera);
        FIELD(Text, attackedCamera);
        FIELD(Text, attackingFX);
        FIELD(Text, attackedFX);
        FIELD(double, mpCostSaving) = 0;  // for each level
        FIELD(double, spCostSaving) = 0;
        FIELD(int, costBuff) = 0;  // the user must carry it
        FIELD(int, preCD) = 0;
        FIELD(SelectPattern, selectPattern) = SelectPattern::Normal;
        FIELD(AttackPattern, attackPattern) = AttackPattern::Area;
        FIELD(Text, spineAnimate);
        FIELD(Text, spineSkin);
        FIELD(Text, prefabName);
        FIELD(Text, cutScene);
        FIELD(Text, bt3DBundle);
        FIELD(Text, bt3DAsset);

        Information() = default;
        explicit Information(int skillId) { id = skillId; }

        int GetMPCost(int level) const;
        int GetSPCost(int level) const;
        using SerialDataInfo::GetInfo;
        // The description with the numbers that these stats give.
        std::string GetInfo(double atk, double mag, int enhance, double skillPowerRate, int limitBreak) const;

        int GetEnhanceMax(bool isAwaken, bool isAwakenSP) const;
        // None when it cannot be enhanced further; failedReason is then a caption.
        List<Shared<Stuff>> GetRefineRequire(int enhancement, Text& failedReason, bool isAwaken, bool isAwakenSP) const;
        bool CanRefine(int enhancement, bool isAwaken, bool isAwakenSP) const;

        int GetBeatBackLV() const { return beatBackLV < 0 ? 0 : beatBackLV; }
        bool ReduceMelee() const { return rangeMin > 1; }
        bool IsSingleTarget() const { return attackPattern == AttackPattern::Area && areaMax == 0; }
        bool IsAssistSkill() const { return powerAD == 0 && powerAP == 0; }
        bool IsHealSkill() const { return target == 0; }
        bool IsPassive() const { return passiveFlag != 0; }
        bool isPassiveSkillAndBuffToSelf() const { return GetBit(passiveFlag, 0); }
        bool isPassiveSkillAndBuffToAllAlly() const { return GetBit(passiveFlag, 1); }
        bool isPassiveSkillAndBuffToAllEnemy() const { return GetBit(passiveFlag, 2); }
        static bool GetBit(int value, int shift) { return (value >> (shift & 31)) % 2 == 1; }
        static std::string RegTex(const std::string& input, const std::string& find, const std::string& replace);
    };

    static SkillData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    // Never none: an unknown id gives a plain blow with the id 0, a new one each time.
    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetGuildSkills() const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
