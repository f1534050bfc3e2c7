/*
 * Checks the hall of an experienced player: the chosen characters, the profile page with its name,
 * the hold that hides the hall, and the card's picture that stands in for a missing figure. The
 * fixture's constructor already goes all the way to the lobby, so each test begins in the hall.
 * Some tests then act by clicks and touches, others change LobbyMode or the profile directly and
 * call RefreshLobbyCard() to make the hall follow. The name label read by who() tells which
 * character is shown.
 */
#include "cards/my_unit_sprite.h"
#include "engine/input/input.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "tests/support/road.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tiles/character_card_cg.h"

class LobbyCharacterTest : public RoadTest {
protected:
    // All of this runs before the body of each test, so LobbyMode::instance and
    // ClientData::instance can be used from its first line.
    LobbyCharacterTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    static std::string who() { return LobbyMode::instance->lobbyCardName->text(); }
};

TEST_F(LobbyCharacterTest, ThePlayerStepsThroughTheChosenOnes) {
    LobbyMode& lobby = *LobbyMode::instance;
    EXPECT_FALSE(isShown("changeCV_next")) << "only one was chosen";
    const ClientData& data = *ClientData::instance;
    data.myProfile->SetLobbyDisplay({data.myCards[1]->assetID, data.myCards[2]->assetID, data.myCards[3]->assetID});
    // The same three characters are walked through twice, once with a config that lets the row go
    // round and once with an empty config, where it ends at the last one.
    for (const bool goesRound : {true, false}) {
        ConfigIntData::GetInstance()->SetDataInfo(goesRound ? R"([{"key":"menu_charaDisplay_changeType","content":1}])"
                                                            : "[]");
        lobby.RefreshLobbyCard(LobbyMode::FIRST);
        std::string seen = who();
        // tryClick() is used because the button is gone at the end of a row that does not go
        // round. The third step then does nothing and the name is read once more, which gives
        // "Juniper Juniper", while the other setting comes back to "Pip".
        for (int i = 0; i < 3; i++) player::tryClick("changeCV_next"), seen += " " + who();
        EXPECT_EQ(seen, goesRound ? "Pip Nori Juniper Pip" : "Pip Nori Juniper Juniper");
        EXPECT_EQ(isShown("changeCV_next"), goesRound);
        // At the end of a row that does not go round, the way back must be offered. Nothing is
        // asked of this button when the row goes round.
        EXPECT_TRUE(isShown("changeCV_prev") || goesRound);
    }
}

TEST_F(LobbyCharacterTest, ANameIsSavedWhenTheServerTakesIt) {
    const auto rename = [](const char* name) {
        player::click("editName");
        player::click("Input");
        player::type(name);
        player::click("ButtonYes");
    };
    player::click("ProfileUI");
    // Opens the input and leaves it by one press of the back key. If the key first had something
    // typed to take back, the input would still be there.
    player::click("editName"), player::frames(30);
    player::key(Key::Escape), player::frames(30);
    EXPECT_FALSE(player::tryClick("Input")) << "nothing was typed that the back key could take back first";
    const Ref<ProfilePersonal> page = LobbyMode::instance->object().getInChildren<ProfilePersonal>();
    // The server refuses the first change, so the page must keep "Mira" and show a message instead
    // of taking the new name early.
    server.faults.add("refuse=-1@ChangeProfile");
    rename("n");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(page->myName->text(), "Mira");
    player::click("ButtonOK");
    server.faults.clear();
    rename("m");
    // Typing adds to what the input holds. The refused attempt left "Miran" in it, and "m" makes
    // "Miranm", so the player does not lose his text by a refusal.
    EXPECT_TRUE(player::waitFor([&] { return page->myName->text() == "Miranm"; })) << "what was refused is still there";

    // The same page is then set up with somebody else's data. The name changes and the button to
    // edit it must go.
    const auto other = New<PlayerData>();
    other->profile = New<UserInfo>("Ann", 1, 1, Gender::FEMALE, 1, 1);
    other->cards = kEmpty;
    page->Setup(other);
    EXPECT_EQ(page->myName->text(), "Ann");
    EXPECT_FALSE(isShown("editName"));
}

TEST_F(LobbyCharacterTest, AHeldHallShowsNothingElseUntilItIsTouchedAgain) {
    // The two frames after the release let the hall react before it is looked at.
    const auto touch = [](int frames) {
        Hand::press({480, 270}), player::frames(frames), Hand::release(), player::frames(2);
    };
    // A touch of 40 frames hides the hall. The next touch brings it back whether it is long or
    // short, so a second hold must not count as another wish to hide it. Each round ends with the
    // hall shown, which the following round relies on.
    for (const int frames : {40, 3}) {
        touch(40);
        EXPECT_FALSE(isShown("hallRoot"));
        touch(frames);
        EXPECT_TRUE(isShown("hallRoot"));
    }
}

TEST_F(LobbyCharacterTest, WithoutAFigureTheCardsPictureFillsTheHall) {
    LobbyMode& lobby = *LobbyMode::instance;
    // Takes the figure away. RefreshLobbyCard() then has to fall back to the full picture of the
    // same card, which is why its name is compared with the label.
    lobby.lobbyCard->object().active(false);
    lobby.lobbyCard = nullptr;
    lobby.RefreshLobbyCard(LobbyMode::FIRST);
    const auto picture = CharacterCardCG::GetActive();
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->cardInfo->GetName(), who());
    // The position is read after the picture has had 60 frames to settle, and again 60 frames
    // after the tilt.
    player::frames(60);
    const float before = picture->object().position().x;
    Input::acceleration({0.5f, 0, 0});
    player::frames(60);
    EXPECT_NE(picture->object().position().x, before) << "it follows the phone";
    lobby.CV();
    EXPECT_TRUE(player::waitFor([] { return isShown("speech"); }));
    // A page hides the picture, and closing the page shows it again. The picture is switched off
    // for that time and not destroyed, since the same object is still asked afterwards.
    player::click("areas");
    EXPECT_FALSE(picture->object().active());
    player::frames(60);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return CharacterCardCG::GetActive()->object().active(); }));
    // Here the picture is closed by hand and a page that has nothing to do with it is closed
    // afterwards. That alone must bring the picture back.
    CharacterCardCG::CloseActive();
    Object::make("page").add<UIViewFlow>().Close();
    EXPECT_TRUE(CharacterCardCG::GetActive()->object().active()) << "every page leads back to it";
}
