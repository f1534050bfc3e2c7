/*
 * Checks how pictures from the web reach a widget: from memory, from a file on the device or from
 * a local server that notes each address it is asked for. The tests request a picture, let frames
 * pass until the manager is done and then compare the texture's width, which tells the pictures
 * apart. The noted addresses show whether the network was used at all.
 */
#include "core/download_img_manager.h"

#include <gtest/gtest.h>

#include <mutex>

#include "engine/text/characters.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_texture.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "sample/server/web_server.h"
#include "tests/support/captions.h"
#include "tests/support/player.h"

namespace {

// "/en/7.png" is a picture 7 pixels wide, and so is "/en/7%20wide.png"; other languages have none, and "/text" is no
// picture.
class WebPictures : public testing::Test {
protected:
    // The server is a member and therefore already runs here; its address takes the place of
    // "[cdn]" in the requests.
    WebPictures() {
        ClientData::instance->clientInfo = New<APIData::ClientInfo>();
        ClientData::instance->clientInfo->CDNDomain = server.address();
    }
    ~WebPictures() override { ClientData::instance->clientInfo = nullptr; }

    WebServer::Reply answer(const std::string& target) {
        const std::lock_guard guard(lock);
        asked += target + " ";
        if (target == "/text") return {200, "no picture"};
        if (!target.starts_with("/en/")) return {404, ""};
        // stoi stops at the first character that is no digit, so "7.png" and "7%20wide.png" both
        // give 7.
        return {200, Pixels(std::stoi(target.substr(4)), 1).png()};
    }
    // Empties the record, so that a check sees only what was asked since the one before.
    std::string takeAsked() {
        const std::lock_guard guard(lock);
        return std::exchange(asked, "");
    }
    static UITexture& widget() {
        auto& widget = Object::make("picture").add<UITexture>();
        // A width of 1 afterwards means that no new picture arrived.
        widget.mainTexture(New<Texture>(1, 1));
        return widget;
    }
    // The loading sign has to show right after the request, even for a picture in memory, and to
    // be gone once the download has ended.
    static int fetch(UITexture& widget, const std::string& url, bool needCache = false) {
        auto& sprite = Object::make("loading").add<UIWidget>();
        DownloadImgManager::GetInstance()->DownloadImg(url, widget, sprite, needCache);
        EXPECT_TRUE(sprite.object().active());
        EXPECT_TRUE(player::waitFor([&] { return !DownloadImgManager::GetInstance()->IsDownloading(widget); }));
        EXPECT_FALSE(sprite.object().active());
        return widget.mainTexture()->width();
    }

    const CaptionWorld world;
    // Guards the record, which the server's callback and the test both use. It is declared before
    // the server and so outlives it.
    std::mutex lock;
    std::string asked;
    const WebServer server{[this](const WebServer::Request& request) { return answer(request.target); }};
};

}  // namespace

TEST_F(WebPictures, AreKeptOnTheDeviceAndOnRequestInMemory) {
    UITexture& picture = widget();
    EXPECT_EQ(fetch(picture, "[cdn]/en/7.png"), 7);
    EXPECT_EQ(picture.object().name(), "7.png");
    // This comes from the file, so only one request is noted, and the last argument also puts the
    // picture into memory.
    EXPECT_EQ(fetch(widget(), "[cdn]/en/7.png", true), 7);
    EXPECT_EQ(takeAsked(), "/en/7.png ");

    // Files are named by the hash of the full address, after "[cdn]" has been replaced.
    const std::string file = DownloadImgManager::GetBannerPath() + toText(textHash(server.address() + "/en/7.png"));
    files::write(file, "half a pic");
    EXPECT_EQ(fetch(widget(), "[cdn]/en/7.png"), 7) << "from memory";
    EXPECT_EQ(takeAsked(), "");
    // With the memory emptied the damaged file is read at last, found unusable and downloaded
    // anew.
    DownloadImgManager::GetInstance()->GetBannerList().clear();
    EXPECT_EQ(fetch(widget(), "[cdn]/en/7.png"), 7);
    EXPECT_EQ(takeAsked(), "/en/7.png ") << "in place of the damaged file";
    EXPECT_EQ(files::read(file), Pixels(7, 1).png());

    EXPECT_EQ(fetch(widget(), "[cdn]/en/7 wide.png"), 7) << "addresses may hold blanks";
    EXPECT_EQ(takeAsked(), "/en/7%20wide.png ");
}

TEST_F(WebPictures, DamagedFilesGoEvenWithoutAConnection) {
    const std::string file = DownloadImgManager::GetBannerPath() + toText(textHash(server.address() + "/text"));
    files::write(file, "half a pic");
    // The server's answer is no picture either, so the widget keeps its own and the bad file is
    // deleted without a successor.
    EXPECT_EQ(fetch(widget(), "[cdn]/text"), 1);
    EXPECT_FALSE(files::exists(file));
}

TEST_F(WebPictures, FallBackToTheLanguageThatStandsIn) {
    chooseLanguage("fr");
    EXPECT_EQ(fetch(widget(), "[cdn]/[lang]/7.png"), 7);
    // Only after "fr" has failed is the address built again with "en".
    EXPECT_EQ(takeAsked(), "/fr/7.png /en/7.png ");
    EXPECT_EQ(fetch(widget(), "[cdn]/[lang]x/7.png"), 1) << "keeps its picture";
    EXPECT_EQ(takeAsked(), "/frx/7.png /enx/7.png ");
    EXPECT_EQ(fetch(widget(), "[cdn]/text"), 1);
    EXPECT_FALSE(files::exists(DownloadImgManager::GetBannerPath() + toText(textHash(server.address() + "/text"))));
}

TEST_F(WebPictures, RowsThatAreScrolledPastHoldNobodyUp) {
    const auto manager = DownloadImgManager::GetInstance();
    UITexture& row = widget();
    auto& sprite = Object::make("loading").add<UIWidget>();
    // 39 requests for one widget, as when a list is scrolled quickly. Those that are overtaken
    // before their turn are dropped, so number 20 is not even asked for.
    for (int i = 2; i <= 40; i++) manager->DownloadImg(format("[cdn]/en/{0}.png", i), row, sprite);
    EXPECT_TRUE(player::waitFor([&] {
        const bool isThere = row.mainTexture()->width() == 40;
        // The sign must stay until the final picture is there, not vanish with an overtaken one.
        EXPECT_NE(sprite.object().active(), isThere);
        return isThere;
    }));
    EXPECT_EQ(takeAsked().find("/en/20.png"), std::string::npos);
}

TEST_F(WebPictures, OnlyTheLatestRequestOfAWidgetIsShown) {
    const auto manager = DownloadImgManager::GetInstance();
    UITexture& row = widget();
    Object& closed = Object::make("closed");
    manager->DownloadImg("[cdn]/[lang]/7.png", row);
    manager->DownloadImg("[cdn]/[lang]/8.png", closed.add<UITexture>());
    chooseLanguage("fr");
    manager->DownloadImg("[cdn]/[lang]/5.png", row);
    chooseLanguage("en");
    manager->DownloadImg("[cdn]/en/9.png", row);
    // The widget goes away while its picture is still on its way, which the manager has to
    // survive.
    closed.destroyNow();
    // An empty address changes nothing: the request for 9 still stands.
    manager->DownloadImg("", row);
    EXPECT_TRUE(player::waitFor([&] { return takeAsked(), !manager->IsDownloading(row); }));
    // Gives late answers to the older requests time to arrive, as they must not replace the 9.
    player::frames(30);
    EXPECT_EQ(row.mainTexture()->width(), 9);
}
