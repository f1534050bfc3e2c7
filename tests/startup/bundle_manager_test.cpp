/*
 * Checks which bundles are downloaded, kept, opened and closed. One group runs the whole update
 * against the sample world's server and compares the requests it received; start() plays a fresh
 * program there, while the files on the device stay. The other builds tiny bundles in a folder, to
 * follow variants, dependencies and the counting of users. BundleManager keeps its state in
 * statics, so both begin with resetAll().
 */
#include "startup/bundle_manager.h"

#include <filesystem>

#include "engine/archive/zip_writer.h"
#include "engine/base/reset.h"
#include "engine/bundle/bundle.h"
#include "engine/bundle/bundle_cache.h"
#include "engine/bundle/manifest.h"
#include "engine/bundle/text_asset.h"
#include "engine/crypto/hash.h"
#include "engine/records/json.h"
#include "startup/bundle_load_operation.h"
#include "tests/support/online.h"

// The sample world's bundles, from its content server.
class BundleUpdateTest : public OnlineTest {
protected:
    // What the download screen does, on a program that has just started.
    void start() {
        // The order matters: the manifest has to be there before sizes can be counted, and the
        // sizes are fetched before the bundles. The number of earlier requests is noted first, so
        // that fetched() can leave them out.
        resetAll();
        asked = server.files().size();
        BundleManager::SetSourceBundleURL(server.address() + "/");
        const auto request = BundleManager::Initialize();
        EXPECT_TRUE(player::waitFor([&] { return request->done(); }));
        play(BundleManager::FileSizeFetch());
        play(BundleManager::PrepareAllBundles());
    }
    // Since the last start, without the manifest and the list.
    std::vector<std::string> fetched() const {
        // Keeps order and repeats, so a bundle that was asked for twice shows up twice.
        std::vector<std::string> files = server.files();
        files.erase(files.begin(), files.begin() + ptrdiff_t(asked));
        std::erase(files, "/android/android");
        std::erase(files, "/android/filelist");
        return files;
    }
    size_t asked = 0;
};

TEST_F(BundleUpdateTest, FetchesOnceWhatThePackageLacks) {
    start();
    const List<Text>& all = BundleManager::m_BundleManifest->bundles();
    std::vector<std::string> missing;
    int64_t size = 0;
    for (const Text& name : all) {
        EXPECT_TRUE(Bundle::find(name)) << name;
        // A hash in the local manifest means that the package brings this bundle, so it should not
        // be requested.
        if (BundleManager::m_LocalBundleManifest->hash(name) != nullptr) continue;
        missing.push_back("/android/" + name);
        size += int64_t(std::filesystem::file_size(worldFolder() + "/content/android/" + name));
    }
    EXPECT_FALSE(missing.empty());
    // Equal lists mean one request for each missing bundle, in the order of the manifest.
    EXPECT_EQ(fetched(), missing);
    EXPECT_EQ(BundleManager::needToUpdateFileCount, int(missing.size()));
    EXPECT_EQ(BundleManager::needToUpdateFileSize, size);
    EXPECT_EQ(BundleManager::DownloadingMax, all.count());
    // Counts from 0, so it stops at the index of the last bundle.
    EXPECT_EQ(BundleManager::DownloadingCurrent, all.count() - 1);

    // resetAll() forgets the state in memory but not the stored files, so nothing is left to
    // fetch.
    start();
    EXPECT_FALSE(BundleManager::hasFailed());
    EXPECT_TRUE(fetched().empty());
    EXPECT_EQ(BundleManager::needToUpdateFileCount, 0);
}

TEST_F(BundleUpdateTest, WhatAReleaseNoLongerHasLeavesTheDevice) {
    const std::string lastYears = bundleCache::path("festival", md5("lanterns"));
    // Stored under a hash that the current manifest does not give for this name, as if an earlier
    // release had left it.
    bundleCache::store("festival", md5("lanterns"), "lanterns");
    start();
    EXPECT_FALSE(files::exists(lastYears));
    start();
    EXPECT_TRUE(fetched().empty()) << "the others stay";
}

