/*
 * Tests the checker that other page tests rely on: small pages written as XML are built in a world
 * of their own, and faultsOfScreen has to name the one fault planted in each, or stay silent.
 * Pages without a fault matter as much as the others, since a checker that complains too often
 * would fail good pages.
 */
#include "tests/support/screen_check.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/template/template.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"

// The pages' own check has to see what players stumble over, and nothing else.
TEST(ScreenCheck, NamesWhatCannotBeReadOrTapped) {
    NEEDS_SCREEN(1920, 1080);
    // Each pair holds a page and a part of the complaint expected, where an empty text means no
    // complaint at all. In the case of a and b, the sprite b comes later and takes touches over
    // 400 by 200 units, so the button a beneath it cannot be reached.
    const std::pair<const char*, const char*> cases[] = {
        {"<box><label text='Read me'/><button text='Go' position='0,-200'/></box>", ""},
        {"<box><label text='One'/><label text='Two' position='10,8'/></box>", "texts overlap"},
        {"<box><label text='A long way out' position='950,0'/></box>", "hangs out of the screen"},
        {"<box><label text='\"2_lobby_nowhere\"'/></box>", "is a key without a text"},
        {"<box><label text='small print' fontSize='14'/></box>", "is set in 14 units"},
        {"<box><label text='Too long for it' width='90' height='40' shrinks='false'/></box>", "does not fit"},
        {"<box><button text='Go' width='60' height='50'/></box>", "smaller than a thumb"},
        {"<box><button text='Go' position='-1400,0'/></box>", "is out of sight"},
        {"<box><button name='a' text='A'/><sprite name='b' component='TouchArea' sprite='white' width='400' "
         "height='200'/></box>",
         "a lies under root/object/b"},
        {"<box inset='0'><button text='Below'/><panel sortingOrder='1'><overlay/><label text='On top'/></panel></box>",
         ""},
        {"<box inset='0'><label text='Aside' position='-900,0'/></box>", "lies behind the notch"},
        {"<box inset='0'><button text='Go' right='0'/></box>", "lies behind the notch"},
        {"<box inset='0'><box component='UIButton TouchArea' inset='0'/><button text='Go' right='20'/></box>", ""},
    };
    for (const auto& [xml, fault] : cases) {
        // Built anew for every case, so no object of an earlier page can overlap this one.
        const SampleWorld world;
        device().notch = 90;
        Object& root = Object::make("root");
        root.add<UIRoot>();
        root.add<UIPanel>();
        Template::parse(xml, "page")->make(root);
        player::frames(2);
        const auto faults = faultsOfScreen();
        std::string all;
        for (const std::string& f : faults) all += f + "\n";
        // A page without a fault must yield nothing, while a faulty one may yield further
        // complaints beside the expected one.
        if (std::string_view(fault).empty())
            EXPECT_EQ(all, "") << xml;
        else
            EXPECT_NE(all.find(fault), all.npos) << xml << "\n" << all;
    }
}
