/*
 * Turns the shadow mode setting on and then off, and checks after each change that two objects and
 * the colour of a picture follow it.
 */
#include "ui/controls/disable_h_object.h"

#include <gtest/gtest.h>

#include "core/client_config.h"
#include "tests/support/world.h"

TEST(DisableHObjectTest, HidesAndShowsAsShadowModeSays) {
    const SampleWorld world;
    Object &page = Object::make("page"), &secret = Object::make("secret", page), &camera = Object::make("Camera", page);
    // The null entry checks that a gap in the list does no harm.
    page.add<DisableHObject>().objs = {Ref<Object>(secret), nullptr};
    page.add<DisableHCamera>();
    UIWidget& picture = page.add<UIWidget>();
    picture.color(kWhite);
    page.add<UIShadowkMode>();
    for (const bool isOn : {true, false}) {
        ClientConfig::Set(ClientConfigKey::ForBool::system_shadowMode, isOn);
        // The page goes off and on again after the setting has changed, so that its components are
        // enabled anew and take up the new value.
        page.active(false);
        page.active(true);
        EXPECT_EQ(secret.active(), !isOn);
        EXPECT_EQ(camera.active(), !isOn);
        EXPECT_EQ(picture.color(), isOn ? kBlack : kWhite);
    }
}
