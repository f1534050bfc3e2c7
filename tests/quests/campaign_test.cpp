#include "engine/toolkit/ui_scroll_view.h"
#include "lobby/lobby_mode.h"
#include "tests/support/road.h"
#include "tests/support/pictures.h"
namespace {
struct CampaignTest : RoadTest {
    CampaignTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
};
}
TEST_F(CampaignTest, X) {
    openTestScreen(1920, 1080);
    player::frames(60);
    UIScrollView& v = *LobbyMode::instance->lobbyTopUI->child(1).getInChildren<UIScrollView>();
    printf("HERE %s %f %f should %d\n", v.object().name().c_str(), v.bounds().width, v.bounds().height, v.shouldMove());
    player::drag({1700, 580}, {1400, 580});
    printf("HERE at once %f\n", v.dragAmount().x);
    player::frames(60);
    printf("HERE amount %f\n", v.dragAmount().x);
    v.dragAmount({0.5f, 0}); printf("HERE a %f\n", v.dragAmount().x);
    player::frames(1); printf("HERE b %f\n", v.dragAmount().x);
    player::frames(60); printf("HERE c %f\n", v.dragAmount().x);
}
