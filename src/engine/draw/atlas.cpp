/*
 * Reads a JSON table into sprites and joins them with their texture in an atlas that finds them by
 * name. Rows are checked one by one on the way, and a single bad row fails the whole table. load
 * turns such errors into a log line and nullptr.
 */
#include "engine/draw/atlas.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/records/record.h"

namespace {
struct SpriteRow {
    RECORD(SpriteRow)
    FIELD(Text, name);
    FIELD(float, x) = 0;
    FIELD(float, y) = 0;
    FIELD(float, w) = 0;
    FIELD(float, h) = 0;
    FIELD(List<float>, border);
};
struct AtlasTable {
    RECORD(AtlasTable)
    FIELD(List<Shared<SpriteRow>>, sprites);
};
DEFINE_RECORD(SpriteRow)
DEFINE_RECORD(AtlasTable)

Sprite spriteOf(const SpriteRow& row) {
    // Written as a negation so that NaN is refused too.
    if (!(row.w > 0 && row.h > 0)) throw FormatError("the sprite \"" + row.name + "\" has no size");
    Sprite sprite{row.name, {row.x, row.y, row.w, row.h}, {}};
    // A border with other than four numbers is ignored, which leaves all edges at 0.
    if (const auto& b = row.border; b.size() == 4) sprite.border = {b[0], b[1], b[2], b[3]};
    return sprite;
}
}  // namespace

// byName_ points into sprites_, and its keys view the names there. The atlas therefore takes a
// copy of the list, which must not change afterwards.
Atlas::Atlas(Shared<Texture> texture, List<Sprite> sprites) : texture_(std::move(texture)), sprites_(sprites.copy()) {
    // Of several sprites with the same name the first one is found; the others remain in the list.
    for (const Sprite& s : sprites_.items()) byName_.try_emplace(s.name, &s);
}

Shared<Atlas> Atlas::load(std::string picture, const std::string& table, std::string_view name) {
    return load(Texture::load(std::move(picture), name), table, name);
}

Shared<Atlas> Atlas::load(const Shared<Texture>& texture, const std::string& table, std::string_view name) {
    // A picture that failed to load ends here, without a further log line.
    if (!texture) return nullptr;
    try {
        List<Sprite> sprites;
        for (const auto& row : json::read<AtlasTable>(table).sprites) sprites.add(spriteOf(*row));
        auto atlas = New<Atlas>(texture, sprites);
        atlas->name = name;
        return atlas;
    } catch (const GameError& e) {
        logError("atlas \"" + std::string(name) + "\": " + e.what());
        return nullptr;
    }
}

const Sprite* Atlas::find(std::string_view name) const {
    const auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
}
