/*
 * Drives the download screen from its first question to the lobby, through failed downloads,
 * leaving half way, banners and a character that cannot be made. The title and the lobby are empty
 * scenes here, so arriving is judged by the name of the active scene. The tests follow the
 * player's view: enter() opens the screen, answer() reads and confirms the next dialog, and
 * comesTo() waits for the scene that should follow. Faults on the server decide which dialogs
 * come, and in what order.
 */
#include "startup/download_mode.h"

#include "app/steps.h"
#include "core/client_config.h"
#include "core/my_scene_manager.h"
#include "engine/bundle/bundle.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "startup/bundle_manager.h"
#include "tests/support/captions.h"
#include "tests/support/online.h"
#include "tests/support/pictures.h"

class DownloadModeTest : public OnlineTest {
protected:
    void SetUp() override {
        NEEDS_SCREEN(480, 270);
        Scene::define("1_Download_Avatar", [] { Template::byName("scenes/1_Download_Avatar")->make(); });
        for (const char* other : {"0_Title", "2_Lobby"}) Scene::define(other, [] {});
        chooseLanguage("en");
        signIn();
        // Banners are skipped by default, so that the screen goes on by itself once the work is
        // done.
        ClientConfig::Set("system_skipad", true);
    }
    // The frame lets the switch take place before a test looks at the new scene.
    static void enter() { MySceneManager::SwitchScene(MySceneManager::DOWNLOAD), player::frames(1); }
    static bool comesTo(const char* scene) {
        player::frames(1);  // it may be there already, and come anew
        return player::waitFor([scene] { return tapThroughStory(), Scene::active().name() == scene; });
    }
    // The pop-up may exist while hidden, so its presence alone does not count.
    static bool isAsking() { return UIPopUp_::ins && UIPopUp_::ins->object().isActiveInScene(); }
    // What the next dialog says; it is answered.
    static std::string answer() {
        EXPECT_TRUE(player::waitFor([] { return tapThroughStory(), isAsking(); }, 300));
        // Read before the click, which may close the dialog.
        const std::string message = UIPopUp_::ins->Message->text();
        player::click("ButtonOK");
        return message;
    }
};

TEST_F(DownloadModeTest, ANewPlayerGetsBundlesACharacterAndTheLobby) {
    // Set before entering, because it tells the screen to make a character as well.
    DownloadMode::isOpenAvatar = true;
    enter();
    EXPECT_EQ(answer(), "New pictures and sounds are ready (" +
                            BundleManager::GetSizeText(BundleManager::needToUpdateFileSize) +
                            ").\nWe recommend Wi-Fi.");
    EXPECT_TRUE(comesTo("2_Lobby"));
    EXPECT_TRUE(Bundle::find("figures"));
    EXPECT_EQ(ClientData::instance->myProfile->name, "Player");
    EXPECT_FALSE(ClientData::instance->myCards.empty());

    // The next visit has nothing to ask and nothing to make.
    DownloadMode::isOpenAvatar = false;
    MySceneManager::SwitchScene(MySceneManager::TITLE);
    EXPECT_TRUE(comesTo("0_Title"));
    // Going back to the title closes the bundles, so the second visit has to open them from the
    // device.
    EXPECT_FALSE(Bundle::find("figures"));
    enter();
    // Waits for whichever comes first, so that an unwanted question is noticed and not waited
    // past.
    EXPECT_TRUE(player::waitFor([] { return isAsking() || Scene::active().name() == "2_Lobby"; }));
    EXPECT_FALSE(isAsking());
    EXPECT_EQ(server.received("CreateAvatar").size(), 1u);
}

TEST_F(DownloadModeTest, BundlesThatHaveMovedAreFoundByTheNextTry) {
    // The test never puts the address back: after the failure the client has to come by a good one
    // itself.
    ClientData::instance->clientInfo->setCdnurl(server.address() + "/nowhere/");
    enter();
    EXPECT_TRUE(answer().starts_with("Some pictures and sounds did not arrive."));
    EXPECT_TRUE(answer().starts_with("New pictures"));
    EXPECT_TRUE(comesTo("2_Lobby"));
}

TEST_F(DownloadModeTest, WhateverFailsCanBeTriedAgain) {
    for (const char* fault : {"status=500@/android/*0", "half@/android/android*0", "broken@/android/android*0",
                              "half@/android/figures*0", "broken@/android/figures*0"}) {
        SCOPED_TRACE(fault);
        // Bundles, list and manifest all go, so that each fault meets a complete download.
        files::remove(files::folders().persistent + "/bundles");
        files::remove(files::folders().persistent + "/filelist_android");
        BundleManager::m_BundleManifest = nullptr;
        server.faults.add(fault);
        enter();
        std::string message = answer();
        // A fault in a bundle strikes after the question about the size, one in the manifest
        // before it. So the failure is either the second dialog or the first.
        const bool wasAsked = message.starts_with("New pictures");
        if (wasAsked) message = answer();
        // The bar must not look nearly full after a failure.
        EXPECT_LT(DownloadMode::instance->DLPage->ProgressRate, 0.8f);
        EXPECT_EQ(message, "Some pictures and sounds did not arrive.\nPlease check your connection and try again.");
        server.faults.clear();
        // If the manifest was what failed, the size could not be told before, so the question
        // comes now.
        if (!wasAsked) EXPECT_TRUE(answer().starts_with("New pictures"));
        EXPECT_TRUE(comesTo("2_Lobby"));
        EXPECT_TRUE(Bundle::find("figures"));
        BundleManager::UnloadAllBundles();
    }
}

