#include "sample/server/tables.h"

#include "core/de_encode.h"
#include "engine/archive/zip_reader.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

std::string Tables::read(const std::string& table) const {
    if (table.starts_with("server/")) return files::read(content_ + "/../" + table + ".json");
    const ZipReader archive(content_ + "/table/clientData.zip");
    const int entry = archive.find(table + ".json");
    return entry < 0 ? "[]" : DeEncode::Decrypt(archive.read(entry), DeEncode::cryptKey, DeEncode::cryptIV);
}

const List<Tables::Row>& Tables::rows(const std::string& table) {
    const auto found = tables_.find(table);
    if (found != tables_.end()) return found->second;
    return tables_[table] = content_.empty() ? List<Row>() : json::read<List<Row>>(read(table));
}

Tables::Row Tables::find(const std::string& table, int64_t id, std::string_view key) {
    return rows(table).find([&](const Row& row) { return row.get(key).integer() == id; });
}

Tables::Row Tables::quest(int area, int quest) {
    const std::string map = find("Map/BattleArea", area).get("mapName").text();
    if (map.empty()) return nullptr;
    return rows("Map/" + map).find([&](const Row& row) {
        return row.get("areaID").integer() == area && row.get("questID").integer() == quest;
    });
}

int Tables::config(std::string_view key, int otherwise) {
    if (config_.empty())
        for (const Row& row : rows("ConfigInt"))
            config_.emplace(row.get("key").text(), int(row.get("content").integer()));
    const auto found = config_.find(key);
    return found == config_.end() ? otherwise : found->second;
}

const std::map<int, int64_t>& Tables::steps(int curve) {
    if (steps_.empty())
        for (const Row& step : rows("ExpCurve"))
            steps_[int(step.get("curve").integer())][int(step.get("level").integer())] =
                step.get("totalExperience").integer();
    return steps_[curve];
}

int Tables::level(int64_t experience, int curve) {
    const auto& all = steps(curve);
    int level = all.empty() ? 1 : all.begin()->first;
    for (const auto& [step, total] : all)
        if (total <= experience) level = std::max(level, step + 1);
    return level;
}

int Tables::experienceUpTo(int level, int curve) {
    const auto& all = steps(curve);
    const auto found = all.find(level);
    return found == all.end() ? 0 : int(found->second);
}

int64_t Tables::curve(int64_t type, int64_t ordinal) {
    Row nearest;
    for (const Row& step : rows("Curve"))
        if (step.get("type").integer() == type && step.get("ordinal").integer() <= ordinal &&
            (nearest == nullptr || step.get("ordinal").integer() > nearest.get("ordinal").integer()))
            nearest = step;
    return nearest.get("param").integer();
}

JsonValue::Array rewardsOf(const Tables::Row& row, std::string_view suffix, std::string_view prefix) {
    JsonValue::Array rewards;
    rewards.clear();
    const int most = suffix.find("{0}") == suffix.npos ? 1 : 20;
    for (int number = 1; number <= most; number++) {
        const std::string end = replaceAll(std::string(suffix), "{0}", toText(number));
        const auto column = [&](const char* name) { return row.get(std::string(prefix) + name + end); };
        if (column("id").integer() <= 0 || column("amount").integer() <= 0) continue;
        JsonValue::Object reward;
        for (const char* name : {"id", "rare", "limit", "buildID", "buildID_suffix", "amount"})
            if (!column(name).isNone()) reward.set(name, column(name).integer());
        rewards.add(reward);
    }
    return rewards;
}
