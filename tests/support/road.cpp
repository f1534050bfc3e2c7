/*
 * Drives the program from its first scene to the lobby by waiting for scenes and objects by name
 * and clicking what they offer. The order is launch, reachStart, reachLobby, since each begins
 * where the one before it ends. The state is read from the active scene's tree and the open
 * dialog, whose message is added to most failures as a hint.
 */
#include "tests/support/road.h"

#include "app/scenes.h"
#include "app/steps.h"
#include "core/client_config.h"
#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/device/device.h"
#include "engine/scene/scene.h"
#include "engine/toolkit/ui_root.h"
#include "startup/title_mode.h"
#include "startup/ui_captcha.h"
#include "tests/support/pictures.h"
#include "ui/dialogs/ui_pop_manager.h"

RoadTest::RoadTest(const std::string& belongings) : OnlineTest(belongings) {
    openTestScreen(960, 540);
    device().language = DeviceLanguage::English;
    defineScenes();
}

void RoadTest::launch() {
    Scene::load(kFirstScene);
    player::frames(1);
}

void RoadTest::restart() {
    resetAll();
    // Has to follow resetAll and come before launch, which loads the first scene.
    files::folders().shipped = worldFolder() + "/shipped";
    launch();
}

void RoadTest::reachStart() {
    ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    // The settings are asked for only while they have not been checked, so a second start goes
    // without this click.
    if (!ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_settingChecked)) player::click("done");
    ASSERT_TRUE(player::waitFor([] { return isShown("StartButton"); })) << message();
}

void RoadTest::reachLobby(bool readsPopUps) {
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] { return isIn("1_Download_Avatar"); })) << message();
    // This condition also acts: each frame it tries whatever may stand in the way, in whichever
    // order that comes, and a failed try does no harm.
    ASSERT_TRUE(player::waitFor([] {
        tapThroughStory();
        player::tryClick("ButtonOK");           // to the size of the download
        player::tryClick("GoNextSceneButton");  // past the banners
        return isIn("2_Lobby") && !isShown("customBlackBlocker");
    })) << message();
    while (readsPopUps && UIPopManager::GetInstance()->IsPopping()) player::key(Key::Escape), player::frames(5);
}

void RoadTest::answerCaptcha(float place) {
    const auto corners = UICaptcha::instance->slider->object().get<UIWidget>()->worldCorners();
    const Camera& camera = UIRoot::first()->camera();
    const Vec2 left = camera.toPixel(corners[0]), right = camera.toPixel(corners[2]);
    const Vec2 to{left.x + (right.x - left.x) * place, (left.y + right.y) / 2};
    // Both ends are the same point, so the slider is pressed at the target rather than pulled
    // there.
    player::drag(to, to);
    player::click("captchaRoot/check");
}

bool RoadTest::isIn(std::string_view scene) { return Scene::active().name() == scene; }

static bool shows(const Object& object, std::string_view name) {
    // An inactive parent hides its whole subtree, so the search stops here.
    if (!object.isActiveInScene()) return false;
    return object.name() == name ||
           std::ranges::any_of(object.children(), [&](const Object* child) { return shows(*child, name); });
}

bool RoadTest::isShown(std::string_view name) {
    return std::ranges::any_of(Scene::active().roots(), [&](const Object* root) { return shows(*root, name); });
}

std::string RoadTest::message() {
    const Ref<UIPopUp_>& dialog = UIPopUp_::ins;
    return dialog && dialog->object().isActiveInScene() ? dialog->Message->text() : "";
}
