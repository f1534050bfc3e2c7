/*
 * Loads assets from a small bundle, from the shipped folder and through requests, and reads
 * manifests. A bundle is a zip whose entries are found by name and type, the type deciding which
 * file extension counts. Loaded assets are shared, stay alive while someone holds them and can
 * outlast their bundle. Lookups that find nothing give an empty result, while a malformed manifest
 * throws.
 */
#include <gtest/gtest.h>

#include "engine/archive/zip_writer.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/bundle/asset_request.h"
#include "engine/bundle/bundle.h"
#include "engine/bundle/find_asset.h"
#include "engine/bundle/manifest.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"
#include "engine/files/temp_folder.h"

namespace {

struct Frame {
    Shared<TextAsset> picture;
};
// Ties the extension "frame" to the type Frame. The loader fetches its picture from the same
// source under the same name, so hero.frame brings hero.txt along and one asset holds another.
const AssetLoader<Frame> frameLoader({"frame"}, [](AssetFile file) {
    if (file.bytes != "frame") throw FormatError("expected a frame");
    return New<Frame>(file.source.load<TextAsset>(file.name));
});

class Assets : public testing::Test {
protected:
    Assets() {
        ZipWriter zip(folder / "bundle");
        for (const auto& [name, bytes] : std::initializer_list<std::pair<const char*, const char*>>{
                 {"Story.txt", "story"}, {"hero.frame", "frame"}, {"hero.txt", "of hero"}, {"bad.frame", "?"}})
            zip.add(name, bytes);
        zip.save();
    }
    const TempFolder folder;
};

}  // namespace

TEST_F(Assets, AreFoundByExactNameAndType) {
    const Bundle bundle("Event/One", folder / "bundle");
    EXPECT_EQ(bundle.load<TextAsset>("Story")->text, "story");
    // Both types share the name "hero", and the frame holds the very object that a direct load
    // returns, not a second copy.
    EXPECT_EQ(bundle.load<Frame>("hero")->picture, bundle.load<TextAsset>("hero"));
    for (const char* name : {"story", "", "Story.txt", "missing"}) EXPECT_FALSE(bundle.load<TextAsset>(name)) << name;
    EXPECT_FALSE(bundle.load<Frame>("Story"));
    // A type without a loader is an error, unlike a name that is not found.
    EXPECT_THROW(bundle.load<int>("Story"), GameError);
}

TEST_F(Assets, ABrokenOneIsReportedOnce) {
    const Bundle bundle("one", folder / "bundle");
    const LogCapture log;
    // The failure is remembered, so the second load gives nothing again without another line in
    // the log.
    for (int i = 0; i < 2; i++) EXPECT_FALSE(bundle.load<Frame>("bad"));
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "bundle one: cannot load bad.frame: expected a frame");
}

TEST_F(Assets, OutliveTheirBundleAndAreReleasedWhenUnused) {
    auto bundle = std::make_unique<Bundle>("one", folder / "bundle");
    const auto story = bundle->load<TextAsset>("Story");
    // Weak pointers do not keep the frame alive. Its picture is held only by the frame, so one
    // call to releaseUnused has to free both, while story is still held and stays the same object.
    const std::weak_ptr<Frame> frame = bundle->load<Frame>("hero").ptr();
    const std::weak_ptr<TextAsset> picture = frame.lock()->picture.ptr();
    AssetSource::releaseUnused();
    EXPECT_TRUE(frame.expired());
    EXPECT_TRUE(picture.expired());
    EXPECT_EQ(bundle->load<TextAsset>("Story"), story);
    bundle.reset();
    EXPECT_EQ(story->text, "story");
}

