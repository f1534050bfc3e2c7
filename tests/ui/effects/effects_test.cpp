/*
 * Checks the small effects on pictures, touches and screen shape one by one. Each test builds an
 * object, adds the effect, plays some frames and compares position, scale or picture area with
 * numbers worked out beforehand. Frames stand for time, 60 to the second, so the counts matter as
 * much as the values.
 */
#include "engine/draw/screen.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_texture.h"
#include "tests/support/game_test.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "ui/effects/followers.h"
#include "ui/effects/picture_effects.h"
#include "ui/effects/touch_effects.h"
#include "ui/movers/mobile_screen_orientation.h"
#include "ui/pages/ui_root_mobile.h"

using PictureEffectsTest = GameTest;

TEST_F(PictureEffectsTest, AFilmEndsWithItsLastPicture) {
    Object& o = Object::make("film");
    UITexture& picture = o.add<UITexture>();
    AnimatedUV& film = o.add<AnimatedUV>();
    // Four columns and two lines make eight pictures, each 0.25 wide and 0.5 high; the upper line
    // starts at 0.5, as the area is measured from the bottom.
    film.width = 4, film.height = 2, film.isLoop = false;
    player::frames(1);
    EXPECT_EQ(picture.uvRect(), (Rect{0.25f, 0.5f, 0.25f, 0.5f})) << "the second of the upper line";
    // The reference turns false once the object is destroyed; o, picture and film must not be used
    // after that.
    const Ref<Object> film_ = o;
    // Counts the seven pictures after the first at six frames each, less the frame already played.
    player::frames(7 * 6 - 1);
    EXPECT_TRUE(film_);
    player::frames(10);
    EXPECT_FALSE(film_);
}

TEST_F(PictureEffectsTest, ARollingPictureGoesOnWhileItIsHidden) {
    Object& o = Object::make("river");
    UITexture& picture = o.add<UITexture>();
    FXRollingUV& roll = o.add<FXRollingUV>();
    roll.uvAnimationRate = {0.5f, 0}, roll.OverwriteOrderLayer = true, roll.OrderLayer = 7;
    // Half a width per second for 30 frames gives 0.25.
    player::frames(30);
    EXPECT_NEAR(picture.uvRect().x, 0.25f, 0.01f);
    EXPECT_EQ(picture.depth(), 7);
    picture.enabled(false), player::frames(30);
    EXPECT_NEAR(picture.uvRect().x, 0.25f, 0.01f);
    // After the hidden 30 frames the area jumps to about 0.5, so it follows the time passed and
    // not the frames in which it was drawn.
    picture.enabled(true), player::frames(1);
    EXPECT_NEAR(picture.uvRect().x, 0.5f, 0.02f);
}

TEST_F(PictureEffectsTest, ShadowsStayOnTheGround) {
    Object &figure = Object::make("figure"), &shadow = Object::make("shadow");
    shadow.add<FollowingShadow>().Following = figure;
    // The first two sizes lie on a line that reaches 0 at height 10. At 12 it would give -0.13, so
    // the size has to stop at 0. The first entry is spelled out as a pair to give the braced ones
    // their type.
    for (const auto& [height, size] : {std::pair(0.f, 0.65f), {5.f, 0.325f}, {12.f, 0.f}}) {
        figure.position({3, height, 1});
        player::frames(1);
        EXPECT_EQ(shadow.position(), Vec3(3, 0.001f, 1));
        EXPECT_FLOAT_EQ(shadow.scale().x, size);
    }
}

