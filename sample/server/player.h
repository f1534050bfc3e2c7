#pragma once
#include <string>

#include "sample/server/lists.h"

// What the server knows of one account: a JSON object by the keys of the replies ("userdata", "item", "card" ...).
struct Player {
    using Data = JsonValue::Object;

    // `belongings` is what everybody starts with; "{id}" in it stands for the new account's id.
    static Player fresh(std::string id, const std::string& belongings, const Text& deviceID, const std::string& now);

    std::string id;  // the "seqID"
    Data data;
    // The last replies by the number of their request: a request that is repeated changes nothing twice.
    Map<Text, Text> answered;

    Text publicID() const { return data["userdata"]["publicID"].text(); }
    Data identity() const;  // what the device keeps

    Data profile() const { return objectOf(data.get("userdata")); }
    // Made when it is not there yet.
    JsonValue::Array list(std::string_view key) const;
    Data object(std::string_view key) const;

    // None when he has no such thing.
    Data card(std::string_view assetID) const;
    Data equipment(std::string_view assetID) const;
    std::string newAssetID() const;
};
