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
        data->layers = {{"body", {0, 2}}, {"hat", {2, 2}, "body"}, {"lid", {}, "hat", true}};
        data->skins = {{"00", {{"body", picture(kWhite)}}},
                       {"red", {{"body", picture({1, 0, 0})}}},
                       {"hat", {{"hat", picture({0, 0, 1}, 2)}, {"lid", picture({0, 1, 0}, 1)}}}};
        data->animations = {
            {"idle", clip("idle", "'loops':true,'curves':{'x':[[0,0]]}")},
            {"hit",
             clip("hit", "'seconds':0.5,'curves':{'x':[[0,4]]},'events':[{'at':0.2,'name':'SFX','text':'pow'}]")},
            {"wink", clip("wink", "'curves':{'y':[[0,2]]}")},
            {"bow", clip("bow", "'curves':{'body.angle':[[0,90]],'hat.x':[[0,3]],'lid.active':[[0,1]]}")}};
        figure.data(data);
    }
    // Only the left part is painted, so that mirrored figures can be told.
    static FigurePicture picture(Color color, int columns = 4) {
        Pixels pixels(8, 4);
        for (int y = 0; y < 4; y++)
            for (int x = 0; x < columns; x++)
                for (int k = 0; k < 4; k++) pixels.at(x, y)[k] = uint8_t(color.packed() >> (8 * k));
        return {New<Texture>(pixels), {0, 0, 1, 1}, {-4, 0, 8, 4}};
    }
    // Where the lower left corner of a layer's picture has gone; layers that are not shown don't count.
    Vec2 corner(size_t layer = 0) {
        const Vertex& v = figure.drawList().runs()->at(layer).corners.front();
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

TEST_F(FigureTest, LayersMoveAboutTheirJointsAndCarryOthers) {
    figure.skins({"00", "hat"});
    EXPECT_EQ(figure.drawList().runs()->size(), 2) << "the lid is hidden";
    figure.animation("bow");
    EXPECT_EQ(figure.drawList().runs()->size(), 3);
    const auto near = [](Vec2 a, Vec2 b) { return (a - b).length() < 0.001f; };
    EXPECT_TRUE(near(corner(0), {6, -2})) << "lies on its side";
    EXPECT_TRUE(near(corner(1), {6, 1})) << "moved along the body";
    EXPECT_TRUE(near(corner(2), corner(1)));
}

TEST_F(FigureTest, TheOutlineRunsRoundTheWholeFigure) {
    NEEDS_SCREEN(16, 12);
    Camera& camera = Object::make("camera").add<Camera>();
    camera.orthographicSize = 6;
    camera.object().position({0, 2});
    figure.skins({"00", "hat"});
    const auto row = [&](const char* name) {
        runFrame(0.1);
        const Pixels picture = takePicture(name);
        std::string all;
        for (int x = 2; x < 12; x++) {
            const Color c = colorAt(picture, x, 5);
            all += c.g < 0.5f && c.r > 0.5f ? 'o' : c == kWhite ? 'w' : c.b > 0.5f ? 'b' : '.';
        }
        return all;
    };
    EXPECT_EQ(row("figure_plain"), "..bbww....");
    figure.outline({1, 0, 0});
    EXPECT_EQ(row("figure_outline"), "..bbwwooo.") << "and not round the hat";
    figure.outline(kTransparent);
    EXPECT_EQ(row("figure_plain"), "..bbww....");
}

TEST_F(FigureTest, TheSampleWorldsCastPlaysEveryPartOfABattle) {
    NEEDS_SCREEN(1600, 2000);
    const Bundle bundle("battle", worldFolder() + "/content/android/battle");
    Camera& camera = Object::make("camera").add<Camera>();
    camera.background = Color::bytes(120, 160, 130);
    camera.orthographicSize = 1000;
    float y = 820;
    for (const char* name :
         {"hero_f", "hero_m", "pip", "nori", "juniper", "bram", "odile", "sootling", "gloomoth", "inkcap", "murk"}) {
        const auto data = bundle.load<SkeletonData>(std::string(name) + "_SkeletonData");
        ASSERT_TRUE(data) << name;
        float x = -700;
        for (const auto& [move, at] : std::initializer_list<std::pair<const char*, float>>{{"idle", 0},
                                                                                           {"idle", 2.35f},
                                                                                           {"walk", 0.17f},
                                                                                           {"atk", 0.17f},
                                                                                           {"atk", 0.33f},
                                                                                           {"wound", 0.12f},
                                                                                           {"dead", 0.3f},
                                                                                           {"dead", 0.7f}}) {
            Object& o = Object::make(name);
            o.position({x, y});
            o.scale(0.16f);
            x += 200;
            Figure& actor = o.add<Figure>();
            actor.data(data);
            const auto entry = actor.play(0, move, true);
            ASSERT_TRUE(entry) << name << " cannot " << move;
            entry->time = at;
        }
        y -= 180;
    }
    runFrame(0);
    takePicture("cast");
}
