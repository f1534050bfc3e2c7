#pragma once
#include <map>
#include <string>

#include "engine/records/json_value.h"

// The tables that players have, and beside them the server's own ("server/Shop"): rows of JSON, read when first asked
// for. Never change a row; whatever a player gets of it is a copy.
class Tables {
public:
    using Row = JsonValue::Object;

    // The folder of the content files. Without it all tables are empty.
    explicit Tables(std::string content) : content_(std::move(content)) {}

    const List<Row>& rows(const std::string& table);
    // None when there is no such row.
    Row find(const std::string& table, int64_t id, std::string_view key = "id");
    Row quest(int area, int quest);

    int config(std::string_view key, int otherwise);
    int level(int64_t experience, int curve);
    int experienceUpTo(int level, int curve);
    // The value at a place of a curve, or at the nearest place before it.
    int64_t curve(int64_t type, int64_t ordinal);

private:
    std::string read(const std::string& table) const;
    const std::map<int, int64_t>& steps(int curve);

    const std::string content_;
    std::map<std::string, List<Row>> tables_;
    std::map<int, std::map<int, int64_t>> steps_;  // by curve and level
    std::map<std::string, int, std::less<>> config_;
};

// The rewards in the numbered columns of a row: "id_gift1", "amount_gift1" ... for rewardsOf(row, "_gift{0}").
JsonValue::Array rewardsOf(const Tables::Row& row, std::string_view suffix, std::string_view prefix = "");
