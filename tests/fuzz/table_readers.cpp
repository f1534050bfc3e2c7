/*
 * Feeds damaged master data tables to the code that loads them at a start. The readers are not
 * listed by hand: each entry of the sample world's table archive becomes one, with its deciphered
 * text as the example. An input is enciphered again, put in as the only table, loaded by the usual
 * setup, and then its rows are written out as JSON. The archive must therefore be in place before
 * the readers are made.
 */
#include "core/de_encode.h"
#include "core/language_loader.h"
#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/base/utf8.h"
#include "masterdata/banner_data.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/buff_data.h"
#include "masterdata/build_data.h"
#include "masterdata/card_data.h"
#include "masterdata/char_event_data.h"
#include "masterdata/char_gossip_data.h"
#include "masterdata/char_info_data.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_ability_data.h"
#include "masterdata/curve_data.h"
#include "masterdata/def_point_data.h"
#include "masterdata/equip_type_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/expedition_data.h"
#include "masterdata/helper_data.h"
#include "masterdata/invisible_button_data.h"
#include "masterdata/item_data.h"
#include "masterdata/knight_flag_data.h"
#include "masterdata/knight_job_data.h"
#include "masterdata/master_data_manager.h"
#include "masterdata/notification_data.h"
#include "masterdata/pvp_line_data.h"
#include "masterdata/qualification_data.h"
#include "masterdata/refine_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/skill_data.h"
#include "masterdata/tag_data.h"
#include "masterdata/task_data.h"
#include "masterdata/task_group_data.h"
#include "masterdata/tip_data.h"
#include "masterdata/vip_curve_data.h"
#include "tests/fuzz/reader.h"

namespace {

// Writing a row as JSON reads all that it offers, also values that are worked out only when asked
// for. The text itself is thrown away.
template <class... Table>
void writeRows() {
    (json::write(Table::GetInstance()->GetTable()), ...);
}

// Loads the table like at a start, with all others empty, and reads every value that its rows offer.
void readTable(const std::string& name, const std::string& input) {
    // The loader expects enciphered tables. Enciphering here lets the fuzzer change clear text,
    // where random changes would otherwise mostly fail at the cipher.
    LocalDatabase::AddTable(name, DeEncode::EncryptString(input, DeEncode::cryptKey, DeEncode::cryptIV));
    // Cuts the 4 characters of "Map/" and 5 at the end, together 9: "Map/ab.json" has 11
    // characters and leaves the 2 of "ab".
    if (name.starts_with("Map/")) MasterDataManager::instance->SetupMap(name.substr(4, name.size() - 9));
    // Setup does its work in steps, so it is stepped to its end here without running any frames.
    Routine setup = MasterDataManager::instance->Setup();
    while (setup.step()) {
    }
    // All of these are written whichever table was loaded, since rows of one table may be reached
    // through another.
    writeRows<BannerData, BattleAreaData, BattleMapData, BuffData, BuildData, CharEventData, CharGossipData,
              CharInfoData, CharLinesData, ConfigIntData, ConfigDoubleData, ConfigStringData, CurveAbilityData,
              CurveData, DefPointData, EquipTypeData, EquipmentData, ExpCurveData, ExpeditionData, HelperData,
              InvisibleButtonData, ItemData, KnightFlagData, ColorSettingData, KnightJobData, PvPLineData,
              QualificationData, RefineData, RewardPointData, RewardRankData, SkillData, TagData, TaskGroupData,
              TipData, VIPCurveData>();
}

}  // namespace

std::vector<Reader> tableReaders() {
    std::vector<Reader> readers;
    const ZipReader archive(world() + "/content/table/clientData.zip");
    for (int i = 0; i < archive.count(); i++) {
        const std::string name = archive.name(i);
        const Text table = DeEncode::Decrypt(textFromUtf8(archive.read(i)), DeEncode::cryptKey, DeEncode::cryptIV);
        // The name is copied into the lambda, which is called long after this loop has ended. It
        // also stands in the reader's own name, so a single table can be chosen on the command
        // line.
        readers.push_back({"table " + name, {table}, [name](const std::string& input) { readTable(name, input); }});
    }
    return readers;
}
