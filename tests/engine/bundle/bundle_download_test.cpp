/*
 * Downloads a bundle from a local web server and checks what is kept, fetched again or refused.
 * The version is the MD5 of the bundle's bytes and serves both as the check and as part of the
 * cache path. The server counts its requests, which shows whether a download came from the cache.
 */
#include "engine/bundle/bundle_download.h"

#include <gtest/gtest.h>

#include <atomic>

#include "engine/archive/zip_writer.h"
#include "engine/bundle/bundle_cache.h"
#include "engine/bundle/text_asset.h"
#include "engine/crypto/hash.h"
#include "engine/files/temp_folder.h"
#include "engine/web/transfers.h"
#include "sample/server/web_server.h"

class BundleDownloads : public testing::Test {
protected:
    BundleDownloads() {
        ZipWriter zip(folder / "made");
        zip.add("Story.txt", "story");
        zip.save();
        bytes = files::read(folder / "made");
        hash = md5(bytes);
    }
    // Nothing arrives by itself: the loop has to call deliver until the download is done. The name
    // contains "../", which must still give a usable place in the cache.
    BundleDownload fetch(const std::string& address, std::string_view version) {
        BundleDownload download("../One", address, version);
        while (!download.done()) {
            Transfers::sleep(0.001);
            Transfers::deliver();
        }
        return download;
    }

    const TempFolder folder;
    std::string bytes, hash;
    std::atomic<int> asked = 0;
    // The server is declared last and therefore destroyed first, while the members that its
    // handler uses still exist.
    const WebServer server{[this](const WebServer::Request& request) -> WebServer::Reply {
        asked++;
        if (request.target == "/one") return {200, bytes};
        if (request.target == "/broken") return {200, "no bundle"};
        return {404, "missing"};
    }};
};

TEST_F(BundleDownloads, AVersionIsFetchedOnce) {
    for (int i = 0; i < 2; i++) {
        const auto download = fetch(server.address() + "/one", hash);
        ASSERT_TRUE(download.bundle()) << download.error();
        EXPECT_EQ(download.bundle()->load<TextAsset>("Story")->text, "story");
    }
    EXPECT_EQ(asked, 1);
    // A cached file that no longer fits its version is fetched again instead of being opened.
    files::write(bundleCache::path("../One", hash), "damaged on disk");
    EXPECT_TRUE(fetch(server.address() + "/one", hash).bundle());
    EXPECT_EQ(asked, 2);
    EXPECT_TRUE(bundleCache::clear());
    EXPECT_TRUE(fetch(server.address() + "/one", hash).bundle());
    EXPECT_EQ(asked, 3);
}

TEST_F(BundleDownloads, EndWithABundleAnErrorOrNeither) {
    const struct {
        std::string address, version;
        bool bundle, error;
    } cases[] = {{server.address() + "/one", "", true, false},
                 {server.address() + "/one", std::string(32, '0'), false, false},
                 {server.address() + "/broken", "", false, false},
                 {server.address() + "/missing", hash, false, true},
                 {"file://" + (folder / "made") + "?R=17", hash, true, false},
                 {folder / "nowhere", hash, false, true}};
    for (const auto& c : cases) {
        const auto download = fetch(c.address, c.version);
        EXPECT_EQ(bool(download.bundle()), c.bundle) << c.address;
        EXPECT_EQ(!download.error().empty(), c.error) << c.address;
    }
}
