/*
 * Presses the back key over pages, buttons and locks and checks which of them answers. The fixture
 * builds small pages that write down their name and close; a press returns what was written since
 * the last one. An empty string therefore means that the key had no effect on them.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/running_tutorial.h"
#include "ui/dialogs/android_back_component.h"
#include "ui/dialogs/android_back_manager.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {
struct AndroidBackTest : testing::Test {
    // gtest builds a new fixture for each test, so each one starts from the reset state.
    AndroidBackTest() { resetAll(); }
    // A page that closes with the back key.
    Object& page(const char* name, int depth) {
        Object& o = Object::make(name);
        // The page stays inactive until its depth and receiver are set. The receiver holds a
        // reference to the object, which must therefore outlive the presses.
        o.active(false);
        o.add<UIPanel>().depth(depth);
        o.add<AndroidBackComponent>().receiver.add([this, &o] { seen += o.name(), o.active(false); });
        o.active(true);
        return o;
    }
    // Empties the record as it returns it, so each press is judged by itself.
    std::string press() {
        player::key(Key::Escape);
        return std::exchange(seen, "");
    }
    std::string seen;
};
}  // namespace

TEST_F(AndroidBackTest, ClosesTheFrontmostThingAndThenAsksToQuit) {
    page("high", 5), page("low", 1), page("first", 3), page("second", 3);
    // Depth decides first; of the two pages at depth 3 the later one closes first.
    for (const char* name : {"high", "second", "first", "low"}) EXPECT_EQ(press(), name);

    UIPopUp_& dialog = Object::make("dialog").add<UIPopUp_>();
    dialog.object().active(false);
    UIPopUp_::InitUIPopUp(nullptr, dialog);
    // All pages are closed by now, so the key brings up the dialog handed over above.
    press();
    EXPECT_TRUE(dialog.object().active());
    dialog.No();
    EXPECT_FALSE(isQuitting());
    press(), dialog.OK();
    EXPECT_TRUE(isQuitting());
}

TEST_F(AndroidBackTest, ClosesWhatCannotBeOpenedAgainOnlyOnceItWasRead) {
    page("below", 1);
    Object& gains = page("gains", 5);
    gains.get<AndroidBackComponent>()->closesForGood = true;
    // The comma runs the frames first and returns what the press gave; one frame is taken off for
    // the press itself.
    const auto pressAfter = [this](int frames) { return player::frames(frames - 1), press(); };
    for (const int frames : {6, 12, 18}) EXPECT_EQ(pressAfter(frames), "") << "he has not seen it yet";
    EXPECT_EQ(pressAfter(24), "gains");
    EXPECT_EQ(pressAfter(1), "below");
}

TEST_F(AndroidBackTest, PressesNoButtonThatIsOff) {
    Object& skip = Object::make("skip");
    skip.active(false);
    skip.add<UIPanel>();
    Button& button = skip.add<Button>();
    button.onClick.add([this] { seen += "skipped"; });
    skip.add<AndroidBackComponent>();
    skip.active(true);
    button.enable(false);
    EXPECT_EQ(press(), "");
    button.enable(true);
    EXPECT_EQ(press(), "skipped");
}

TEST_F(AndroidBackTest, ClosesNothingBelowAPageThatFillsTheScreen) {
    openTestScreen(960, 540);
    Object::make("root").add<UIRoot>();
    page("below", 1);
    Object& above = Object::make("above");
    above.add<UIPanel>().depth(2);
    TouchArea& ground = above.add<TouchArea>();
    ground.size = {3000, 2000};
    EXPECT_EQ(press(), "");
    // 1900 is more than the 960 pixels of the screen and still leaves room at the sides, so these
    // sizes are not screen pixels.
    ground.size = {1900, 2000};
    EXPECT_EQ(press(), "below");
}

TEST_F(AndroidBackTest, DoesNothingWhileItIsLocked) {
    const auto manager = AndroidBackManager::GetInstance();
    page("page", 0);
    manager->LockBack(), manager->LockBack(), manager->unlockBack();
    EXPECT_EQ(press(), "");
    // One lock is left from above. Two unlocks bring it to 0, where it stays, and the new lock
    // makes it 1; counting below zero would end at 0 and let the key through.
    manager->unlockBack(), manager->unlockBack(), manager->LockBack();
    EXPECT_EQ(press(), "") << "surplus unlocks do not count";
    manager->unlockBack();
    {
        const RunningTutorial tutorial;
        EXPECT_EQ(press(), "");
    }
    EXPECT_EQ(press(), "page");
}

TEST_F(AndroidBackTest, ActsLikeAClickOnTheButtonBesideIt) {
    for (const bool ignores : {false, true}) {
        Object& o = Object::make("button");
        o.active(false);
        o.add<Button>().onClick.add([this] { seen += "click"; });
        o.add<AndroidBackComponent>().IgnoreButtonOnClick = ignores;
        o.active(true);
        EXPECT_EQ(press(), ignores ? "" : "click");
        // Without this the first button would still be there to answer the second round's key.
        o.destroyNow();
    }
}
