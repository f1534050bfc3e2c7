#include "engine/figure/figure.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/bundle/bundle.h"
#include "engine/camera/camera.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "tests/support/online.h"
#include "tests/support/pictures.h"

namespace {

Shared<AnimationClip> clip(const char* name, const std::string& content) {
    return AnimationClip::parse("{" + content + "}", name);
}

struct FigureTest : testing::Test {
    FigureTest() {
        const auto data = New<SkeletonData>();
        data->layers = {"body", "hat"};
        data->skins = {{"00", {{"body", picture(kWhite)}}},
                       {"red", {{"body", picture({1, 0, 0})}}},
                       {"hat", {{"hat", picture({0, 0, 1}, 2)}}}};
        data->animations = {
            {"idle", clip("idle", "'loops':true,'curves':{'x':[[0,0]]}")},
            {"hit",
             clip("hit", "'seconds':0.5,'curves':{'x':[[0,4]]},'events':[{'at':0.2,'name':'SFX','text':'pow'}]")},
            {"wink", clip("wink", "'curves':{'y':[[0,2]]}")}};
        figure.data(data);
    }
    // Only the left part is painted, so that mirrored figures can be told.
    static Shared<Texture> picture(Color color, int columns = 4) {
        Pixels pixels(8, 4);
        for (int y = 0; y < 4; y++)
            for (int x = 0; x < columns; x++)
                for (int k = 0; k < 4; k++) pixels.at(x, y)[k] = uint8_t(color.packed() >> (8 * k));
        return New<Texture>(pixels);
    }
    // Lower left corner of the picture, from the figure's feet.
    Vec2 corner() {
        const Vertex& v = figure.drawList().runs()->front().corners.front();
        return {v.x + 4, v.y};
    }
    Figure& figure = (resetAll(), Object::make("pip").add<Figure>());
};

}  // namespace

TEST_F(FigureTest, AnimationsRunInTracksAndEndOnce) {
    std::string seen;
    figure.onEvent = [&](Text name, Text text) { seen += name + ":" + text + " "; };
    const auto note = [&](const char* what) { return [&seen, what] { seen += std::string(what) + " "; }; };
    figure.animation("idle");
    figure.play(0, "hit", false)->onEnd = note("replaced");
    figure.play(0, "hit", false)->onEnd = note("ended");
    figure.play(1, "wink", false)->onEnd = note("cleared");
    EXPECT_EQ(corner(), Vec2(4, 2));
    for (int i = 0; i < 4; i++) runFrame(0.2);
    EXPECT_EQ(seen, "SFX:pow ended ");
    EXPECT_EQ(corner(), Vec2(4, 2)) << "the last moment stays";
    figure.clear();
    for (int i = 0; i < 4; i++) runFrame(0.2);
    EXPECT_EQ(seen, "SFX:pow ended ");
    EXPECT_EQ(corner(), Vec2(0, 0));
    EXPECT_FALSE(figure.play(0, "dance", true));
}

TEST_F(FigureTest, OneAnimationFlowsIntoAnother) {
    figure.mix("idle", "hit", 0.4f);
    figure.animation("idle");
    figure.play(0, "hit", true);
    EXPECT_EQ(corner().x, 0);
    runFrame(0.1);
    EXPECT_FLOAT_EQ(corner().x, 1);
    runFrame(0.3);
    EXPECT_EQ(corner().x, 4);
}

TEST_F(FigureTest, WearsWhatItHasAndTurnsRound) {
    NEEDS_SCREEN(16, 8);
    Camera& camera = Object::make("camera").add<Camera>();
    camera.orthographicSize = 4;
    camera.object().position({0, 4});
    const auto colors = [&](const char* name) {
        runFrame(0.1);
        const Pixels picture = takePicture(name);
        std::string all;
        for (const int x : {4, 7, 8, 11}) {
            const Color c = colorAt(picture, x, 1);
            all += c == kBlack ? '.' : c == kWhite ? 'w' : c.r > 0.5f ? 'r' : 'b';
        }
        return all;
    };
    EXPECT_EQ(colors("figure"), "ww..");
    EXPECT_TRUE(figure.skin("red"));
    EXPECT_FALSE(figure.skin("green"));
    EXPECT_EQ(colors("figure_red"), "rr..");
    figure.skins({"red", "missing", "hat"});
    EXPECT_EQ(colors("figure_hat"), "br..");
    figure.object().angles({0, 180, 0});
    EXPECT_EQ(colors("figure_turned"), "..rb");
    Object& copy = figure.object().copy();
    figure.data(nullptr);
    EXPECT_EQ(colors("figure_copy"), "..rb");
    copy.destroy();
    EXPECT_EQ(colors("figure_gone"), "....");
}

TEST_F(FigureTest, TheSampleWorldsCastStandsAndBreathes) {
    NEEDS_SCREEN(800, 450);
    const Bundle bundle("figures", worldFolder() + "/content/android/figures");
    Camera& camera = Object::make("camera").add<Camera>();
    camera.background = Color::bytes(90, 120, 160);
    camera.object().position({0, 520});
    float x = -600;
    for (const char* name : {"pip", "nori", "murk"}) {
        Object& o = Object::make(name);
        o.position({x += 300, 0});
        o.scale(0.6f);
        Figure& figure = o.add<Figure>();
        figure.data(bundle.load<SkeletonData>(std::string(name) + "_SkeletonData"));
        ASSERT_TRUE(figure.data()) << name;
        EXPECT_TRUE(figure.skin("happy"));
        figure.animation("idle");
    }
    runFrame(0.1);
    const Pixels before = takePicture("cast");
    for (int i = 0; i < 4; i++) runFrame(0.3);
    EXPECT_NE(takePicture("cast_later").rgba, before.rgba);
}
