#include "engine/files/files.h"
#include "engine/records/json.h"
#include "sample/world/packer.h"

namespace fs = std::filesystem;
using Object = JsonValue::Object;
using Array = JsonValue::Array;

static JsonValue inLanguage(const JsonValue& value, const std::string& tag) {
    if (const Array* const list = value.as<Array>()) {
        Array own = kEmpty;
        for (const JsonValue& item : *list) own.add(inLanguage(item, tag));
        return own;
    }
    const Object* const object = value.as<Object>();
    if (!object) return value;
    if (object->contains(tag)) return object->get(tag);
    Object own = kEmpty;
    for (const auto& [key, part] : *object) own.set(key, inLanguage(part, tag));
    return own;
}

// Stories are written once, with {"en": ..., "tc": ...} for each text, and without the names of cards that speak; the
// game wants a script for each language.
void WorldPacker::packStories() const {
    Map<int, JsonValue> cards = kEmpty;
    for (const JsonValue& card : json::read<Array>(files::read((sample / "tables/Card.json").string())))
        cards.set(int(card["id"].integer()), card["name"]);
    for (const auto& file : fs::directory_iterator(sample / "stories")) {
        const auto nodes = json::read<Array>(files::read(file.path().string()));
        for (const JsonValue& node : nodes)
            if (const Object& parts = *node.as<Object>(); parts.contains("faceID") && !parts.contains("name"))
                parts.set("name", cards.get(int(parts.get("faceID").integer())));
        for (const std::string tag : {"en", "tc"}) {
            const fs::path folder = out / "stories" / ("event_" + tag);
            fs::create_directories(folder);
            files::write((folder / file.path().filename()).string(), json::write(inLanguage(nodes, tag)));
        }
    }
}
