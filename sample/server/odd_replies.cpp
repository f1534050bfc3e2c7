#include "sample/server/odd_replies.h"

#include "engine/records/json.h"
#include "sample/server/lists.h"

// In the range of its kind, where no row is.
static int64_t unknownID(int64_t id) { return id / 1000 * 1000 + 977; }

// The one most like it, with an identity of its own.
static JsonValue twinOf(const JsonValue& thing) {
    const auto twin = objectOf(thing).copy();
    twin.set("id", unknownID(thing["id"].integer()));
    for (const char* name : {"assetID", "uuid"})
        if (twin.contains(name)) twin.set(name, "strange_" + thing[name].text());
    return twin;
}

static bool isThing(const JsonValue& value) { return value["id"].integer() > 0; }

// So that teams and sets of gear have one of them.
static void nameTwin(JsonValue& reference) {
    if (!reference.text().empty()) reference = "strange_" + reference.text();
}

static void addStrangers(const JsonValue& value) {
    const auto list = listOf(value);
    for (const JsonValue& entry : list.copy()) {
        addStrangers(entry);
        if (isThing(entry)) list.add(twinOf(entry));
    }
    const auto object = objectOf(value);
    for (const Text& key : object.keys()) {
        const JsonValue& part = object[key];
        addStrangers(part);
        if (isThing(part) && part["assetID"].text() == key) object.set("strange_" + key, twinOf(part));
        if (key == "member" && !listOf(part).empty()) nameTwin(listOf(part).items().back());
        if (const auto worn = objectOf(part); key == "reference" && worn.size() > 2) nameTwin(worn[worn.keys()[0]]);
    }
}

std::string withStrangers(const std::string& json) {
    if (!json.starts_with('{')) return json;
    const auto reply = json::read<JsonValue>(json);
    addStrangers(reply);
    return json::write(reply);
}

static void collect(const JsonValue& value, std::vector<JsonValue*>& places) {
    if (const auto list = listOf(value); !list.empty())
        for (JsonValue& entry : list.items()) places.push_back(&entry), collect(entry, places);
    const auto object = objectOf(value);
    for (const Text& key : object.keys()) places.push_back(&object[key]), collect(object[key], places);
}

std::vector<JsonValue*> valuesIn(const JsonValue& value) {
    std::vector<JsonValue*> places;
    collect(value, places);
    return places;
}

std::string withOddValue(const std::string& json, unsigned number) {
    if (!json.starts_with('{')) return json;
    const auto reply = json::read<JsonValue>(json);
    const std::vector<JsonValue*> places = valuesIn(reply);
    const JsonValue odd[] = {"2024/13/45\n", -7, 2.5, newList(), JsonValue::Object{{"x", 1}}, JsonValue()};
    if (!places.empty()) *places[number * 7919u % places.size()] = odd[number % std::size(odd)];
    return json::write(reply);
}
