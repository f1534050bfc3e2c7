/*
 * Builds one page from widgets.xml over the lobby, then checks and photographs it in three screen
 * shapes. The page is made once and has to adapt to each new size.
 */
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/lobby_mode.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/screen_check.h"

using WidgetsTest = RoadTest;

// All that pages are made of, to look at: build/pictures/widgets.*.png.
TEST_F(WidgetsTest, CanBeReadAndTappedInEveryShape) {
    NEEDS_SCREEN(1920, 1080);
    launch(), reachStart(), reachLobby();
    Object& page = Object::make("page", LobbyMode::instance->PageRoot);
    page.add<UIPanel>().sortingOrder(50);
    Template::parse(files::read(sourceFolder() + "/tests/pages/widgets.xml"), "widgets.xml")->make(page);
    // The height stays 1080 and the width follows from the ratio: 1080 * 20 / 9 = 2400, 1080 * 4 /
    // 3 = 1440.
    for (const auto& [shape, width] : {std::pair("16x9", 1920), {"20x9", 2400}, {"4x3", 1440}}) {
        openTestScreen(width, 1080);
        player::frames(30);
        for (const std::string& fault : faultsOfScreen()) ADD_FAILURE() << shape << ": " << fault;
        takePicture(std::string("widgets.") + shape);
    }
}
