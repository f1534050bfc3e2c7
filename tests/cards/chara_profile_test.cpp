#include "cards/chara_profile.h"

#include "cards/ui_card.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

namespace {

struct CharaProfileTest : RoadTest {
    CharaProfileTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::frames(150);
        openTestScreen(1920, 1080);
    }
    static Shared<Card> owned(int id) {
        return ClientData::instance->myCards.find([id](const auto& card) { return card->id == id; });
    }
    Ref<CharaProfile> open(int id) {
        const Ref<CharaProfile> page = LobbyMode::GetCharaProfileUI();
        page->InitialData(owned(id)->assetID, {owned(1001)->assetID, owned(1002)->assetID}, false);
        page->Open();
        player::frames(40);
        return page;
    }
};

constexpr int kPip = 1001;

}  // namespace

TEST_F(CharaProfileTest, Looks) {
    open(kPip);
    takePicture("profile_stats");
    player::click("allStatsBtn"), player::frames(30), takePicture("profile_all"), player::key(Key::Escape);
    player::frames(20);
    player::click("skillToggle"), player::frames(30), takePicture("profile_skills");
    player::click("kizunaBtn"), player::frames(30), takePicture("profile_bond");
    player::click("abilityToggle"), player::frames(10);
    player::click("expand"), player::frames(30), takePicture("profile_expand"), player::key(Key::Escape);
    player::frames(20);
    player::click("LimitBreakBtn"), player::frames(30), takePicture("profile_limit"), player::key(Key::Escape);
    player::frames(20);
    player::click("upgradeBtn"), player::frames(30), takePicture("profile_exp"), player::key(Key::Escape);
    player::frames(20);
    player::click("awakenBtn"), player::frames(30), takePicture("profile_awaken"), player::key(Key::Escape);
}