TEST_F(BundleUpdateTest, TheServersBundleStandsInForADamagedOneOfThePackage) {
    const std::string package = folder / "package";
    std::filesystem::copy(worldFolder() + "/shipped", package, std::filesystem::copy_options::recursive);
    // Only the content is spoilt. The package's manifest still lists the icon, so the damage is
    // noticed on opening it, and the server's copy is fetched once.
    files::write(package + "/android/icon", "half a bundle");
    files::folders().shipped = package;
    start();
    EXPECT_TRUE(Bundle::find("icon"));
    EXPECT_EQ(std::ranges::count(fetched(), "/android/icon"), 1);
}

TEST_F(BundleUpdateTest, SendsAgainWhatFailedAndGivesUpAfterSomePasses) {
    // Two broken replies are survived and three are not, so a bundle gets three passes. A lost
    // file list does not stop the bundles, but the next start counts files to update again.
    const struct {
        const char* fault;
        bool succeeds;
        bool asksAgain;  // at the next start, since the list of the last whole download is not known
    } cases[] = {{"half@/android/figures", true, false},     {"broken@/android/figures*2", true, false},
                 {"broken@/android/figures*3", false, true}, {"status=404@/android/figures*0", false, true},
                 {"half@/android/filelist", true, true},     {"broken@/android/filelist", true, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.fault);
        // Each case starts with nothing downloaded, or the bundles of the last one would hide the
        // fault.
        files::remove(files::folders().persistent);
        server.faults.add(c.fault);
        start();
        EXPECT_EQ(!BundleManager::hasFailed(), c.succeeds);
        EXPECT_EQ(Bundle::find("figures") != nullptr, c.succeeds);
        server.faults.clear();
        start();
        EXPECT_FALSE(BundleManager::hasFailed());
        EXPECT_EQ(BundleManager::needToUpdateFileCount > 0, c.asksAgain);
    }
}

TEST_F(BundleUpdateTest, AServerCannotNameAFolderOfTheDevice) {
    files::createFolder(folder / "android");
    ZipWriter zip(folder / "android/android");
    // The manifest itself is well formed, so that the failure comes from the kind of address and
    // not from the content.
    zip.add("manifest.manifest", md5("") + " icon\n");
    zip.save();
    for (const std::string& scheme : {"", "file://"}) {
        BundleManager::SetSourceBundleURL(scheme + folder.path + "/");
        const auto request = BundleManager::Initialize();
        EXPECT_TRUE(player::waitFor([&] { return request->done(); }));
        EXPECT_TRUE(BundleManager::hasFailed()) << scheme;
    }
}

TEST_F(BundleUpdateTest, AManifestThatCannotBeReadIsAskedForAgain) {
    for (const char* fault : {"half@/android/android", "broken@/android/android", "status=500@/android/android"}) {
        SCOPED_TRACE(fault);
        // Only between faults: the second Initialize() has to recover from the first without a
        // reset.
        resetAll();
        BundleManager::SetSourceBundleURL(server.address() + "/");
        server.faults.add(fault);
        for (const bool succeeds : {false, true}) {
            const auto request = BundleManager::Initialize();
            EXPECT_TRUE(player::waitFor([&] { return request->done(); }));
            EXPECT_EQ(BundleManager::isInitDone(), succeeds);
            EXPECT_EQ(BundleManager::hasFailed(), !succeeds);
        }
    }
}

// Small bundles in a folder that stands for the content server.
class BundleManagerTest : public testing::Test {
protected:
    BundleManagerTest() {
        resetAll();
        // Each line is a name followed by the bundles it needs. "page icon ui" needs icon and one
        // of the variants ui.sd and ui.hd, and the manifest names ui without saying which.
        for (const char* line : {"ui.sd", "ui.hd", "icon", "page icon ui", "page2 icon"}) publish(line);
        ZipWriter zip(folder / "android/android");
        zip.add("manifest.manifest", manifest);
        zip.save();
        // Set directly, since SetSourceBundleURL() does not accept a folder, as the test of the
        // device's folders shows.
        BundleManager::m_BaseDownloadingURL = folder / "android/";
        const auto request = BundleManager::Initialize();
        EXPECT_TRUE(player::waitFor([&] { return request->done(); }));
    }
    ~BundleManagerTest() override { resetAll(); }

