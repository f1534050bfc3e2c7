#pragma once
#include <string>

#include "engine/records/json_value.h"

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

// What the server knows of one account: a JSON object by the keys of the replies ("userdata", "item", "card" ...).
struct Player {
    using Data = JsonValue::Object;

    static Player fresh(std::string id, const Text& deviceID, const std::string& now);

    std::string id;  // the "seqID"
    Data data;
    // The last replies by the number of their request: a request that is repeated changes nothing twice.
    Map<Text, Text> answered;

    Text publicID() const { return data["userdata"]["publicID"].text(); }
    Data identity() const;  // what the device keeps
};
