/*
 * Fills the static tables from the local database, in groups with a frame's pause between them.
 * Setup is a routine: it loads the language file first, then hands each named JSON text to the
 * SetDataInfo of its table class, and sets isSetupFinished at its end. Quests are left out of
 * Setup; SetupMap brings them in one map file at a time and notes the file's name in markMapName
 * of BattleMapData.
 */
#include "masterdata/master_data_manager.h"

#include "core/language_loader.h"
#include "core/local_database.h"
#include "engine/base/reset.h"
#include "masterdata/banner_data.h"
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

static MasterDataManager manager;
MasterDataManager* const MasterDataManager::instance = &manager;
// Assigns a fresh object in place, so the instance pointer stays good and IsSetup answers false
// again.
static const ResetStep reset([] { manager = MasterDataManager(); });

namespace {
template <class Table>
void load(const char* file) {
    try {
        Table::GetInstance()->SetDataInfo(LocalDatabase::GetTable(file));
    } catch (const FormatError& e) {
        // Puts the file name in front, as in "Item.json: ...", because the parser gets only the
        // text and cannot tell which table it was reading.
        throw FormatError(std::string(file) + ": " + e.what());
    }
}
}  // namespace

Routine MasterDataManager::Setup() {
    LanguageLoader::GetInstance()->InitLanguageFile(true);
    // Each pause gives control back with only part of the tables loaded, so code that runs
    // meanwhile must not count on the later ones.
    co_await Wait::frame();

    load<ConfigStringData>("ConfigString.json");
    load<ConfigIntData>("ConfigInt.json");
    load<ConfigDoubleData>("ConfigDouble.json");
    load<ExpCurveData>("ExpCurve.json");
    load<BannerData>("Banner.json");
    load<CardData>("Card.json");
    co_await Wait::frame();

    load<ItemData>("Item.json");
    load<QualificationData>("Qualification.json");
    load<EquipTypeData>("EquipType.json");
    load<EquipmentData>("Equipment.json");
    co_await Wait::frame();

    load<BuildData>("Build.json");
    load<RefineData>("Refine.json");
    load<SkillData>("Skill.json");
    co_await Wait::frame();

    load<BuffData>("Buff.json");
    co_await Wait::frame();

    load<BattleAreaData>("Map/BattleArea.json");
    load<DefPointData>("DefPoint.json");
    load<CurveData>("Curve.json");
    load<CurveAbilityData>("CurveAbility.json");
    load<VIPCurveData>("VIPCurve.json");
    load<TaskGroupData>("TaskGroup.json");
    load<TaskData>("Task.json");
    load<ExpeditionData>("Expedition.json");
    load<KnightFlagData>("KnightFlag.json");
    load<KnightJobData>("KnightJob.json");
    load<ColorSettingData>("ColorSetting.json");
    load<CharEventData>("CharEvent.json");
    load<CharGossipData>("CharGossip.json");
    load<CharInfoData>("CharInfo.json");
    load<CharLinesData>("CharLines.json");
    load<PvPLineData>("PvPLine.json");
    load<TipData>("Tips.json");
    load<RewardPointData>("RewardPoint.json");
    load<RewardRankData>("RewardRank.json");
    load<InvisibleButtonData>("InvisibleButton.json");
    load<HelperData>("Helper.json");
    load<NotificationData>("Notification.json");
    load<TagData>("Tag.json");
    BattleMapData::GetInstance()->markMapName = "";  // the quests in memory may be those of an older release
    // Reached only when every load above went through. An error earlier on leaves the flag as it
    // was and does not undo the tables already replaced.
    isSetupFinished = true;
}

// Takes the bare name: "m1" reads "Map/m1.json" and becomes the mark. Errors leave here without
// the file name that load adds.
void MasterDataManager::SetupMap(std::string_view fileName) {
    const Text text = LocalDatabase::GetTable("Map/" + std::string(fileName) + ".json");
    BattleMapData::GetInstance()->markMapName = fileName;
    BattleMapData::GetInstance()->SetDataInfo(text);
}
