#include "engine/records/json.h"
#include "engine/records/record_info.h"

namespace {
// By way of JSON's own conversions: members are read by name in few places, never per frame.
JsonValue valueOf(const RecordInfo& info, const void* record, std::string_view name) {
    const Field* field = info.find(name);
    if (!field) return nullptr;
    struct Found {
        const Field& field;
        std::string json;
    } found{*field, ""};
    const void* place = static_cast<const char*>(record) + field->offset;
    const Visit take = [](void* c, const void*, const void* value) {
        auto& f = *static_cast<Found*>(c);
        json::write(*f.field.type, value, f.json);
    };
    if (field->access)
        field->access->get(place, &found, take);
    else
        take(&found, nullptr, place);
    return json::read<JsonValue>(found.json);
}
}  // namespace

namespace member {

Text getText(const RecordInfo& info, const void* record, std::string_view name, Text otherwise) {
    const JsonValue value = valueOf(info, record, name);
    return value.isNone() ? std::move(otherwise) : value.text();
}

int getInt(const RecordInfo& info, const void* record, std::string_view name, int otherwise) {
    const int64_t value = valueOf(info, record, name).integer(otherwise);
    return value < INT32_MIN || value > INT32_MAX ? otherwise : int(value);
}

bool getBool(const RecordInfo& info, const void* record, std::string_view name, bool otherwise) {
    return valueOf(info, record, name).boolean(otherwise);
}

}  // namespace member