    void publish(const std::string& line) {
        // Without a blank find() gives npos, and substr() then takes the whole line as the name.
        const std::string name = line.substr(0, line.find(' ')), path = folder / "android/" + name;
        files::createFolder(folder / "android");
        ZipWriter zip(path);
        zip.add("name.txt", name);
        zip.add("hall.xml", "<object name='hall'/>");
        zip.save();
        // The hash is taken from the finished archive, so the bundle must be saved first.
        manifest += md5(files::read(path)) + " " + line + "\n";
    }
    // Stricter than Bundle::find(): a bundle may be loaded and still give no assets while
    // something it needs is lacking.
    static bool isOpen(const char* bundle) { return BundleManager::GetAsset<TextAsset>(bundle, "name") != nullptr; }

    const TempFolder folder;
    std::string manifest;
};

TEST_F(BundleManagerTest, ABundleIsOpenAsLongAsSomebodyNeedsIt) {
    // page is asked for twice and page2 once, so page closes at its second UnloadBundle(). Both
    // need icon, which has to outlive page for the sake of page2.
    BundleManager::LoadBundle("page", false);
    BundleManager::LoadBundle("page2", false);
    player::frames(1);
    BundleManager::LoadBundle("page", false);
    EXPECT_TRUE(isOpen("page") && isOpen("page2") && isOpen("ui.sd")) << "the first variant, where none is preferred";
    EXPECT_FALSE(isOpen("ui.hd"));
    BundleManager::UnloadBundle("page");
    EXPECT_TRUE(isOpen("page"));
    BundleManager::UnloadBundle("page");
    EXPECT_FALSE(isOpen("page"));
    BundleManager::UnloadAllBundles();
    // "android" is the bundle of the manifest, which goes too.
    for (const char* name : {"page2", "icon", "ui.sd", "android"}) EXPECT_FALSE(Bundle::find(name)) << name;
}

TEST_F(BundleManagerTest, ABundleWithoutWhatItNeedsGivesNoAssets) {
    files::remove(folder / "android/icon");
    // Chosen before loading, so that ui becomes ui.hd instead of the first variant.
    BundleManager::m_ActiveVariants.add("hd");
    BundleManager::LoadBundle("page", false);
    player::frames(1);
    // page itself was loaded, but without icon it gives nothing out.
    EXPECT_TRUE(Bundle::find("page"));
    EXPECT_FALSE(isOpen("page"));
    EXPECT_TRUE(isOpen("ui.hd"));
    // It is closed all the same.
    BundleManager::UnloadBundle("page");
    EXPECT_FALSE(Bundle::find("page") || Bundle::find("ui.hd"));
}

TEST_F(BundleManagerTest, AssetsAndScenesCanBeAskedForBeforeTheirBundleIsThere) {
    // Asked for as plain "ui", which leads to ui.sd here, as the text of the asset shows.
    const auto text = BundleManager::LoadAssetAsync("ui", "name", assetType<TextAsset>);
    // A bundle that does not exist must still finish, with a null asset, or its caller would wait
    // for ever.
    const auto missing = BundleManager::LoadAssetAsync("nowhere", "name", assetType<TextAsset>);
    const auto level = BundleManager::LoadLevelAsync("icon", "hall", true);
    EXPECT_FALSE(text->done() || missing->done() || level->done());
    EXPECT_TRUE(player::waitFor([&] { return text->done() && missing->done() && level->done(); }));
    EXPECT_EQ(text->GetAsset<TextAsset>()->text, "ui.sd");
    // The asset is there but of another type, so the answer is null.
    EXPECT_FALSE(text->GetAsset<Manifest>());
    EXPECT_FALSE(missing->GetAsset<TextAsset>());
    EXPECT_EQ(Scene::open().back()->name(), "hall");
}

TEST(BundleSize, IsToldInTheLargestUnitThatFits) {
    // Units change at each 1024: 1023 stays in bytes and 1536 is 1.5 KB. TB is the largest, so 5 *
    // 1024 TB is told as 5120 TB.
    const std::pair<int64_t, const char*> cases[] = {
        {0, "0 B"},        {1023, "1023 B"},       {1024, "1 KB"},        {1536, "1.5 KB"},
        {1048576, "1 MB"}, {1610612736, "1.5 GB"}, {5ll << 50, "5120 TB"}};
    for (const auto& [bytes, text] : cases) EXPECT_EQ(BundleManager::GetSizeText(bytes), text);
}
