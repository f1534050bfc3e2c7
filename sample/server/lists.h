#pragma once
#include "engine/records/json_value.h"

// Lists and objects of JSON, as the server keeps everything.

// The value as a list or object, shared with it; none when it is something else.
inline JsonValue::Array listOf(const JsonValue& value) {
    const auto* list = value.as<JsonValue::Array>();
    return list ? *list : JsonValue::Array();
}
inline JsonValue::Object objectOf(const JsonValue& value) {
    const auto* object = value.as<JsonValue::Object>();
    return object ? *object : JsonValue::Object();
}
// Empty ones that are there, unlike none: only they can be shared and filled later.
inline JsonValue::Array newList() { return JsonValue::Array(std::vector<JsonValue>()); }
inline JsonValue::Object newObject() {
    JsonValue::Object object;
    object.clear();
    return object;
}

// For lists of things with an "id".
inline JsonValue::Object withID(const JsonValue::Array& list, int64_t id) {
    return objectOf(list.find([&](const JsonValue& thing) { return thing["id"].integer() == id; }));
}
inline int removeID(const JsonValue::Array& list, int64_t id) {
    return list.removeIf([&](const JsonValue& thing) { return thing["id"].integer() == id; });
}
inline bool holds(const JsonValue::Array& numbers, int64_t number) {
    return numbers.any([&](const JsonValue& other) { return other.integer() == number; });
}

// The newest comes first, and the oldest is forgotten.
inline void addToLog(const JsonValue::Array& log, JsonValue entry) {
    constexpr int kLogged = 50;
    log.insert(0, std::move(entry));
    while (log.count() > kLogged) log.removeAt(log.size() - 1);
}
