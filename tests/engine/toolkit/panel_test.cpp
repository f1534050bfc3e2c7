/*
 * Checks, mostly by reading pixels of rendered frames, that widgets below panels show up as they
 * were set up. A scene starts with a root that has its own panel, colored blocks are hung below
 * it, a frame is run and the picture is probed at chosen points; the last test looks at cameras
 * instead. At 192 x 108 one pixel covers 10 units, and pixel (96, 54) is the origin of the units.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/draw/texture.h"
#include "engine/frame/frame.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_texture.h"
#include "tests/support/pictures.h"

namespace {

// The texture is a single white pixel stretched to the size, so the tint alone decides the color
// that is seen.
UITexture& block(Object& parent, Color color, Vec2 at, int width, int height) {
    Object& o = Object::make("block", parent);
    o.position(at);
    auto& t = o.add<UITexture>();
    Pixels pixels(1, 1);
    pixels.rgba = {255, 255, 255, 255};
    t.mainTexture(New<Texture>(pixels));
    t.color(color);
    t.size(width, height);
    return t;
}

struct ToolkitTest : testing::Test {
    Object& open() {
        resetAll();
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        return root;
    }
};

}  // namespace

TEST_F(ToolkitTest, PanelsClipFadeAndScrollTheirWidgets) {
    NEEDS_SCREEN(192, 108);
    Object& root = open();
    Object& holder = Object::make("holder", root);
    auto& panel = holder.add<UIPanel>();
    panel.clips(true), panel.clipSize({400, 400});
    // The window spans -200 to 200 units and this block 0 to 400, so red ends at pixel 116, just
    // before the black one at 118.
    block(holder, {1, 0, 0}, {200, 0}, 400, 200);
    // Blue is made first, but its depth puts it over the larger green. Pixel (36, 67) is 130 units
    // from their middle, beyond blue's 100 and within green's 150.
    block(root, {0, 0, 1}, {-600, 0}, 200, 200).depth(5);
    block(root, {0, 1, 0}, {-600, 0}, 300, 300);
    runFrame(0.02);
    const Pixels first = takePicture("toolkit_panel");
    EXPECT_EQ(colorAt(first, 106, 54), Color(1, 0, 0));
    EXPECT_EQ(colorAt(first, 118, 54), kBlack);
    EXPECT_EQ(colorAt(first, 36, 54), Color(0, 0, 1));
    EXPECT_EQ(colorAt(first, 36, 67), Color(0, 1, 0));

    panel.alpha(0.5f);
    holder.position({-300, 0});
    // The offset undoes the holder's move, so the window stays and only the red moves, to -300 to
    // 100. Pixel 112, at 160 units, is inside the window but past the red.
    panel.clipOffset({300, 0});
    runFrame(0.02);
    const Pixels second = takePicture("toolkit_scrolled");
    EXPECT_NEAR(colorAt(second, 80, 54).r, 0.5, 0.01);
    EXPECT_EQ(colorAt(second, 112, 54), kBlack);
}

TEST_F(ToolkitTest, AWidgetThatIsOffIsNotShown) {
    NEEDS_SCREEN(192, 108);
    UITexture& widget = block(open(), {1, 0, 0}, {0, 0}, 200, 200);
    runFrame(0.02);
    widget.enabled(false);
    runFrame(0.02);
    EXPECT_EQ(colorAt(takePicture("toolkit_off"), 96, 54), kBlack);
}

TEST_F(ToolkitTest, PaintingAWidgetMayChangeWhatIsShown) {
    NEEDS_SCREEN(192, 108);
    Object& root = open();
    UITexture &first = block(root, {1, 0, 0}, {0, 0}, 200, 200), &second = block(root, {0, 1, 0}, {0, 0}, 100, 100);
    first.onPainted = [&] {
        // Only the first paint changes anything; without this, later ones would add fifty more
        // blocks each.
        if (!second.object().active()) return;
        second.object().active(false);
        for (int i = 0; i < 50; i++) block(root, {0, 0, 1}, {600, 0}, 200, 200);
        root.get<UIPanel>()->widgets();
    };
    runFrame(0.02), runFrame(0.02);
    const Pixels picture = takePicture("toolkit_changed");
    EXPECT_EQ(colorAt(picture, 96, 54), Color(1, 0, 0));
    EXPECT_EQ(colorAt(picture, 156, 54), Color(0, 0, 1));
}

TEST_F(ToolkitTest, APanelThatComesLaterShowsWhatIsBelowIt) {
    NEEDS_SCREEN(192, 108);
    Object& holder = Object::make("holder", open());
    holder.position({300, 0});
    block(holder, {1, 0, 0}, {0, 0}, 200, 200);
    runFrame(0.02);
    // The block was shown by the root's panel for a frame and now has to pass to this nearer one.
    holder.add<UIPanel>();
    runFrame(0.02);
    EXPECT_EQ(colorAt(takePicture("toolkit_late_panel"), 126, 54), Color(1, 0, 0));
}

TEST_F(ToolkitTest, ASecondRootIsShownByTheCameraOfTheFirst) {
    Object& first = open();
    Object& second = Object::make("second");
    second.add<UIRoot>();
    // One camera serves both roots. When it goes with the first, the second needs one on its own
    // object.
    EXPECT_EQ(Camera::onScreen().size(), 1u);
    first.destroyNow();
    ASSERT_EQ(Camera::onScreen().size(), 1u);
    EXPECT_EQ(&Camera::onScreen().front()->object(), &second);
}