TEST_F(DownloadModeTest, ThePlayerMayLeaveInTheMiddle) {
    enter();
    player::frames(1);
    // Counted while the screen is at work. Back at the title there must be fewer, or each visit
    // would leave tasks behind.
    const int tasks = Tasks::count();
    for (int i = 0; i < 3; i++) {
        // Holds figures back, which leaves time to go away after cv_pip has been opened.
        server.faults.add("slow=0.3@/android/figures");
        MySceneManager::SwitchScene(MySceneManager::TITLE);
        EXPECT_TRUE(comesTo("0_Title"));
        enter();
        answer();
        EXPECT_TRUE(player::waitFor([] { return Bundle::find("cv_pip"); }));
        MySceneManager::SwitchScene(MySceneManager::TITLE);
        EXPECT_TRUE(comesTo("0_Title"));
        // Lets time pass on purpose, so that the late reply can arrive; it must not open a bundle
        // after the player has left.
        player::waitFor([] { return false; }, 1);
        EXPECT_FALSE(Bundle::find("cv_pip") || Bundle::find("figures"));
        EXPECT_LT(Tasks::count(), tasks);
    }
}

TEST_F(DownloadModeTest, BannersTakeTurnsUntilThePlayerGoesOn) {
    ClientConfig::Set("system_skipad", false);
    enter();
    answer();
    const auto& mode = *DownloadMode::instance;
    const auto shows = [&](const Slot<UITexture>& slot, const char* banner) {
        // A banner counts once it has fully faded in, not while two are crossing.
        return slot->alpha() > 0.99f && slot->object().name() == banner;
    };
    // Two images take turns, Img1, Img0, Img1, and after the second banner the first comes round
    // again.
    EXPECT_TRUE(player::waitFor([&] { return shows(mode.Img1, "festival_en.png"); }));
    EXPECT_TRUE(player::waitFor([&] { return shows(mode.Img0, "soup_en.png"); }));
    EXPECT_TRUE(player::waitFor([&] { return shows(mode.Img1, "festival_en.png"); }));
    // With banners on, the screen stays until the button is pressed, even though the download is
    // over.
    EXPECT_EQ(Scene::active().name(), "1_Download_Avatar");
    player::click("GoNextSceneButton");
    EXPECT_TRUE(comesTo("2_Lobby"));
}

TEST_F(DownloadModeTest, WithoutACharacterThereIsNoWayOn) {
    // *0 keeps the fault in place however often the call is repeated, so no character can come
    // about in that round.
    for (const char* fault : {"status=500@CreateAvatar*0", "empty@CreateAvatar*0", "null@CreateAvatar*0",
                              "refuse=-1:closed@CreateAvatar*0"}) {
        SCOPED_TRACE(fault);
        DownloadMode::isOpenAvatar = true;
        server.faults.add(fault);
        enter();
        std::string message = answer();
        // The question about the size comes only while there is something to download, so it is
        // passed over if present.
        if (message.starts_with("New pictures")) message = answer();
        EXPECT_TRUE(comesTo("0_Title")) << message;
        server.faults.clear();
    }
}

TEST(DownloadPage, ShowsWholePercentOfAllAndOfTheCurrentBundle) {
    Object& object = Object::make("page");
    auto& page = object.add<DownloadPage>();
    page.ProgressBar = &object.add<UIProgressBar>();
    page.PLabel = &object.add<UILabel>();
    // The whole percent comes first, then a point and the percent of the current bundle. With 4 of
    // 10 done and 0.37 of the next, 43.7 is cut to 43 and 37 follows. A current bundle that is
    // complete counts in the whole, 50, and shows 0 behind the point.
    const struct {
        int current;
        float progress;
        const char* text;
    } cases[] = {{0, 0, "0.0%"}, {4, 0.37f, "43.37%"}, {4, 1, "50.0%"}, {9, 0.999f, "99.100%"}};
    BundleManager::DownloadingMax = 10;
    for (const auto& c : cases) {
        BundleManager::DownloadingCurrent = c.current;
        BundleManager::DownloadingCurrentProg = c.progress;
        page.ProgressRate = float(c.current) / 10;
        // The label is written during a frame, so one has to pass before it is read.
        player::frames(1);
        EXPECT_EQ(page.PLabel->text(), c.text);
    }
    BundleManager::UnloadAllBundles();
    object.destroyNow();
}
