/*
 * Checks how assets are found by bundle and name, and when the files shipped with the program come
 * before those in bundles. The tests write small zip files, open them as bundles and ask
 * FileManager for textures, icons, sounds, texts and pages. Pictures differ in width and sounds in
 * length, so that a result shows where it came from. The order of the sources is not the same for
 * each kind of asset.
 */
#include "core/file_manager.h"

#include <gtest/gtest.h>

#include "engine/archive/zip_writer.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/bundle/bundle.h"
#include "engine/bundle/text_asset.h"
#include "engine/draw/atlas.h"
#include "engine/files/temp_folder.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"
#include "tests/support/sounds.h"

namespace {

class FileManagerTest : public testing::Test {
protected:
    FileManagerTest() { resetAll(); }

    // Opens a bundle of these files, until the end of the test.
    void open(const std::string& name, std::initializer_list<std::pair<std::string, std::string>> files) {
        // Numbered files let a bundle have any name, and the count is unique as long as the list
        // only grows.
        const std::string path = folder / std::to_string(bundles.size());
        ZipWriter zip(path);
        for (const auto& [file, bytes] : files) zip.add(file, bytes);
        zip.save();
        bundles.push_back(std::make_unique<Bundle>(name, path));
    }
    void ship(const std::string& path, const std::string& bytes) {
        files::write(files::folders().shipped + "/" + path, bytes);
    }
    static std::string picture(int width) { return Pixels(width, 1).png(); }
    // Gives 0 for no texture, so that a miss fails the comparison and not the whole program.
    static int widthOf(const Shared<Texture>& texture) { return texture ? texture->width() : 0; }

    const TempFolder folder;
    // Bundles stay open while they are in this list. It is declared after the folder, so they are
    // closed before their files are removed.
    std::vector<std::unique_ptr<Bundle>> bundles;
};

}  // namespace

TEST_F(FileManagerTest, PathsAreCutAtTheirLastSlash) {
    const std::array<const char*, 3> cases[] = {
        {"c001", "", "c001"}, {"Chara/Face/C001", "chara/face", "C001"}, {"Sfx/", "sfx", ""}, {"", "", ""}};
    for (const auto& [path, expectedBundle, expectedAsset] : cases) {
        // The question marks show that both results are written, even when a part is empty.
        std::string bundle = "?", asset = "?";
        // Only the bundle is turned to lower case; the asset keeps its spelling. Without a slash
        // the whole path is the asset.
        FileManager::AnalysisPath(path, bundle, asset);
        EXPECT_EQ(bundle, expectedBundle) << path;
        EXPECT_EQ(asset, expectedAsset) << path;
    }
}

TEST_F(FileManagerTest, TexturesComeFromTheirBundleOrFromTheProgram) {
    ship("2D/Sky.png", picture(1));
    open("2d", {{"Sky.png", picture(2)}, {"Sea.png", picture(3)}});
    open("cardimage0", {{"hero.png", picture(4)}});
    open("bg", {{"hero.png", picture(5)}});
    open("chara", {{"hero.png", picture(6)}});
    EXPECT_EQ(widthOf(FileManager::LoadTexture("2D", "Sky")), 1) << "what ships counts first";
    EXPECT_EQ(widthOf(FileManager::LoadTexture("2D", "Sea")), 3);
    // A bare name is sought in the bundle of its kind: LoadTexture finds the hero in "cardimage0",
    // LoadBG finds it in "bg". A path such as "Chara/hero" names the bundle itself.
    EXPECT_EQ(widthOf(FileManager::LoadTexture("hero")), 4);
    EXPECT_EQ(widthOf(FileManager::LoadBG("hero")), 5);
    EXPECT_EQ(widthOf(FileManager::LoadBG("Chara/hero")), 6);
    for (const char* missing : {"", "nobody", "nowhere/hero"})
        EXPECT_FALSE(FileManager::LoadTexture(missing)) << missing;
}

