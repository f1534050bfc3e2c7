/*
 * Tells from an id alone what kind of record it names, and fetches that record. The first lookup
 * builds a table of six id ranges from the integer configuration; the kind found there decides
 * which master table is asked. The base record also supplies what its kinds have in common:
 * captions in the current language, sort texts, and the numbered extra requirements that refining
 * costs draw on.
 */
#include "masterdata/serial_data_info.h"

#include <optional>

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/typed_text.h"
#include "engine/base/reset.h"
#include "engine/text/text_tools.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "masterdata/qualification_data.h"
#include "masterdata/skill_data.h"
#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_RECORD(SerialDataInfo)

std::string SerialDataInfo::GetName(const Shared<UserInfo>&) const {
    const std::string text = LanguageLoader::GetInstance()->GetCaption(name);
    const auto& player = ClientData::instance->myProfile;
    // The marker is filled from the client's own profile; until there is one, the text keeps the
    // marker.
    return player ? replaceAll(text, "<name>", typedText(player->name)) : text;
}

std::string SerialDataInfo::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }

std::string SerialDataInfo::GetSortUID(std::string_view sortType, int index, double& abilityValue) const {
    abilityValue = -1;
    const std::string pattern = Caption::Get("2_lobby_sort_format_8_8");
    // GAIN sorts by index first. The other types sort by order and then id, with the index only as
    // a suffix of four digits, such as _0012 for 12, to separate equal rows.
    if (sortType == "GAIN") return format(pattern, index, id);
    return format(pattern, order, id) + format("_{0:0000}", index);
}

SerialDataInfo::Type SerialDataInfo::GetDataType() const {
    // UNKNOWN also means not worked out yet, so an id outside all ranges is looked up again at
    // each call, while a known kind is kept.
    if (_dataType == Type::UNKNOWN) _dataType = GetDataTypeByID(id);
    return _dataType;
}

int SerialDataInfo::GetExtraRequireByCount(int extraItemCount) const {
    const int extras[] = {id_extraRequire1, id_extraRequire2, id_extraRequire3,
                          id_extraRequire4, id_extraRequire5, id_extraRequire6};
    // Counts from 1: a count of 2 reads id_extraRequire2. Counts of 0 or 7, and columns of 0 or
    // less, give -1, which refining takes as no item.
    if (extraItemCount < 1 || extraItemCount > 6) return -1;
    const int extra = extras[extraItemCount - 1];
    return extra > 0 ? extra : -1;
}

namespace {
using Type = SerialDataInfo::Type;
struct KindOfIds {
    Type type;
    const char* key;
    SerialDataInfo::Range range;
};
std::optional<std::array<KindOfIds, 6>> dataTypeTable;
// Once this step runs, the next lookup builds the ranges from the configuration again.
const ResetStep reset([] { dataTypeTable = std::nullopt; });
}  // namespace

void SerialDataInfo::InitializeDataRange() {
    if (dataTypeTable) return;
    dataTypeTable = {{{Type::CARD, "Card"},
                      {Type::ITEM, "Item"},
                      {Type::QUALIFY, "Qualify"},
                      {Type::EQUIPMENT, "Equip"},
                      {Type::SKILL, "Skill"},
                      {Type::BUFF, "Buff"}}};
    const auto config = [](const std::string& key) { return ConfigIntData::GetInstance()->GetConfig(key); };
    const int unit = config("serialRange");
    for (KindOfIds& kind : *dataTypeTable) {
        // The start is counted in units, the length in single ids. With a unit of 1000, an index
        // of 2 and a length of 500, the range holds 2000 to 2499.
        kind.range.start = unit * config(std::string("serialIndex") + kind.key);
        kind.range.end = kind.range.start + config(std::string("serialRange") + kind.key);
    }
}

SerialDataInfo::Range SerialDataInfo::GetDataTypeRange(Type type) {
    InitializeDataRange();
    for (const KindOfIds& kind : *dataTypeTable)
        if (kind.type == type) return kind.range;
    // Kinds without an entry, such as TASK or SHOP, get the range 0 to 0, which holds no id.
    return {};
}

SerialDataInfo::Type SerialDataInfo::GetDataTypeByID(int ID) {
    InitializeDataRange();
    // The first range that holds the id wins, so ranges must not overlap if the order of the table
    // is not to matter.
    for (const KindOfIds& kind : *dataTypeTable)
        if (kind.range.holds(ID)) return kind.type;
    return Type::UNKNOWN;
}

Shared<SerialDataInfo> SerialDataInfo::GetDataInfoByID(int ID) {
    switch (GetDataTypeByID(ID)) {
        case Type::CARD: return CardData::GetInstance()->GetDataInfo(ID);
        case Type::ITEM: return ItemData::GetInstance()->GetDataInfo(ID);
        case Type::EQUIPMENT: return EquipmentData::GetInstance()->GetDataInfo(ID);
        case Type::QUALIFY: return QualificationData::GetInstance()->GetDataInfo(ID);
        case Type::SKILL: return SkillData::GetInstance()->GetDataInfo(ID);
        // Ids of buffs have a range but no case above, so they give none, just like unknown ids.
        default: return nullptr;
    }
}