TEST_F(PictureEffectsTest, TwoFingersEnlargeAPictureAndOneMovesIt) {
    openTestScreen(1920, 1080);
    Object& root = Object::make("root");
    root.add<UIRoot>();
    root.add<UIPanel>();
    Object& o = Object::make("picture", root);
    o.add<UIWidget>().size(1000, 500);
    o.add<TouchZoom>();
    player::frames(1);
    const auto touch = [](InputEvent::What what, int finger, Vec2 place) { Input::send({what, finger, place}); };
    using What = InputEvent::What;
    touch(What::Down, 1, {900, 500}), player::frames(1);
    touch(What::Move, 1, {700, 500}), player::frames(1);
    EXPECT_EQ(o.position(), Vec3()) << "as small as it is, it stays";
    touch(What::Down, 2, {800, 500}), player::frames(1);
    // The fingers go from 100 to 350 apart, 3.5 times as far, yet the scale becomes 1.5: it is not
    // the plain ratio.
    touch(What::Move, 2, {1050, 500}), player::frames(1);
    EXPECT_NEAR(o.scale().x, 1.5f, 0.01f);
    touch(What::Up, 1, {700, 500}), player::frames(2);
    touch(What::Move, 2, {1150, 500}), player::frames(1);
    EXPECT_NEAR(o.position().x, 100, 1);
    // Another 1800 would take the picture to 1900; it is held at 500.
    touch(What::Move, 2, {2950, 500}), player::frames(1);
    EXPECT_NEAR(o.position().x, 500, 1) << "it is never lost from sight";
}

TEST_F(PictureEffectsTest, EachTapHasItsEffectInAllScenes) {
    Object& screen = Object::make("screen");
    screen.add<UIRoot>();
    Object& taps = Object::make("taps", screen);
    taps.add<ScreenTapFX>().effectGo = Object::make("effect", taps);
    // The hidden pattern is itself a child, so a count of 1 below means that no effect is left.
    taps.child(0).active(false);
    player::frames(2);
    // taps is used after its parent is gone, so the component must have moved it out during the
    // frames before.
    screen.destroy();
    Object::make("next screen").add<UIRoot>();
    player::frames(2);
    Input::send({InputEvent::What::Down, 1, {700, 500}});
    player::frames(60);
    EXPECT_EQ(taps.childCount(), 2);
    player::frames(60);
    EXPECT_EQ(taps.childCount(), 1);
}

TEST_F(PictureEffectsTest, PicturesFollowTheTiltOfThePhone) {
    // The tilt at the start counts as rest; what moves the pictures is the difference from it.
    Input::acceleration({0.1f, -0.5f, 0});
    Object &o = Object::make("view"), &other = Object::make("front");
    MobileScreenOrientation& tilt = o.add<MobileScreenOrientation>();
    tilt.target = &o, tilt.targetRev = &other;
    tilt.motionMode = MobileScreenOrientation::MotionMode::Postion;
    player::frames(60);
    EXPECT_EQ(o.position(), Vec3()) << "it rests as long as the phone does";
    Input::acceleration({-0.9f, -0.5f, 0});
    player::frames(120);
    // The tilt changed by -1 along x. The target moves by 52.5 and the reverse one by half as much
    // the other way.
    EXPECT_NEAR(o.position().x, 35 * 1.5f, 0.1f);
    EXPECT_NEAR(other.position().x, -35 * 0.75f, 0.1f);
    // With the axis off, even a return to the resting tilt leaves the picture where it was.
    tilt.motionAxial1 = MobileScreenOrientation::MotionAxial::None;
    Input::acceleration({0.1f, -0.5f, 0});
    player::frames(60);
    EXPECT_NEAR(o.position().x, 35 * 1.5f, 0.1f);
}

TEST_F(PictureEffectsTest, UprightLayoutsFitTheScreensShape) {
    struct Case {
        int width, height, manualHeight;
        bool fitsWidth;
    };
    // At a width of 640 these screens would be about 1387, 800 and 992 high. The first is cut to
    // 1136, the second raised to 854 and fitted by height, and the third is used as it is.
    for (const Case& c : {Case{1080, 2340, 1136, true}, {1200, 1500, 854, false}, {1000, 1550, 992, true}}) {
        openTestScreen(c.width, c.height);
        Object& o = Object::make("root");
        UIRoot& root = o.add<UIRoot>();
        o.add<UIRootMobile>();
        EXPECT_EQ(root.manualWidth, 640);
        EXPECT_EQ(root.manualHeight, c.manualHeight) << c.height;
        EXPECT_EQ(root.fitWidth, c.fitsWidth) << c.height;
        EXPECT_NE(root.fitHeight, c.fitsWidth) << c.height;
        o.destroyNow();
    }
}
