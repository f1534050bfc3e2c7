/*
 * Checks that language, sound and graphics choices made on the title take effect and outlast a
 * restart. Choosing a language or confirming power saving brings up the title anew, so the tests
 * wait for the start button again and fetch objects from the present TitleMode instance. Pointers
 * from before must not be used after that.
 */
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/device/quality_level.h"
#include "engine/text_print/fonts.h"
#include "startup/title_mode.h"
#include "startup/ui_system_for_title.h"
#include "tests/support/road.h"

class TitleSettingsTest : public RoadTest {};

TEST_F(TitleSettingsTest, ALanguageChosenAtTheFirstLaunchIsThereAtOnce) {
    const auto faceOfBone = [] { return Fonts::glyph(U'骨', {}).face; };  // written in another way in each language
    launch();
    const FontFace* const before = faceOfBone();
    player::click("language1");
    player::frames(2);
    std::string words;
    // Joins the text of all labels in the panel, so the check does not depend on which one holds
    // the greeting.
    TitleMode::instance->object().child("firstSettings")->eachInChildren<UILabel>([&](const UILabel& label) {
        words += label.text();
    });
    EXPECT_NE(words.find("歡迎登船！"), words.npos) << words;
    player::click("done");
    ASSERT_TRUE(player::waitFor([] { return isShown("StartButton"); }));
    EXPECT_EQ(TitleMode::instance->StartButton->getInChildren<UILabel>()->text(), "啟航");
    EXPECT_NE(faceOfBone(), before);
    EXPECT_EQ(server.received("GetClientInfo").size(), 1u) << "the title that was left goes on";

    restart();
    reachStart();
    EXPECT_FALSE(isShown("firstSettings")) << "asked again";
}

TEST_F(TitleSettingsTest, AnotherLanguageCanBeChosenWhileTheServerIsAsked) {
    launch(), reachStart();
    restart();
    // The delayed answer leaves the request open while the language changes. An answer that
    // reached the title left behind would show up as an exception in the log.
    server.faults.add("slow=0.3@GetClientInfo");
    const LogCapture log;
    player::click("menuButton");
    player::click("switchLanguageBtn");
    player::click("options/000000");
    player::frames(2);
    reachStart();
    EXPECT_EQ(log.count(LogLevel::Exception), 0) << "the title that was left heard the answer";
}

TEST_F(TitleSettingsTest, WhatThePlayerSetsIsKept) {
    launch();
    reachStart();
    player::click("menuButton");
    player::frames(2);
    const auto panel = TitleMode::instance->object().child("settingsPage")->get<UISystemForTitle>();
    // 0.125 is 12.5 percent and is shown as 12. It is also exact in binary, so the saved value can
    // be compared for equality later.
    panel->bgm->value(0.125f);
    EXPECT_EQ(panel->bgmLabel->text(), "12");
    player::click("shadowMode");
    player::click("powerSaving");
    ASSERT_TRUE(isShown("ButtonYes"));
    // The click alone changes nothing yet: the level falls from 1 to 0 after the player has said
    // yes.
    EXPECT_EQ(qualityLevel(), 1);
    player::click("ButtonYes");
    reachStart();
    EXPECT_EQ(qualityLevel(), 0);

    restart();
    reachStart();
    player::click("menuButton");
    player::frames(2);
    const auto again = TitleMode::instance->object().child("settingsPage")->get<UISystemForTitle>();
    EXPECT_EQ(again->bgm->value(), 0.125f);
    EXPECT_TRUE(again->shadowMode->value());
    EXPECT_TRUE(again->powerSaving->value());
    // Was not touched, so it shows that saving did not switch everything on.
    EXPECT_FALSE(again->skipADMode->value());
}
