#pragma once
#include <string>

#include "engine/records/json_value.h"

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
