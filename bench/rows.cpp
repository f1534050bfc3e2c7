/*
 * Writes JSON for any record by walking its fields: table() strings rows together, row() writes
 * one object, and value() picks a text by the kind of the type, going back to row() for nested
 * records. All choices come from one generator with a fixed seed, so a new Rows makes the same
 * text again.
 */
#include "bench/rows.h"

std::string Rows::table(const RecordInfo& info, size_t bytes) {
    std::string json = "[";
    while (json.size() < bytes) {
        row(info, json);
        json += ',';
        id_++;
    }
    // Turns the last comma into the closing bracket, which needs at least one row, so bytes must
    // be more than 1.
    json.back() = ']';
    return json;
}

void Rows::quoted(std::string& to, int words) {
    static const char* const some[] = {"lantern ", "moon", "_icon", "燈籠", "harbour ", "04", "霧", "ember "};
    to += '"';
    for (int i = 0; i < words; i++) to += some[chance(8)];
    to += '"';
}

void Rows::row(const RecordInfo& info, std::string& to) {
    to += '{';
    for (const Field& field : info.fields()) {
        (to += '"').append(field.key()) += "\":";
        // Only table() raises the number, so nested records carry the id of their outer row.
        if (field.key() == "id")
            to += std::to_string(id_);
        else
            value(*field.type, to);
        to += ',';
    }
    // The last comma becomes the brace, so a record needs at least one field.
    to.back() = '}';
}

void Rows::value(const Type& type, std::string& to) {
    // Texts in a map have 4 to 11 words.
    const auto words = [&] { type.item->kind == Kind::Text ? quoted(to, 4 + chance(8)) : value(*type.item, to); };
    switch (type.kind) {
        case Kind::Bool: to += chance(2) ? "true" : "false"; return;
        case Kind::Float:
        case Kind::Double: to += "0." + std::to_string(chance(100)); return;
        case Kind::Text: quoted(to, chance(2) * 3); return;
        case Kind::TextMap:
            to += "{\"en\":", words();
            to += ",\"tc\":", words();
            to += '}';
            return;
        case Kind::List:
            to += '[';
            // Either empty or three items; i counts down, so 3 and 2 are followed by a comma and 1
            // is not.
            for (int i = chance(2) * 3; i > 0; i--) value(*type.item, to), to += i > 1 ? "," : "";
            to += ']';
            return;
        case Kind::Shared: row(type.item->record(), to); return;
        case Kind::Record: row(type.record(), to); return;
        case Kind::Parsed: to += "\"2024/05/09 12:00:00\""; return;
        // Two numbers in three are 0.
        default: to += std::to_string(chance(3) ? 0 : chance(100000)); return;
    }
}
