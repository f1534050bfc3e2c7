/*
 * Opens the resource viewer in the lobby and clicks through its tabs, checking what each row
 * brings up. The constructor does the way to the lobby, so each test begins with an open viewer.
 * choose() picks a tab and then a row, with frames after each click for lists and models to
 * appear.
 */
#include "engine/figure/figure.h"
#include "lobby/lobby_mode.h"
#include "startup/resource_viewer/ui_debug.h"
#include "startup/resource_viewer/ui_debug_camera_setting.h"
#include "tests/support/road.h"

namespace {

struct ResourceViewerTest : RoadTest {
    ResourceViewerTest() {
        launch(), reachStart(), reachLobby();
        viewer = LobbyMode::OpenUI("prefab", "UIDebug", true, false)->get<UIDebug>();
        player::frames(30);
    }
    void choose(const char* tab, const char* row) {
        player::click(tab), player::frames(30);
        player::click(row), player::frames(30);
    }
    Ref<UIDebug> viewer;
};

}  // namespace

TEST_F(ResourceViewerTest, ShowsWhatTheTableNames) {
    choose("models", "001_pip");
    // Counts what stands on the stage, so a choice that adds instead of replacing would show as 2.
    const auto models = [this] { return viewer->Char3DRoot->childCount(); };
    ASSERT_EQ(models(), 1);
    player::click("002_nori"), player::frames(30);
    EXPECT_EQ(models(), 1) << "in its place";
    player::click("000_idle"), player::frames(5);
    EXPECT_EQ(viewer->Char3DRoot->getInChildren<Figure>()->animation(), "idle");

    choose("figures", "002_1003");
    EXPECT_EQ(models(), 0);
    EXPECT_TRUE(viewer->AnimationPanel->object().active()) << "its skins";
    choose("effects", "001_Heal");
    EXPECT_EQ(models(), 1);
    // An effect leaves the stage by itself when it has played.
    player::frames(300);
    EXPECT_EQ(models(), 0);
    choose("sounds", "001_sfx");
    EXPECT_EQ(viewer->AudioPanel->counter(), 3);
    EXPECT_EQ(viewer->LeftItemPanel->counter(), 2) << "a row for each bundle";
    choose("stories", "000_pip_1");
    EXPECT_TRUE(isShown("EventMode"));
}

TEST_F(ResourceViewerTest, ItsCameraComesNearerAndRises) {
    UIDebugCameraSetting& settings = *viewer->CameraPanel;
    const Object& camera = settings.CameraMain->object();
    EXPECT_NEAR(camera.position().z, -3.5f, 0.01f);
    // The sliders move the camera at once, with no frame between. Distance 1 takes z from -3.5 to
    // -6, and the label shows it without the sign.
    settings.CameraDistance->value(1), settings.CameraHeight->value(0.5f);
    EXPECT_NEAR(camera.position().z, -6, 0.01f);
    EXPECT_NEAR(camera.position().y, 0.85f, 0.01f);
    EXPECT_EQ(settings.D->text(), "6.00f");
}