TEST_F(FileManagerTest, IconsAreAskedForAgainUntilTheirBundleIsThere) {
    // A miss must not be remembered, or the icons would stay away after their bundle has arrived.
    EXPECT_FALSE(FileManager::LoadIcon("icon", "items"));
    open("icon",
         {{"items.atlas", R"({"sprites":[{"name":"gem","x":0,"y":0,"w":1,"h":1}]})"}, {"items.png", picture(1)}});
    const auto icons = FileManager::LoadIcon("icon/items");
    ASSERT_TRUE(icons && icons->find("gem"));
    bundles.clear();
    // A hit is remembered: the same atlas comes back although its bundle is closed, and both ways
    // of naming it lead to the same entry.
    EXPECT_EQ(FileManager::LoadIcon("icon", "items"), icons);
}

TEST_F(FileManagerTest, SoundsThatShipAreHeardBeforeAnyDownload) {
    ship("SFX/click.wav", soundFile(1));
    ship("BGM/lobby.wav", soundFile(60));
    EXPECT_EQ(FileManager::LoadSFX("click")->length, 1);
    EXPECT_EQ(FileManager::LoadBGM("lobby")->length, 60);
    open("sfx", {{"click.wav", soundFile(2)}});
    open("cv_pip", {{"voice-05.wav", soundFile(3)}});
    // Unlike with textures, a bundle comes before what ships: the click now lasts 2 seconds
    // instead of 1.
    EXPECT_EQ(FileManager::LoadSFX("click")->length, 2);
    EXPECT_EQ(FileManager::LoadSFX("click")->name, "click");
    EXPECT_EQ(FileManager::LoadVoice("cv_pip/voice-05")->length, 3);
    // Voices have no bundle to fall back on, so a name without one finds nothing.
    EXPECT_FALSE(FileManager::LoadVoice("voice-05"));
    EXPECT_FALSE(FileManager::LoadSFX("sfx", "miss"));
}

TEST_F(FileManagerTest, TextsHaveABundleForEachLanguage) {
    open("event_en", {{"intro.json", "hello"}});
    open("event", {{"intro.json", "default"}});
    EXPECT_EQ(FileManager::LoadTextAsset("intro", "en")->text, "hello");
    EXPECT_EQ(FileManager::LoadTextAsset("intro")->text, "default");
    // A language without a bundle gives nothing; the text of the plain "event" bundle does not
    // step in.
    EXPECT_FALSE(FileManager::LoadTextAsset("intro", "tc"));
    ship("StaticData/LangEmptyRedirect.json", R"([{"tag":"en","originalLang":["fr"]}])");
    resetAll();
    EXPECT_EQ(FileManager::LoadTextAsset("intro", "fr")->text, "hello") << "in the language that stands in";
}

TEST_F(FileManagerTest, APageOpensBelowItsParentInTheMiddle) {
    // The page has a position and scale of its own, to show that OpenUI sets them back to zero and
    // one.
    open("lobby_en", {{"page.xml", "<object name='page' position='9,9' scale='2,2,2'/>"}});
    Object& root = Object::make("root");
    for (const bool active : {false, true}) {
        const Ref<Object> page = FileManager::OpenUI("Lobby", "page", root, active, "en");
        ASSERT_TRUE(page);
        EXPECT_EQ(page->parent(), &root);
        EXPECT_EQ(page->active(), active);
        EXPECT_EQ(page->position(), Vec3());
        EXPECT_EQ(page->scale(), Vec3(1, 1, 1));
    }
    const LogCapture log;
    EXPECT_FALSE(FileManager::OpenUI("Lobby", "page", root, true, "tc"));
    EXPECT_FALSE(FileManager::OpenUI("Lobby", "page", nullptr, true, "en"));
    EXPECT_TRUE(log.contains("Load ui failed. (Lobby_page)"));
    EXPECT_TRUE(log.contains("Didn't know where UI put into."));
    // Still the two pages from the loop: the failed calls left nothing below the root.
    EXPECT_EQ(root.childCount(), 2);
}
