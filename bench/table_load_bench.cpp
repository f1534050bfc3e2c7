// Static tables of the size that a grown game has: from the enciphered archive to all tables ready.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <ctime>

#include "bench/fresh.h"
#include "bench/rows.h"
#include "core/de_encode.h"
#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/archive/zip_writer.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/buff_data.h"
#include "masterdata/card_information.h"
#include "masterdata/char_event_data.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/expedition_data.h"
#include "masterdata/item_data.h"
#include "masterdata/master_data_manager.h"
#include "masterdata/reward_data.h"
#include "masterdata/skill_data.h"
#include "masterdata/task_data.h"
#include "masterdata/vip_curve_data.h"

namespace {

// The widest tables of the game, 12 to 120 columns each. Writes their archive and gives the size of their texts.
size_t writeArchive(const std::string& path) {
    const std::pair<const char*, const RecordInfo&> tables[] = {
        {"Card.json", CardData::Information::recordInfo()},
        {"Item.json", ItemData::Information::recordInfo()},
        {"Equipment.json", EquipmentData::Information::recordInfo()},
        {"Skill.json", SkillData::Information::recordInfo()},
        {"Buff.json", BuffData::Information::recordInfo()},
        {"Map/BattleArea.json", BattleAreaData::Information::recordInfo()},
        {"Task.json", TaskData::Information::recordInfo()},
        {"CharEvent.json", CharEventData::Information::recordInfo()},
        {"CharLines.json", CharLinesData::Information::recordInfo()},
        {"Expedition.json", ExpeditionData::Information::recordInfo()},
        {"VIPCurve.json", VIPCurveData::Information::recordInfo()},
        {"RewardPoint.json", RewardPointData::Information::recordInfo()},
        {"RewardRank.json", RewardRankData::Information::recordInfo()},
    };
    constexpr size_t kAllTexts = 40 << 20;
    Rows rows;
    ZipWriter zip(path);
    size_t texts = 0;
    for (const auto& [name, info] : tables) {
        const std::string json = rows.table(info, kAllTexts / std::size(tables));
        texts += json.size();
        zip.add(name, DeEncode::EncryptString(json, DeEncode::cryptKey, DeEncode::cryptIV), false);
    }
    zip.save();
    return texts;
}

double usedMilliseconds() { return double(std::clock()) * 1000 / CLOCKS_PER_SEC; }
double usedMemory() { return double(mallinfo2().uordblks + mallinfo2().hblkhd); }

struct Tables {
    Tables() {
        files::createFolder(LocalDatabase::dir());
        texts = writeArchive(archive = LocalDatabase::dir() + "local.zip");
    }
    void unpack() const {
        const ZipReader zip(archive);
        for (int i = 0; i < zip.count(); i++) zip.extract(i, LocalDatabase::dir());
    }
    // Gives the longest frame.
    double load() const {
        double longest = 0;
        Routine setup = MasterDataManager::instance->Setup();
        for (bool more = true; more;) {
            const double start = usedMilliseconds();
            more = setup.step();
            longest = std::max(longest, usedMilliseconds() - start);
        }
        return longest;
    }
    const Fresh fresh;
    std::string archive;
    size_t texts;
};

void loadAllTables(benchmark::State& state) {
    const Tables tables;
    double longestFrame = 1e9, memory = 0;  // of the fastest load
    for (auto _ : state) {
        resetAll();
        setLogHandler({});
        const double before = usedMemory();
        tables.unpack();
        longestFrame = std::min(longestFrame, tables.load());
        memory = usedMemory() - before;
    }
    state.counters["longest frame, ms (250)"] = longestFrame;
    state.counters["memory for each byte of text (3)"] = memory / double(tables.texts);
}

void lookUp(benchmark::State& state) {
    const Tables tables;
    tables.unpack();
    tables.load();
    const auto& items = ItemData::GetInstance()->GetTable();
    const auto& skills = SkillData::GetInstance()->GetTable();
    for (size_t i = 0; auto _ : state) {
        i += 7919;
        benchmark::DoNotOptimize(ItemData::GetInstance()->GetDataInfo(items[i % items.size()]->id));
        benchmark::DoNotOptimize(SkillData::GetInstance()->GetDataInfo(skills[i % skills.size()]->id));
    }
}

}  // namespace

BENCHMARK(loadAllTables)
    ->Name("40 MB of tables, from the archive to all ready (1,000 ms)")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3);
BENCHMARK(lookUp)->Name("two rows by their ids")->Unit(benchmark::kNanosecond);
