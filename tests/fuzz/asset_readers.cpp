/*
 * Feeds damaged asset files through the same loading that whole ones take, then uses whatever
 * still loads. For each input a OneFile stands in as the source and hands the bytes to the loader
 * of one asset type. Either the load fails and the log must name the file, or the asset goes to a
 * function that walks through its contents. The examples come mostly from the sample world.
 */
#include "engine/base/log.h"
#include "engine/bundle/asset_source.h"
#include "engine/bundle/manifest.h"
#include "engine/draw/atlas.h"
#include "engine/figure/skeleton_data.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/motion/animation_clip.h"
#include "engine/scene/world.h"
#include "engine/sound/audio_clip.h"
#include "engine/template/template.h"
#include "tests/fuzz/reader.h"

namespace {

// Holds one damaged file, and a whole picture for those that need one.
class OneFile : public AssetSource {
public:
    // Keeps only a reference to the bytes, so the input must outlive the source. In reader() the
    // source is a temporary that is gone before the asset is used.
    OneFile(std::string ending, const std::string& bytes)
        : AssetSource("fuzzer", true), ending_(std::move(ending)), bytes_(bytes) {}

    std::vector<std::string> files() const override { return {"fuzzed"}; }

protected:
    // The damaged ending is tried first, because for the picture reader it is ".png" itself. An
    // atlas, by contrast, gets its damaged text here and a whole 4 by 4 picture for its image.
    Text read(const std::string& file) const override {
        if (file.ends_with(ending_)) return bytes_;
        return file.ends_with(".png") ? Text(Pixels(4, 4).png()) : Text();
    }

private:
    const std::string ending_;
    const std::string& bytes_;
};

template <class T>
Reader reader(const char* name, const char* ending, std::vector<std::string> examples, void (*use)(const T&)) {
    return {name, std::move(examples), [ending, use](const std::string& input) {
                // Must exist before the load, or the message about a broken asset would not be
                // caught.
                const LogCapture log;
                const auto asset = OneFile(ending, input).load<T>("fuzzed");
                if (asset) return use(*asset);
                expect(log.contains("fuzzed"), "a broken asset is not named");
            }};
}

void useAtlas(const Atlas& atlas) {
    for (const Sprite& sprite : atlas.sprites()) expect(atlas.find(sprite.name), "a sprite is not found by its name");
}

// Asks before the start, at it, halfway, at the end and far beyond it. The values do not matter,
// only that each call returns.
void useClip(const AnimationClip& clip) {
    for (const MotionCurve& curve : clip.curves)
        for (const float at : {-1.f, 0.f, clip.seconds / 2, clip.seconds, 1e9f}) curve.at(at);
}

void useFigure(const SkeletonData& figure) {
    for (const auto& [name, clip] : figure.animations) useClip(*clip);
}

void useManifest(const Manifest& manifest) {
    for (const Text& bundle : manifest.bundles())
        expect(manifest.hash(bundle) != nullptr, "a bundle is not found by its name"), manifest.dependencies(bundle);
    manifest.bundlesWithVariant();
}

// Three frames let the new screen run before the world is cleared for the next input.
void useTemplate(const Template& screen) {
    screen.make();
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    World::clear();
}

// The .jpg files are served under the ending ".png" too, so the fuzzer starts from both formats.
std::vector<std::string> pictures() {
    std::vector<std::string> pictures = worldFiles("shipped", ".jpg");
    pictures.push_back(Pixels(5, 3).png());
    return pictures;
}

}  // namespace

// The asset type is written out in each row, since it cannot be deduced from a lambda; once it is
// known, the lambda turns into the plain function pointer that reader() takes.
std::vector<Reader> assetReaders() {
    return {
        reader<Texture>("png picture", ".png", pictures(), [](const Texture& t) { t.pixels(); }),
        reader<Atlas>("atlas", ".atlas", worldFiles("shipped", ".atlas"), useAtlas),
        reader<AudioClip>("ogg sound", ".ogg", worldFiles("shipped", ".ogg"), [](const AudioClip&) {}),
        reader<AnimationClip>("clip", ".clip",
                              {R"({"seconds":2,"loops":true,"events":[{"at":0.4,"name":"A.b","text":"3"}],
                                  "curves":{"door/left.x":[[0,0],[0.5,120]],"alpha":[[0,0],[1,1]]}})"},
                              useClip),
        reader<SkeletonData>("figure", ".figure", worldFiles("shipped", ".figure"), useFigure),
        reader<Manifest>("manifest", ".manifest", {"0123 icon\n4567 bg/a.hd icon\n"}, useManifest),
        reader<Template>("template", ".xml", worldFiles("shipped", ".xml"), useTemplate),
    };
}
