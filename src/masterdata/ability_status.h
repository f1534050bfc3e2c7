#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/records/record.h"

// The stats that everything with stats shares: cards, equipment, titles, battle units. Base stats are numbers, rates
// are fractions of 1.
class AbilityStatus {
public:
    // Whole base stats.
    struct ForInt {
        RECORD(ForInt)
        FIELD(int, hp) = 0;
        FIELD(int, mp) = 0;
        FIELD(int, atk) = 0;
        FIELD(int, def) = 0;
        FIELD(int, agi) = 0;
        FIELD(int, mag) = 0;
        FIELD(int, mdef) = 0;
        FIELD(double, criRate) = 0;
        FIELD(double, criRateReduce) = 0;
        FIELD(double, criDamageRate) = 0;
        FIELD(double, criDamageRateReduce) = 0;
        FIELD(double, skillPowerRate) = 0;
        FIELD(double, skillPowerRateReduce) = 0;
        FIELD(double, damageReduceRate) = 0;
        FIELD(double, damageReduceRateReduce) = 0;
        FIELD(double, penetrationReduce) = 0;

        // By name in any case; rates as whole percents. Unknown names give 0.
        int GetAbility(std::string_view key) const;
        // What is above 0, rates as whole percents.
        Map<Text, int> GetAbilityList() const;
        std::string GetAbilityString() const;
    };

    // What sums and formulas work with.
    struct ForDouble {
        RECORD(ForDouble)
        FIELD(double, hp) = 0;
        FIELD(double, mp) = 0;
        FIELD(double, atk) = 0;
        FIELD(double, def) = 0;
        FIELD(double, agi) = 0;
        FIELD(double, mag) = 0;
        FIELD(double, mdef) = 0;
        FIELD(double, criRate) = 0;
        FIELD(double, criRateReduce) = 0;
        FIELD(double, criDamageRate) = 0;
        FIELD(double, criDamageRateReduce) = 0;
        FIELD(double, skillPowerRate) = 0;
        FIELD(double, skillPowerRateReduce) = 0;
        FIELD(double, damageReduceRate) = 0;
        FIELD(double, damageReduceRateReduce) = 0;
        FIELD(double, penetrationReduce) = 0;
        FIELD(double, hitRate) = 0;   // these two belong to battle units only:
        FIELD(double, fleeRate) = 0;  // nothing here adds or converts them

        ForDouble() = default;
        explicit ForDouble(const ForInt& status);

        // By name in any case, rates as fractions. Unknown names give 0.
        double GetAbility(std::string_view key) const;
        // What is above 0, rates as percents.
        Map<Text, double> GetAbilityList() const;
        std::string GetAbilityString() const;
    };

    static ForInt ParseToInt(const ForDouble& status);
    static Map<Text, double> ParseToDictionary(const ForDouble& status);
    // Adds b to res. needClampToOne then lifts stats below 1 to 1, except mp, which a ForDouble lifts to 0 only.
    static ForDouble& MergeAbility(ForDouble& res, const ForDouble& b, bool needClampToOne = false);
    static ForDouble& MergeAbility(ForDouble& res, const ForInt& b, bool needClampToOne = false);
    // Every stat passed through the change.
    using StatChange = std::function<double(const char* name, double value, bool isWhole)>;
    static ForDouble changed(const ForDouble& status, const StatChange& change);
    // Turns the rates into percents, in place.
    static ForInt& ParseForView(ForInt& status);
    static ForDouble& ParseForView(ForDouble& status);

    // Battle power.
    static int GetBP(double hp, double mp, double atk, double def, double agi, double mag, double mdef);
    static int GetBP_Int(const ForInt& status);
    static int GetBP_Double(const ForDouble& status);

    // Reads the configuration values key + "_" + stat and passes each through YesFunc or NoFunc, as CheckFunc says.
    using Check = std::function<bool(std::string_view name, double value)>;
    using Change = std::function<double(std::string_view name, double value)>;
    static ForDouble GetConfig(std::string_view key, const Check& CheckFunc, const Change& YesFunc,
                               const Change& NoFunc);

    // A base value with its two additions in colour.
    static std::string ValueChangeProcess(bool invisibleZero, const List<double>& change);
    static bool IsTargetAbilityDouble(std::string_view abilityName);
};
