/*
 * Looks up, adds, converts and writes out the stats of a character in two forms: ForInt with whole
 * base stats and ForDouble with fractions, while rates are doubles in both. Tables of member
 * pointers drive the loops, so that a stat entered there takes part in lookup, merging and
 * conversion alike. A rate is a fraction, 0.25 for 25 percent, until a method scales it for
 * display.
 */
#include "masterdata/ability_status.h"

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "engine/base/rounding.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"

using ForInt = AbilityStatus::ForInt;
using ForDouble = AbilityStatus::ForDouble;

DEFINE_RECORD(AbilityStatus::ForInt)
DEFINE_RECORD(AbilityStatus::ForDouble)

namespace {
// Ties a name to the same stat in both forms, so that one loop can read from one and write to the
// other.
struct BaseStat {
    const char* name;
    int ForInt::* whole;
    double ForDouble::* value;
};
struct Rate {
    const char* name;
    double ForInt::* whole;
    double ForDouble::* value;
};
// The member's own name becomes the text key. Renaming a member thus also changes the keys for
// GetAbility, the captions and the configuration.
#define STAT(name) {#name, &ForInt::name, &ForDouble::name}
constexpr BaseStat baseStats[] = {STAT(hp), STAT(mp), STAT(atk), STAT(def), STAT(agi), STAT(mag), STAT(mdef)};
// The same seven stats as above, in the sequence used for the lists, with agi last. A new base
// stat belongs in both tables, or the lists leave it out.
constexpr BaseStat listedBaseStats[] = {STAT(hp), STAT(mp), STAT(atk), STAT(def), STAT(mag), STAT(mdef), STAT(agi)};
constexpr Rate rates[] = {
    STAT(criRate),          STAT(criRateReduce),        STAT(criDamageRate),    STAT(criDamageRateReduce),
    STAT(skillPowerRate),   STAT(skillPowerRateReduce), STAT(damageReduceRate), STAT(damageReduceRateReduce),
    STAT(penetrationReduce)};
#undef STAT

// Keeps two decimals: 0.12346 becomes 12.35.
double percent(double rate) { return roundTo(rate * 100, 2); }
int wholePercent(double rate) { return BattleFormula::ToInt(percent(rate)); }
double atLeast(double value, double least) { return value < least ? least : value; }
}  // namespace

ForDouble::ForDouble(const ForInt& status) {
    for (const BaseStat& s : baseStats) this->*s.value = status.*s.whole;
    for (const Rate& r : rates) this->*r.value = status.*r.whole;
}

// Upper and lower case make no difference, and an unknown key gives 0. A rate comes back as a
// whole percentage: a criRate of 0.25 gives 25.
int ForInt::GetAbility(std::string_view key) const {
    for (const BaseStat& s : baseStats)
        if (equalsIgnoreCase(s.name, key)) return this->*s.whole;
    for (const Rate& r : rates)
        if (equalsIgnoreCase(r.name, key)) return wholePercent(this->*r.whole);
    return 0;
}

// Hands out a rate as the plain fraction, unlike the ForInt form: 0.25 stays 0.25.
double ForDouble::GetAbility(std::string_view key) const {
    for (const BaseStat& s : baseStats)
        if (equalsIgnoreCase(s.name, key)) return this->*s.value;
    for (const Rate& r : rates)
        if (equalsIgnoreCase(r.name, key)) return this->*r.value;
    return 0;
}

// Holds just what is above zero, so a stat that is zero or lowered below it does not appear.
Map<Text, int> ForInt::GetAbilityList() const {
    Map<Text, int> list;
    for (const BaseStat& s : listedBaseStats)
        if (this->*s.whole > 0) list.set(s.name, this->*s.whole);
    for (const Rate& r : rates)
        if (this->*r.whole > 0) list.set(r.name, wholePercent(this->*r.whole));
    return list;
}

Map<Text, double> ForDouble::GetAbilityList() const {
    Map<Text, double> list;
    for (const BaseStat& s : listedBaseStats)
        if (this->*s.value > 0) list.set(s.name, this->*s.value);
    for (const Rate& r : rates)
        if (this->*r.value > 0) list.set(r.name, percent(this->*r.value));
    return list;
}

std::string ForInt::GetAbilityString() const {
    std::string text;
    for (const auto& [name, value] : GetAbilityList()) {
        // A tiny rate passes the list's test for being above zero and is then rounded away:
        // 0.00001 is 0.001 percent, which becomes 0.
        if (value <= 0) continue;
        if (!text.empty()) text += Caption::Get("ability_link_symbol");
        text += Caption::GetAbility(name) + Caption::GetAbilityEnhance(value);
    }
    return text;
}

std::string ForDouble::GetAbilityString() const {
    std::string text;
    for (const auto& [name, value] : GetAbilityList()) {
        if (value <= 0) continue;
        if (!text.empty()) text += Caption::Get("ability_link_symbol");
        text += Caption::GetAbility(name);
        // Rates keep their decimals in the text, while base stats are made whole first.
        text += IsTargetAbilityDouble(name) ? Caption::GetAbilityEnhance(value)
                                            : Caption::GetAbilityEnhance(BattleFormula::ToInt(value));
    }
    return text;
}

ForInt AbilityStatus::ParseToInt(const ForDouble& status) {
    ForInt whole;
    for (const BaseStat& s : baseStats) whole.*s.whole = BattleFormula::ToInt(status.*s.value);
    // Rates are doubles on both sides and pass unchanged; just the base stats lose their fraction.
    for (const Rate& r : rates) whole.*r.whole = status.*r.value;
    return whole;
}

