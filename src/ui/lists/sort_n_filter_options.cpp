/*
 * Builds, for a kind of list, the names it can be sorted and filtered by and the order it starts
 * in. SortNFilterOptions::of tests the kind against one branch after the other and chains sort and
 * filter calls, which append in the order written. Most numbered filters come from spans that the
 * master data tables report, so the choices follow the data. saveKey maps kinds that share a
 * player's choice to one key.
 */
#include "ui/lists/sort_n_filter_options.h"

#include <algorithm>

#include "core/project_config.h"
#include "engine/text/text_tools.h"
#include "masterdata/card_data.h"
#include "masterdata/equip_type_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "ui/lists/display_type_data.h"

namespace {

using Config = ProjectConfig;

bool isOneOf(std::string_view type, std::initializer_list<std::string_view> types) {
    return std::ranges::find(types, type) != types.end();
}

// Stands for one value for each number between the least and the greatest that the tables have.
struct Span {
    // Empty by default, with max below min, so that filter() adds nothing for it.
    int min = 0, max = -1;

    template <class Table>
    static Span of(void (Table::*range)(int&, int&) const) {
        Span s;
        (Table::GetInstance()->*range)(s.min, s.max);
        // Negative numbers in the tables are left out; withNotOwned() gives -1 a meaning of its
        // own.
        s.min = std::max(s.min, 0);
        return s;
    }
    // Starts at -1 whatever min was: limits of 1 to 3 become -1, 0, 1, 2, 3.
    Span withNotOwned() const { return {-1, max}; }
};

Span limits() { return Span::of(&CardData::GetLimitRange); }
Span cardRarities() { return Span::of(&CardData::GetRareRange); }
Span jobs() { return Span::of(&CardData::GetJobRange); }
Span elements() { return Span::of(&CardData::GetElemRange); }
constexpr Span kMemoryRarities{1, 3};

// Has no fields of its own, so copying it into the plain SortNFilterOptions that of() returns
// loses nothing.
struct Options : SortNFilterOptions {
    explicit Options(SortOrder first) { order = first; }

    // Names are separated by single spaces. A part with its own condition gets its own call, so
    // that it keeps its place in the sequence: MP stands between HP and ATK or drops out.
    Options& sort(std::string_view names, bool isOffered = true) {
        if (isOffered) sorts.addRange(split(names, " "));
        return *this;
    }
    Options& filter(std::string_view names) { return filters.addRange(split(names, " ")), *this; }
    // Both ends are included: "RARE_" with {1, 3} adds RARE_1, RARE_2 and RARE_3.
    Options& filter(const char* group, Span span) {
        for (int n = span.min; n <= span.max; n++) filters.add(group + std::to_string(n));
        return *this;
    }
};

constexpr const char* kCriticals =
    "CRIRATE CRIRATEREDUCE CRIDAMAGERATE CRIDAMAGERATEREDUCE DAMAGEREDUCERATE DAMAGEREDUCERATEREDUCE SKILLPOWERRATE "
    "SKILLPOWERRATEREDUCE PENETRATIONREDUCE";

Options equipment(std::string_view type) {
    Options o(SortOrder::ASCENDING);
    // GAIN stands first and is therefore the sort that equipment lists begin with.
    o.sort("GAIN ENHANCE EQUIPTYPE PUBLIC BP RARE ENHANCEBONUS LIMIT EQUIPBUILD_0 EQUIPBUILD_1 HP")
        .sort("MP", Config::SORT_INIT_CHECK_NEED_MP)
        .sort("ATK MAG DEF MDEF AGI")
        .sort(kCriticals)
        .filter("EQUIPBUILD_0 EQUIPBUILD_1 EQUIPSTATE_0 EQUIPSTATE_1");
    // Whether the kind contains "isnt" decides which equipment types are asked for; saveKey
    // divides the kinds by the same test, so change both together.
    for (const auto& row : EquipTypeData::GetInstance()->GetDataInfo(type.find("isnt") != std::string_view::npos))
        o.filters.add("EQUIPTYPE_" + std::to_string(row->id));
    return o.filter("RARE_", Span::of(&EquipmentData::GetRareRange));
}

// Covers a whole family by its prefix as well as the two selectors, so a new kind beginning with
// "Equip_" gets equipment options without a branch of its own.
bool isEquipment(std::string_view type) {
    return type.starts_with("Equip_") ||
           isOneOf(type, {DisplayTypeData::EQUIP_SELECTOR, DisplayTypeData::EQUIP_SELECTOR_ISNT});
}

}  // namespace

