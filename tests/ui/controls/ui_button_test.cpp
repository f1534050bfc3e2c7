/*
 * Clicks buttons and a toggle while a tutorial runs, and checks which clicks get through, what is
 * heard and what is written to the log. The fixture makes one button that counts its clicks, and a
 * tutorial step whose awaited event each check sets anew. A click that is let through plays a
 * sound, and one that the tutorial stops leaves a warning instead. Further tests cover a button
 * that is disabled and the register of buttons with an id.
 */
#include "ui/controls/ui_button.h"

#include <gtest/gtest.h>

#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "tests/support/online.h"
#include "tests/support/running_tutorial.h"
#include "ui/controls/ui_toggle.h"

namespace {
struct ClickTest : testing::Test {
    ClickTest() {
        files::folders().shipped = worldFolder() + "/shipped";
        button.onClick.add([this] { clicks++; });
    }
    // Returns the last clip that sounds, or nothing, and stops the source so that the next click
    // is judged from silence.
    static Text takeSound() {
        const auto sounds = AudioSource::heard();
        SystemSFX::GetInstance()->object().get<AudioSource>()->stop();
        return sounds.empty() ? "" : sounds.back().clip;
    }

    // Whether a click with this id gets through a tutorial that waits for the event.
    bool passes(const char* id, const char* event) {
        const LogCapture log;
        button.buttonID = id;
        tutorial.step->waitingEvent = event;
        clicks = 0;
        button.OnClick();
        // Exactly one of the two must happen: the click counts or a warning is logged.
        EXPECT_EQ(log.count(LogLevel::Warning) > 0, clicks == 0);
        EXPECT_EQ(takeSound(), clicks ? "tip" : "");
        return clicks == 1;
    }
    const TempFolder folder;
    int clicks = 0;
    // The reset runs before the button is made. The tutorial is declared after it and so begins
    // only then.
    UIButton& button = (resetAll(), Object::make("button")).add<UIButton>();
    const RunningTutorial tutorial;
};
}  // namespace

TEST_F(ClickTest, ATutorialLetsOnlyTheAwaitedClickThrough) {
    // The part between percent signs stands for what varies, so Shop_3 answers to it, while
    // Quest_3 does not.
    EXPECT_TRUE(passes("Shop_3", "Shop_%slot%"));
    EXPECT_EQ(tutorial.step->waitingEvent, "") << "it heard of the click";
    // With no event awaited, any id gets through.
    EXPECT_TRUE(passes("anything", ""));
    EXPECT_FALSE(passes("Quest_3", "Shop_%slot%"));
    EXPECT_FALSE(passes("", "Shop"));
    // The id for skipping passes whatever is awaited, but it doesn't fulfil the step, so the event
    // is still there afterwards.
    EXPECT_TRUE(passes("tutorialSkip", "Shop"));
    EXPECT_EQ(tutorial.step->waitingEvent, "Shop");

    UIToggle& toggle = Object::make("toggle").add<UIToggle>();
    toggle.toggleID = "Shop_3";
    const LogCapture log;
    // Unlike a button, a toggle doesn't fill in the pattern. Its first click is turned away with
    // the message below, and the second one, with the exact id, switches it on.
    for (const char* event : {"Shop_%slot%", "Shop_3"}) {
        tutorial.step->waitingEvent = event;
        toggle.OnClick();
    }
    EXPECT_TRUE(log.contains("In Tutorial: [Event] :Shop_%slot% This: toggle ID: Shop_3"));
    EXPECT_TRUE(toggle.value()) << "only the exact id counts";
    EXPECT_EQ(takeSound(), "add");
}

TEST_F(ClickTest, ADisabledButtonStillClicksAudiblyAndShowsItsLock) {
    Object& hint = Object::make("hint");
    UIWidget& companion = Object::make("companion").add<UIWidget>();
    button.lockerHint = &hint;
    button.sameColorWeight.add(&companion.object());
    // A disabled button shows its lock and lends its colour to the objects in sameColorWeight.
    // Enabling it undoes both.
    button.SetStateCustom(false);
    button.OnClick();
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(takeSound(), "tip");
    EXPECT_TRUE(hint.active());
    EXPECT_EQ(companion.color(), button.disabledColor);
    button.SetStateCustom(true);
    EXPECT_FALSE(hint.active());
    EXPECT_EQ(companion.color(), button.defaultColor);
}

TEST_F(ClickTest, ControlsWithAnIdAreFoundOnceUntilTheyAreGone) {
    // The button has no id yet, so it isn't in the register.
    EXPECT_FALSE(UIButton::eventButtons.contains(&button));
    button.buttonID = "a";
    // Registering twice must leave one entry.
    button.RegisterID(), button.RegisterID();
    EXPECT_EQ(UIButton::eventButtons.count(), 1);
    // Destroyed at once, without waiting for a frame, so the count below shows that the button has
    // taken itself off.
    button.object().destroyNow();
    EXPECT_EQ(UIButton::eventButtons.count(), 0);
}