// Unlike GetAbilityList this keeps zero and negative values, and leaves rates as fractions.
Map<Text, double> AbilityStatus::ParseToDictionary(const ForDouble& status) {
    Map<Text, double> all;
    for (const BaseStat& s : baseStats) all.set(s.name, status.*s.value);
    for (const Rate& r : rates) all.set(r.name, status.*r.value);
    return all;
}

// Adds b onto res itself and returns that same object, so the caller's status is changed.
ForDouble& AbilityStatus::MergeAbility(ForDouble& res, const ForDouble& b, bool needClampToOne) {
    for (const BaseStat& s : baseStats) res.*s.value += b.*s.value;
    for (const Rate& r : rates) res.*r.value += b.*r.value;
    // Base stats are raised to at least 1, except that an mp below 1 becomes 0: an hp of 0.4 ends
    // as 1, an mp of 0.4 as 0. Rates are not limited.
    if (needClampToOne)
        for (const BaseStat& s : baseStats)
            res.*s.value = s.value == &ForDouble::mp && res.mp < 1 ? 0 : atLeast(res.*s.value, 1);
    return res;
}

ForDouble& AbilityStatus::MergeAbility(ForDouble& res, const ForInt& b, bool needClampToOne) {
    MergeAbility(res, ForDouble(b));
    if (needClampToOne)
        for (const BaseStat& s : baseStats) res.*s.value = atLeast(res.*s.value, 1);
    return res;
}

// Builds a new status and leaves the given one alone. The last argument tells the callback whether
// it has a base stat (true) or a rate (false).
ForDouble AbilityStatus::changed(const ForDouble& status, const StatChange& change) {
    ForDouble result;
    for (const BaseStat& s : baseStats) result.*s.value = change(s.name, status.*s.value, true);
    for (const Rate& r : rates) result.*r.value = change(r.name, status.*r.value, false);
    return result;
}

ForInt& AbilityStatus::ParseForView(ForInt& status) {
    for (const Rate& r : rates) status.*r.whole = roundTo(status.*r.whole * 100, 3);
    return status;
}

ForDouble& AbilityStatus::ParseForView(ForDouble& status) {
    for (const Rate& r : rates) status.*r.value = roundTo(status.*r.value * 100, 3);
    return status;
}

// A weighted sum in which a negative stat counts as 0. With hp 100, mp 20, atk 10, def 5, agi 3,
// mag 0 and mdef 5 it is 100 + 20 + 100 + 30 + 24 + 0 + 30 = 304.
int AbilityStatus::GetBP(double hp, double mp, double atk, double def, double agi, double mag, double mdef) {
    return BattleFormula::ToInt(atLeast(hp, 0) + atLeast(mp, 0) + 10 * atLeast(atk, 0) + 6 * atLeast(def, 0) +
                                8 * atLeast(agi, 0) + 10 * atLeast(mag, 0) + 6 * atLeast(mdef, 0));
}
int AbilityStatus::GetBP_Int(const ForInt& s) { return GetBP(s.hp, s.mp, s.atk, s.def, s.agi, s.mag, s.mdef); }
int AbilityStatus::GetBP_Double(const ForDouble& s) { return GetBP(s.hp, s.mp, s.atk, s.def, s.agi, s.mag, s.mdef); }

ForDouble AbilityStatus::GetConfig(std::string_view key, const Check& CheckFunc, const Change& YesFunc,
                                   const Change& NoFunc) {
    ForDouble result;
    // All three callbacks are needed; if one is missing, the result is a default ForDouble.
    if (!CheckFunc || !YesFunc || !NoFunc) return result;
    const auto read = [&](const char* name, double ForDouble::* stat) {
        // The configuration key is the given key, an underscore and the stat's name: "x" and hp
        // give "x_hp". CheckFunc sees the value read and decides which of the other two turns it
        // into the result.
        const double value = ConfigDoubleData::GetInstance()->GetConfig(format("{0}_{1}", key, name));
        result.*stat = CheckFunc(name, value) ? YesFunc(name, value) : NoFunc(name, value);
    };
    for (const Rate& r : rates) read(r.name, r.value);
    for (const BaseStat& s : baseStats) read(s.name, s.value);
    return result;
}

// Needs at least three entries: the base value and two additions, each addition in its own colour.
// 100, 20 and -5 give "100[92A8F3]+20[-][FFD95F]-5[-]"; an addition of 0 leaves its colour tags
// empty.
std::string AbilityStatus::ValueChangeProcess(bool invisibleZero, const List<double>& change) {
    double total = 0;
    for (const double part : change) total += part;
    // With invisibleZero the text is empty when the additions come to nothing in sum.
    if (invisibleZero && total == change[0]) return "";
    const auto addition = [&](size_t i) {
        return change[i] == 0 ? "" : (change[i] > 0 ? "+" : "") + toText(change[i], "#,0.##");
    };
    return format("{0}[92A8F3]{1}[-][FFD95F]{2}[-]", toText(change[0], "#,0.##"), addition(1), addition(2));
}

// Goes by the name alone and minds upper and lower case. The nine names in rates match and the
// base stats do not, so a new rate needs one of these words in its name to keep its decimals.
bool AbilityStatus::IsTargetAbilityDouble(std::string_view abilityName) {
    return abilityName.find("Rate") != std::string_view::npos ||
           abilityName.find("penetration") != std::string_view::npos;
}