TEST_F(Assets, OpenBundlesAreFoundWhateverTheCaseOfTheirName) {
    auto older = std::make_unique<Bundle>("Event/One", folder / "bundle");
    const Bundle newer("event/one", folder / "bundle");
    // Both names are equal apart from case. Closing the older bundle must not take the newer one
    // out of the lookup.
    older.reset();
    EXPECT_EQ(Bundle::find("EVENT/one"), &newer);
    EXPECT_EQ(findAsset<TextAsset>("event/One/Story")->text, "story");
    EXPECT_FALSE(findAsset<TextAsset>("event/two/Story"));
    // A path must name the bundle too; open bundles are not searched for a bare asset name.
    EXPECT_FALSE(findAsset<TextAsset>("Story"));
}

TEST_F(Assets, ShippedResourcesIgnoreTheCaseOfThePath) {
    // The first three bytes are the UTF-8 byte order mark, which must not become part of the text.
    files::write(files::folders().shipped + "/StaticData/Captions.json", "\xEF\xBB\xBF{}");
    files::write(files::folders().shipped + "/Video/Op.mp4", "");
    EXPECT_EQ(shippedResources()->load<TextAsset>("staticdata/captions")->text, "{}");
    EXPECT_EQ(findAsset<TextAsset>("StaticData/Captions"), findAsset<TextAsset>("staticData/captions"));
    EXPECT_EQ(shippedFile("video/op.mp4"), files::folders().shipped + "/Video/Op.mp4");
    // shippedFile wants the extension, whereas assets are asked for without it.
    EXPECT_TRUE(shippedFile("video/op") == nullptr);
}

TEST_F(Assets, RequestsAreAnsweredInALaterFrame) {
    const auto bundle = New<Bundle>("one", folder / "bundle");
    const auto story = AssetRequest::start(bundle, assetType<TextAsset>, "Story");
    const auto missing = AssetRequest::start(bundle, assetType<TextAsset>, "missing");
    // Nobody keeps this request, and dropping it must not disturb the delivery of the others.
    AssetRequest::start(bundle, assetType<TextAsset>, "given up");
    EXPECT_FALSE(story->done());
    while (!missing->done()) AssetRequest::deliver();
    EXPECT_EQ(story->asset<TextAsset>()->text, "story");
    EXPECT_FALSE(story->asset<Frame>());
    EXPECT_FALSE(missing->asset<TextAsset>());
}

TEST(Manifest, KeepsTheOrderAndKnowsVariants) {
    const std::string one(32, '1'), two(32, '2');
    // Each line holds a hash, a name and the names it depends on; blank lines and carriage returns
    // do no harm. What follows the dot in "ui.hd" is its variant, and "ui" alone is not known.
    const Manifest manifest(two + " ui.hd shared/Fonts icons\r\n\n" + one + " shared/Fonts\n" + one + " icons\n");
    EXPECT_EQ(manifest.bundles().items(), (std::vector<Text>{"ui.hd", "shared/Fonts", "icons"}));
    EXPECT_EQ(manifest.bundlesWithVariant().items(), std::vector<Text>{"ui.hd"});
    EXPECT_EQ(manifest.hash("UI.hd"), two);
    EXPECT_EQ(manifest.dependencies("ui.hd").items(), (std::vector<Text>{"shared/Fonts", "icons"}));
    EXPECT_TRUE(manifest.dependencies("icons").empty());
    EXPECT_TRUE(manifest.hash("ui") == nullptr);
}

TEST(Manifest, RefusesWhatIsNoHashOrName) {
    const std::string hash(32, 'a');
    // Refused are text that is no hash, a hash without a name, one that is too short, and names
    // that climb out of the folder or start at the root. The good first line shows that the error
    // counts lines from 1.
    for (const std::string& text :
         {std::string("<html>"), hash, std::string("abc icons"), hash + " ../icons", hash + " icons /etc"}) {
        try {
            const Manifest manifest(hash + " fine\n" + text);
            ADD_FAILURE() << text;
        } catch (const FormatError& e) {
            EXPECT_TRUE(std::string(e.what()).starts_with("line 2: ")) << e.what();
        }
    }
}
