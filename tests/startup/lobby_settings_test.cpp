#include "lobby/lobby_mode.h"
#include "startup/ui_oshirase_info.h"
#include "startup/ui_system.h"
#include "tests/support/road.h"

class LobbySettingsTest : public RoadTest {
protected:
    void openSettings() {
        launch();
        reachStart();
        reachLobby();
        LobbyMode::OpenUI("prefab", "UISystem", true, false);
        player::frames(2);
    }
    static bool isTold(const char* words) {
        return player::waitFor([&] { return message().find(words) != std::string::npos; });
    }
};

TEST_F(LobbySettingsTest, AGiftCodeWorksOnceAndIsNotLogged) {
    openSettings();
    const LogCapture log;
    const auto enter = [](const char* code) {
        player::clickWhenShown("coupon");
        player::clickWhenShown("Input");
        player::type(code);
        player::clickWhenShown("ButtonYes");
    };
    enter("");
    ASSERT_TRUE(isTold("Nothing was entered")) << message();
    player::clickWhenShown("ButtonOK");
    enter("FIRSTLIGHT");
    ASSERT_TRUE(isTold("yours")) << message();
    player::clickWhenShown("ButtonOK");
    enter("FIRSTLIGHT");
    ASSERT_TRUE(isTold("already")) << message();
    player::clickWhenShown("ButtonOK");
    EXPECT_TRUE(isShown("coupon"));
    EXPECT_FALSE(log.contains("FIRSTLIGHT"));
}

TEST_F(LobbySettingsTest, TheNewestNoticeIsShownAndOthersByClick) {
    openSettings();
    player::clickWhenShown("news");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_OshirasePanel"); }));
    const auto title = [] {
        const auto page = LobbyMode::instance->object().getInChildren<UIOshiraseInfo>();
        return page->InfoView->object().children().back()->get<UIOshiraseCaption>()->Caption->text();
    };
    EXPECT_TRUE(player::waitFor([&] { return title() == "Festival of First Lights"; })) << title();
    const auto page = LobbyMode::instance->object().getInChildren<UIOshiraseInfo>();
    player::click(page->BannerView->GetObject(2)->object());
    EXPECT_TRUE(player::waitFor([&] { return title() == "Mended"; })) << title();
}
