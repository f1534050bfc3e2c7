// Static tables of the size that a grown game has: from the enciphered archive to all tables ready.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "core/de_encode.h"
#include "core/local_database.h"
#include "engine/archive/zip_reader.h"
#include "engine/archive/zip_writer.h"
#include "engine/base/log.h"
#include "engine/files/files.h"
#include "engine/random/subtractive_random.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/buff_data.h"
#include "masterdata/card_information.h"
#include "masterdata/char_event_data.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/expedition_data.h"
#include "masterdata/item_data.h"
#include "masterdata/master_data_manager.h"
#include "masterdata/refine_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/skill_data.h"
#include "masterdata/task_data.h"
#include "masterdata/vip_curve_data.h"

namespace {

// Writes made-up rows of any record: all columns, as exported tables have them.
class Rows {
public:
    std::string table(const RecordInfo& info, size_t bytes) {
        std::string json = "[";
        while (json.size() < bytes) {
            row(info, json);
            json += ',';
            id_++;
        }
        json.back() = ']';
        return json;
    }

private:
    int chance(int sides) { return random_.next(sides); }
    void quoted(std::string& to, int words) {
        static const char* const some[] = {"lantern ", "moon", "_icon", "燈籠", "harbour ", "04", "霧", "ember "};
        to += '"';
        for (int i = 0; i < words; i++) to += some[chance(8)];
        to += '"';
    }
    void row(const RecordInfo& info, std::string& to) {
        to += '{';
        for (const Field& field : info.fields()) {
            (to += '"').append(field.key()) += "\":";
            if (field.key() == "id")
                to += std::to_string(id_);
            else
                value(*field.type, to);
            to += ',';
        }
        to.back() = '}';
    }
    void value(const Type& type, std::string& to) {
        switch (type.kind) {
            case Kind::Bool:
                to += chance(2) ? "true" : "false";
                return;
            case Kind::Float:
            case Kind::Double:
                to += "0." + std::to_string(chance(100));
                return;
            case Kind::Text:
                quoted(to, chance(2) * 3);
                return;
            case Kind::TextMap:
                to += "{\"en\":";
                type.item->kind == Kind::Text ? quoted(to, 4 + chance(8)) : value(*type.item, to);
                to += ",\"tc\":";
                type.item->kind == Kind::Text ? quoted(to, 4 + chance(8)) : value(*type.item, to);
                to += '}';
                return;
            case Kind::List:
                to += '[';
                for (int i = chance(2) * 3; i > 0; i--) value(*type.item, to), to += i > 1 ? "," : "";
                to += ']';
                return;
            case Kind::Shared:
                row(type.item->record(), to);
                return;
            case Kind::Record:
                row(type.record(), to);
                return;
            default:
                to += std::to_string(chance(3) ? 0 : chance(100000));
                return;
        }
    }
    SubtractiveRandom random_{7};
    int id_ = 1;
};

size_t writeArchive(const std::string& path) {
    const std::pair<const char*, const RecordInfo&> tables[] = {
        {"Item.json", ItemData::Information::recordInfo()},
        {"Buff.json", BuffData::Information::recordInfo()},
        {"Map/BattleArea.json", BattleAreaData::Information::recordInfo()},
        {"VIPCurve.json", VIPCurveData::Information::recordInfo()},
        {"Expedition.json", ExpeditionData::Information::recordInfo()},
        {"CharEvent.json", CharEventData::Information::recordInfo()},
        {"CharLines.json", CharLinesData::Information::recordInfo()},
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

double milliseconds(auto since) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since).count();
}

void loadAllTables(benchmark::State& state) {
    setLogHandler({});
    files::folders().persistent = "/tmp/client-bench";
    files::createFolder(LocalDatabase::dir());
    const std::string archive = LocalDatabase::dir() + "local.zip";
    const double texts = double(writeArchive(archive));
    double longestFrame = 0, unpacking = 0, memory = 0;
    for (auto _ : state) {
        const double before = double(mallinfo2().uordblks + mallinfo2().hblkhd);
        const auto start = std::chrono::steady_clock::now();
        const ZipReader zip(archive);
        for (int i = 0; i < zip.count(); i++) zip.extract(i, LocalDatabase::dir());
        unpacking = milliseconds(start);
        Routine setup = MasterDataManager::instance->Setup();
        for (bool more = true; more;) {
            const auto frame = std::chrono::steady_clock::now();
            more = setup.step();
            longestFrame = std::max(longestFrame, milliseconds(frame));
        }
        if (memory == 0) memory = double(mallinfo2().uordblks + mallinfo2().hblkhd) - before;
    }
    state.counters["unpacking_ms"] = unpacking;
    state.counters["longest_frame_ms"] = longestFrame;
    state.counters["memory_per_text"] = memory / texts;
    files::remove("/tmp/client-bench");
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
