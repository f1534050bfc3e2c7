/*
 * Holds the build's lists that cannot be compile-time constants, and the few settings that must be
 * worked out while the game runs. The default language depends on the device and the language
 * tables, the level limit of a borrowed card on the build's setting and the player's profile. Both
 * have a fallback for data that is not there.
 */
#include "core/project_config.h"

#include "engine/device/device.h"
#include "masterdata/config_data.h"
#include "masterdata/lang_maintain_data.h"
#include "net/client_data.h"
#include "net/user_info.h"

const CharGenderDiff ProjectConfig::CHAR_FACE{{1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}};
const CharGenderDiff ProjectConfig::CHAR_HAIR{{1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}};
const List<Text> ProjectConfig::IS_BOSS_UI{"worldboss"};
const List<Text> ProjectConfig::URL_SKIP_QUERYKEY{"openbrowser"};

const List<Text> ProjectConfig::ABILITY_INDEX{
    "hp", "mp", "atk", "def", "mag", "mdef", "agi", "def", "cri", "criRate", "skillPowerRate", "damageReduceRate"};
// Has its own order and also names stats that ABILITY_INDEX lacks, such as "criRateReduce", so a
// position in one list means nothing in the other.
const List<Text> ProjectConfig::ABILITY_INDEX_FOR_DISPLAY{"hp",
                                                          "atk",
                                                          "def",
                                                          "mag",
                                                          "mdef",
                                                          "agi",
                                                          "def",
                                                          "cri",
                                                          "skillPowerRate",
                                                          "skillPowerRateReduce",
                                                          "criRate",
                                                          "criRateReduce",
                                                          "criDamageRate",
                                                          "criDamageRateReduce",
                                                          "damageReduceRate",
                                                          "damageReduceRateReduce",
                                                          "penetrationReduce",
                                                          "mp"};

// Built at the first call and kept until the program ends, so the reference stays valid. It is not
// the whole of BATTLE_TYPE: "branch", "player3v3defence" and "raidboss" are left out.
const List<Text>& ProjectConfig::teamTypeList() {
    static const List<Text> types{"normal", "playercpu", "playercpudefence", "worldboss", "player3v3"};
    return types;
}

// Joins the edition's symbol and the extra ones with semicolons, here "Velnor;R18".
std::string ProjectConfig::GetSymbolForServer() {
    std::string symbols(SYMBOL);
    for (const char* extra : {"R18"}) {
        if (!symbols.empty()) symbols += ';';
        symbols += extra;
    }
    return symbols;
}

int ProjectConfig::GetDefaultLanguageID() {
    const auto& languages = LangMaintainData::GetInstance()->GetTable();
    if (languages.empty()) return 0;
    const auto match = languages.find([](const auto& row) { return row->IsMatch(int(device().language)); });
    // No row matches the device's language: the fourth row is the default if there are at least
    // four, otherwise the first. Reordering the table therefore changes the default.
    if (!match) return languages[languages.size() > 3 ? 3 : 0]->id;
    const bool isOff = ConfigIntData::GetInstance()->GetConfig("x_language_visible_controller_" + match->tag) == 0;
    // A matching language whose switch is 0 gives way to the first row, not to the fallback above.
    return (isOff ? languages[0] : match)->id;
}

int ProjectConfig::GetSupportAllowLvMax(std::optional<int> mapLevel) {
    // With the type at 0, as in this build, mapLevel has no effect and the player's level counts,
    // or 1 while there is no profile.
    if (SUPPORT_BATTLE_LEVEL_MAX_TYPE == 1) return mapLevel.value_or(-2);
    const auto& profile = ClientData::instance->myProfile;
    return profile ? profile->GetLevel() : 1;
}
