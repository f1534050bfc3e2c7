/*
 * Shows effects made from XML templates, runs frames and reads colours or state back: particles,
 * lines, contact areas, camera views, textures, progress bars and panel masks. The fixture sets up
 * a root of 200 by 100 units on a screen of as many pixels, so expected places can be worked out
 * directly. A test makes its objects with show, changes them, calls look to run a frame and keep
 * its picture, and then reads colours with at.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/effect/line.h"
#include "engine/effect/particles.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/motion/contact_area.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_texture.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {

// Templates on a screen whose pixels are units; colours are read at units from the middle.
struct EffectsTest : testing::Test {
    // Without a screen the skip returns early and the test body does not run, so a null root is
    // not used. The panel goes on the root itself, above everything the tests add.
    void SetUp() override {
        if (!openTestScreen(200, 100)) GTEST_SKIP() << "this machine cannot draw";
        resetAll();
        UIRoot& ui = Object::make("root").add<UIRoot>();
        ui.manualWidth = 200, ui.manualHeight = 100;
        root = &ui.object();
        root->add<UIPanel>();
    }
    template <class T>
    T& show(const std::string& xml) {
        // Finds the component on the made object or below it. The template must hold one, as the
        // result is dereferenced unchecked.
        return *Template::parse(xml, "effect")->make(root).getInChildren<T>();
    }
    // Searches only directly below the first template shown, not in later ones.
    Object& part(const char* name) const { return *root->child(0).child(name); }
    // The middle of the screen is pixel (100, 50) and y goes up: at(0, 29) reads pixel (100, 79).
    Color at(float x, float y) const { return colorAt(picture, 100 + int(x), 50 + int(y)); }
    void look(const char* name) {
        // Changes reach the picture only by way of a frame. Until the next look, at goes on
        // reading the picture kept here.
        runFrame(0.02);
        picture = takePicture(name);
    }
    // Red at the left, blue at the right.
    static Shared<Texture> twoHalves() {
        Pixels pixels(40, 1);
        // The first index picks the red or the blue channel and the second sets alpha, so both
        // halves are opaque.
        for (int x = 0; x < 40; x++) pixels.at(x, 0)[x < 20 ? 0 : 2] = pixels.at(x, 0)[3] = 255;
        return New<Texture>(pixels);
    }
    Ref<Object> root;
    Pixels picture;
};

const Color kRed{1, 0, 0}, kBlue{0, 0, 1};

}  // namespace

TEST_F(EffectsTest, ParticlesFlyFallAndEnd) {
    auto& sparks = show<Particles>(
        "<object component='Particles' rate='50' maxCount='5' life='0.5' speed='100' direction='90' gravity='200'"
        " size='10' startColor='red' endColor='red'/>");
    player::frames(30);
    EXPECT_EQ(sparks.count(), 5u) << "no more than there is room for";
    // Nothing new is born from here on, so the count can later fall to zero.
    sparks.rate = 0;
    look("particles");
    const Rect cloud = sparks.drawList().runs()->front().bounds;
    EXPECT_NEAR(cloud.center().x, 0, 0.01f);
    EXPECT_GT(cloud.y, 0);
    // The centre of a particle rises by 100 * 100 / (2 * 200) = 25 units, and half its size of 10
    // adds 5, so the cloud's top stays at or below 30.
    EXPECT_LT(cloud.top(), 31) << "100 units a second against gravity rise 25";
    EXPECT_EQ(at(0, cloud.top() - 4), kRed);

    GameClock::timeScale(0);
    player::frames(60);
    EXPECT_EQ(sparks.count(), 5u) << "they stand still with the game";
    sparks.ignoreTimeScale = true;
    player::frames(60);
    EXPECT_EQ(sparks.count(), 0u) << "unless they are the player's own";
    GameClock::timeScale(1);
    sparks.rate = 50, sparks.startColor = kBlue, sparks.endColor = kBlue;
    player::frames(10);
    look("particles_blue");
    EXPECT_EQ(at(0, 3), kBlue);
    sparks.object().active(false), sparks.object().active(true);
    EXPECT_EQ(sparks.count(), 0u) << "shown again, they begin anew";
}

TEST_F(EffectsTest, ALineRunsThroughItsPoints) {
    // The point 0,0 is given twice on purpose: a stretch without length has no direction and must
    // not spoil the line. A width of 6 reaches 3 units to either side.
    auto& line = show<Line>("<object component='Line' points='-50,0, 0,0, 0,0, 0,40' width='6' color='red'/>");
    look("line");
    for (const Vec2 on : {Vec2(-40, 0), Vec2(-3, 1), Vec2(1, -2), Vec2(1, 30)}) EXPECT_EQ(at(on.x, on.y), kRed);
    for (const Vec2 off : {Vec2(-40, 5), Vec2(-10, 20), Vec2(5, 30), Vec2(40, 0)}) EXPECT_EQ(at(off.x, off.y), kBlack);
    line.points({{0, 0}});
    // Index 1 is just past the single point left, so this lengthens the line instead of moving a
    // point.
    line.point(1, {60, 0});
    look("line_moved");
    EXPECT_EQ(at(40, 0), kRed);
    EXPECT_EQ(at(-40, 0), kBlack);
}

TEST_F(EffectsTest, AreasTellEachMeetingOnce) {
    show<ContactArea>(
        "<object><object name='runner' component='ContactArea' size='20,20' position='-50,0'/>"
        "<object name='trap' component='ContactArea' other='runner' size='20,20'/></object>");
    int met = 0;
    part("trap").get<ContactArea>()->onTouch.add([&met] { met++; });
    Object& runner = part("runner");
    // The areas meet while their centres are less than 10 + 10 = 20 units apart. So -21 is apart,
    // -15 meets, 15 is still the same meeting, 30 parts them, and 0 counts as a new one.
    const auto run = [&](float x) {
        runner.position({x, 0});
        player::frames(2);
        return met;
    };
    EXPECT_EQ(run(-21), 0);
    EXPECT_EQ(run(-15), 1);
    EXPECT_EQ(run(15), 1);
    EXPECT_EQ(run(30), 1);
    EXPECT_EQ(run(0), 2);
    runner.active(false);
    EXPECT_EQ(run(0), 2);
}

TEST_F(EffectsTest, ACamerasPictureIsShownInThePage) {
    show<Camera>(
        "<object><object name='far' position='5000,0'>"
        "<object component='Line' points='-50,0, 50,0' width='30' color='red'/>"
        "<object name='eye' component='Camera' enabled='false' orthographicSize='20' background='blue'/></object>"
        "<object name='view' component='UICameraView' camera='eye' width='40' height='40' position='50,0'/>"
        "</object>");
    look("camera_view");
    EXPECT_EQ(at(50, 0), kRed);
    // The camera sees 20 units up and down from its middle, which fits the 40 high view unit for
    // unit. The line covers 15 to either side, so 18 shows the background.
    EXPECT_EQ(at(50, 18), kBlue);
    EXPECT_EQ(at(0, 0), kBlack) << "not on the screen itself";
    part("view").active(false);
    look("camera_view_off");
    EXPECT_EQ(at(50, 0), kBlack);

    const int textures = Texture::count();
    part("far").parent()->destroyNow();
    look("camera_gone");
    EXPECT_EQ(Texture::count(), textures - 1) << "it shows itself in the distance, and must go nonetheless";
}

TEST_F(EffectsTest, PicturesHaveRoundCornersRepeatAndShine) {
    auto& photo = show<UITexture>("<object component='UITexture' width='80' height='60' radius='20'/>");
    photo.mainTexture(twoHalves());
    look("round");
    EXPECT_EQ(at(-38, 0), kRed);
    EXPECT_EQ(at(38, 0), kBlue);
    EXPECT_EQ(at(0, 29), at(0, -29));
    // The round corner's centre is at (20, 10), and (38, 28) lies 18 away in both directions,
    // about 25.5 units and thus beyond the radius of 20.
    for (const float x : {-38.f, 38.f})
        for (const float y : {-28.f, 28.f}) EXPECT_EQ(at(x, y), kBlack);

    photo.radius(0);
    // Two repeats over 80 units make each half 20 wide. Starting at 7.5, which is the middle of a
    // repeat, gives blue to -20, red to 0, then blue again.
    photo.uvRect({7.5f, 0, 2, 1});
    look("rolled");
    EXPECT_EQ(at(-37, 0), kBlue) << "begins in the middle of the picture";
    EXPECT_EQ(at(-17, 0), kRed);
    EXPECT_EQ(at(3, 0), kBlue);

    photo.uvRect({0, 0, 1, 1});
    photo.color({0, 1, 0});
    photo.material(Material::byName("Shape"));
    look("shape");
    // Red multiplied by green would be black, so plain green means that the picture's own colours
    // are ignored.
    EXPECT_EQ(at(-38, 0), Color(0, 1, 0));
    auto& light = show<UITexture>("<object component='UITexture' width='40' height='20' material='Additive'/>");
    light.mainTexture(twoHalves());
    look("light");
    // The green photo is still beneath, and adding the red half of the light gives yellow.
    EXPECT_EQ(at(-18, 0), Color(1, 1, 0));
    const LogCapture log;
    // The wrong material name has to be reported while parsing; the template is not made into an
    // object here.
    Template::parse("<object component='UITexture' material='Aditive'/>", "typo");
    EXPECT_TRUE(log.contains("Aditive"));
}

TEST_F(EffectsTest, BarsShowWhatIsThereAndWhatComes) {
    auto& bar = show<UIProgressBar>(
        "<object component='UIWidget UIProgressBar' width='100' height='20' value='0.5'>"
        "<object name='coming' component='UIWidget' inset='0'/>"
        "<object name='foreground' component='UIWidget' inset='0'/></object>");
    EXPECT_FALSE(bar.coming->object().active());
    bar.gain(0.3f);
    // The foreground keeps to the value of 0.5 while "coming" reaches to 0.5 + 0.3, so 80 of 100
    // units.
    EXPECT_EQ(bar.foreground->width(), 50);
    EXPECT_EQ(bar.coming->width(), 80);
    bar.value(0.9f);
    // The gain of 0.3 outlasts the new value; 0.9 + 0.3 would be 120 units and is held at the full
    // width.
    EXPECT_EQ(bar.coming->width(), 100);
}

TEST_F(EffectsTest, APanelCanHaveASecondMask) {
    auto& photo = show<UITexture>("<object component='UITexture' width='200' height='100'/>");
    photo.mainTexture(twoHalves());
    Pixels upperHalf(1, 2);
    // Fills only the upper of two pixels; the lower stays transparent and hides what it covers.
    std::fill_n(upperHalf.at(0, 0), 4, 255);
    const auto clip = New<Material>("SubClip");
    root->get<UIPanel>()->material(clip);
    look("without_mask");
    EXPECT_EQ(at(50, -40), kBlue);
    // The panel already has this material, so a mask set afterwards must still take effect with
    // the next frame. Before that, the material without a mask hid nothing.
    clip->mask(New<Texture>(upperHalf));
    look("mask");
    EXPECT_EQ(at(50, 40), kBlue);
    EXPECT_EQ(at(-50, 40), kRed);
    EXPECT_EQ(at(50, -40), kBlack);
}
