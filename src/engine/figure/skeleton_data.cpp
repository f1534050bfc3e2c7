#include "engine/figure/skeleton_data.h"

#include "engine/base/empty.h"
#include "engine/base/error.h"
#include "engine/bundle/asset_source.h"
#include "engine/bundle/find_asset.h"
#include "engine/motion/clip_record.h"
#include "engine/records/json.h"

namespace {

struct FigureFile {
    RECORD(FigureFile)
    FIELD(List<Text>, layers);
    FIELD(Map<Text, Map<Text, Text>>, skins);  // names of pictures in the same source
    FIELD(Map<Text, Shared<ClipRecord>>, animations);
};
DEFINE_RECORD(FigureFile)

const AssetLoader<SkeletonData> loader({"figure"}, [](AssetFile file) {
    const auto read = json::read<Shared<FigureFile>>(file.bytes);
    if (!read) throw FormatError("the figure is empty");
    const auto data = New<SkeletonData>();
    data->name = file.name;
    data->layers = read->layers;
    for (const auto& [name, pictures] : read->skins) {
        FigureSkin skin = kEmpty;
        for (const auto& [layer, picture] : pictures) skin.set(layer, file.source.load<Texture>(picture));
        data->skins.set(name, skin);
    }
    for (const auto& [name, clip] : read->animations) data->animations.set(name, clip->clip(name));
    return data;
});

}  // namespace

void SkeletonData::prepare() {
    if (skins.empty()) return;
    for (const auto& [layer, picture] : skins.entry(0).second)
        if (picture) picture->prepare();
}

Shared<SkeletonData> SkeletonData::byName(std::string_view path) { return findAsset<SkeletonData>(path); }