SortNFilterOptions SortNFilterOptions::of(std::string_view type) {
    if (isEquipment(type)) return equipment(type);
    if (isOneOf(type, {DisplayTypeData::CARD, DisplayTypeData::CARD_SELECTOR}))
        return Options(SortOrder::DESCENDING)
            .sort("GAIN PUBLIC CHAR_ID BP RARE LIMIT LEVEL KIZUNA HP")
            .sort("MP", Config::SORT_INIT_CHECK_NEED_MP)
            .sort("ATK MAG DEF MDEF AGI")
            .sort(kCriticals)
            .sort("MOV", Config::SORT_INIT_CHECK_NEED_MOV)
            .filter("LIMIT_", limits())
            .filter("RARE_", cardRarities())
            .filter("ELEM_", elements())
            .filter("JOB_", jobs())
            .filter("FAVORITE_1 HASSKIN_1");
    if (type == DisplayTypeData::CARD_LIBRAARY)
        return Options(SortOrder::ASCENDING)
            .sort("PUBLIC CHAR_ID RARE HP")
            .sort("MP", Config::SORT_INIT_CHECK_NEED_MP_CARDLIBRARY)
            .sort("ATK MAG DEF MDEF AGI")
            .sort("MOV", Config::SORT_INIT_CHECK_NEED_MOV)
            .filter("LIMIT_", limits().withNotOwned())
            .filter("RARE_", cardRarities())
            .filter("JOB_", jobs())
            .filter("FAVORITE_1 HASSKIN_1");
    if (isOneOf(type, {DisplayTypeData::MEMORY_CARD, DisplayTypeData::MEMORY_CARD_SELECTOR,
                       DisplayTypeData::MEMORY_CARD_LIBRARY})) {
        // The library offers LIMIT_-1 for what is not owned, and has neither GAIN nor element
        // filters, so it begins with PUBLIC.
        const bool isLibrary = type == DisplayTypeData::MEMORY_CARD_LIBRARY;
        Options o(SortOrder::ASCENDING);
        o.sort("GAIN", !isLibrary)
            .sort("PUBLIC MEMORY_ID RARE LIMIT MEMORYLEVEL HP")
            .sort("MP", Config::SORT_INIT_CHECK_NEED_MP)
            .sort("ATK MAG DEF MDEF AGI")
            .filter("LIMIT_", isLibrary ? limits().withNotOwned() : limits())
            .filter("RARE_", kMemoryRarities);
        if (!isLibrary) o.filter("ELEM_", elements());
        return o.filter("FAVORITE_1");
    }
    if (type == DisplayTypeData::MOPUP_CARD)
        return Options(SortOrder::DESCENDING)
            .sort("GAIN PUBLIC CHAR_ID RARE LIMIT LEVEL KIZUNA")
            .filter("LIMIT_", limits())
            .filter("RARE_", cardRarities())
            .filter("FAVORITE_1");
    if (isOneOf(type, {DisplayTypeData::ITEM, DisplayTypeData::ITEM_KIZUNA}))
        return Options(SortOrder::DESCENDING)
            .sort("GAIN PUBLIC RARE USAGE AMOUNT TIME")
            .filter("RARE_", Span::of(&ItemData::GetRareRange));
    if (type == DisplayTypeData::ITEM_FRAGMENT)
        return Options(SortOrder::ASCENDING)
            .sort("GAIN PUBLIC CHAR_ID RARE AMOUNT")
            .filter("RARE_", kMemoryRarities)
            .filter("JOB_", jobs())
            .filter("CARDTYPE_", Span::of(&CardData::GetCardTypeRange));
    if (type == DisplayTypeData::ITEM_TITLE) return Options(SortOrder::ASCENDING).sort("PUBLIC RARE");
    if (type == DisplayTypeData::KNIGHT_MEMBER)
        return Options(SortOrder::DESCENDING).sort("POSITION LOGIN_TIME CONTRIBUTE JOIN_TIME ACCOUNT_LEVEL");
    if (type == DisplayTypeData::KNIGHT_SOCIAL)
        return Options(SortOrder::ASCENDING).sort("KNIGHT_DEFAULT LOGIN_TIME ACCOUNT_LEVEL");
    if (type == DisplayTypeData::SOCIAL)
        return Options(SortOrder::DESCENDING).sort("SOCIAL_DEFAULT LOGIN_TIME ACCOUNT_LEVEL");
    // An unknown kind gets empty lists and SortOrder::NONE.
    return {};
}

// A selector shares the key of its list, so a sort chosen in one is found in the other. Kinds not
// named here keep a key of their own.
std::string SortNFilterOptions::saveKey(std::string_view type) {
    std::string_view group = type;
    if (type == DisplayTypeData::CARD_SELECTOR) group = DisplayTypeData::CARD;
    if (type == DisplayTypeData::ITEM_KIZUNA) group = DisplayTypeData::ITEM;
    if (isEquipment(type))
        group = type.find("isnt") == std::string_view::npos ? DisplayTypeData::EQUIP_ISEQUIPMENT
                                                            : DisplayTypeData::EQUIP_ISNT_EQUIP;
    return "sortkey_" + std::string(group);
}
