/*
 * Loads a figure's file into SkeletonData. The loader reads the JSON into FigureFile, fetches the
 * atlas of the same name, and turns sprite names into texture parts and areas. check() comes last,
 * when layers and animations are filled in, so a figure with a broken link between layers fails at
 * loading and not while it is drawn.
 */
#include "engine/figure/skeleton_data.h"

#include <algorithm>

#include "engine/base/empty.h"
#include "engine/base/error.h"
#include "engine/bundle/asset_source.h"
#include "engine/bundle/find_asset.h"
#include "engine/draw/atlas.h"
#include "engine/motion/clip_record.h"
#include "engine/records/json.h"

namespace {

struct FigureFile {
    struct Layer {
        RECORD(Layer)
        FIELD(Text, name);
        FIELD(float, x) = 0;
        FIELD(float, y) = 0;
        FIELD(Text, on);
        FIELD(bool, hidden) = false;
    };
    struct Picture {
        RECORD(Picture)
        FIELD(Text, sprite);
        FIELD(float, x) = 0;  // the lower left corner
        FIELD(float, y) = 0;
    };
    RECORD(FigureFile)
    FIELD(float, scale) = 1;
    FIELD(List<Shared<Layer>>, layers);
    FIELD(Map<Text, Map<Text, Shared<Picture>>>, skins);
    FIELD(Map<Text, Shared<ClipRecord>>, animations);

    // The part is in fractions of the sheet, the area in units. A sprite of 100 by 40 pixels at
    // (200,100) in a sheet of 1000 by 400 gives the part 0.2, 0.25, 0.1, 0.1 and, at scale 2.5, an
    // area of 250 by 100. The picture's x and y are units already and are not scaled.
    FigurePicture picture(const Atlas& atlas, const Picture& p) const {
        const Sprite* const sprite = atlas.find(p.sprite);
        if (!sprite) throw FormatError("its atlas has no \"" + p.sprite + "\"");
        const auto& [x, y, w, h] = sprite->rect;
        const Vec2 sheet = atlas.texture()->size();
        return {
            atlas.texture(), {x / sheet.x, y / sheet.y, w / sheet.x, h / sheet.y}, {p.x, p.y, w * scale, h * scale}};
    }
};
DEFINE_RECORD(FigureFile::Layer)
DEFINE_RECORD(FigureFile::Picture)
DEFINE_RECORD(FigureFile)

// Everything that is named is there, and no layer goes along with itself.
void check(const SkeletonData& data) {
    // Climbs from each layer to what carries it. Among three layers a chain has at most two links,
    // so going on past three steps means a circle. An unknown carrier raises its error in layer().
    for (const FigureLayer& layer : data.layers) {
        size_t steps = 0;
        for (Text on = layer.on; !on.empty(); on = data.layers[data.layer(on)].on)
            if (++steps > data.layers.size()) throw FormatError("\"" + layer.name + "\" hangs on itself");
    }
    // Called only for its error, so that Figure::play() finds each layer that a curve names.
    for (const auto& [name, clip] : data.animations)
        for (const MotionCurve& curve : clip->curves)
            if (!curve.object.empty()) data.layer(curve.object);
}

const AssetLoader<SkeletonData> loader({"figure"}, [](AssetFile file) {
    const auto read = json::read<Shared<FigureFile>>(file.bytes);
    const auto atlas = file.source.load<Atlas>(file.name);
    if (!read || !atlas) throw FormatError("the figure is empty or has no atlas");
    const auto data = New<SkeletonData>();
    data->name = file.name;
    // The file's order is kept: it decides what covers what, and poses are numbered by it.
    for (const auto& l : read->layers) data->layers.push_back({l->name, {l->x, l->y}, l->on, l->hidden});
    for (const auto& [name, pictures] : read->skins) {
        FigureSkin skin = kEmpty;
        for (const auto& [layer, picture] : pictures) skin.set(layer, read->picture(*atlas, *picture));
        data->skins.set(name, skin);
    }
    for (const auto& [name, clip] : read->animations) data->animations.set(name, clip->clip(name));
    check(*data);
    return data;
});

}  // namespace

// With equal names the first one counts. The number fits layers; in a list of poses it is one
// higher.
size_t SkeletonData::layer(std::string_view name) const {
    const auto found = std::ranges::find_if(layers, [&](const FigureLayer& l) { return l.name == name; });
    if (found == layers.end()) throw FormatError("the figure has no layer \"" + std::string(name) + "\"");
    return size_t(found - layers.begin());
}

void SkeletonData::prepare() {
    if (skins.empty()) return;
    for (const auto& [layer, picture] : skins.entry(0).second) picture.texture->prepare();
}

Shared<SkeletonData> SkeletonData::byName(std::string_view path) { return findAsset<SkeletonData>(path); }
