/*
 * Plays visits to the outfit panel for card 1003 with clicks, keys and touches, and checks what
 * the card wears afterwards. Tapping an outfit merely shows it; leaving the panel sends DoAction,
 * and the card changes once the server has answered. So the tests compare what is shown with what
 * is worn, while the server refuses, loses or delays its reply.
 */
#include "cards/outfits/skin_panel.h"

#include "cards/chara_profile.h"
#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "engine/input/hand.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/road.h"
#include "ui/tiles/ui_template_card.h"

namespace {

constexpr int kJuniper = 1003, kDress = 10062, kApron = 10063;  // the apron is not owned

struct SkinPanelTest : RoadTest {
    SkinPanelTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    static void answer(const std::string& button) {
        player::click(button);
        player::frames(60);
    }
    // Reads the client's copy of the card. 0 means that no outfit is worn, and the tile for that
    // choice is named "0".
    static int worn() {
        const auto card = ClientData::instance->myCards.find([](const auto& card) { return card->id == kJuniper; });
        return card->GetAttribute(AttributeKey::Card::skin);
    }
    static std::string shown() {
        return LobbyMode::instance->GetUI("prefab", "SkinPanel")->get<SkinPanel>()->currentSkinName->text();
    }
    static void openFromCard() { answer("companions"), answer(toText(kJuniper)), answer("skinBtn"); }
};

}  // namespace

TEST_F(SkinPanelTest, ALongPressOnAnOutfitTriesItOn) {
    answer("bag");
    const auto bag = LobbyMode::instance->GetUI("prefab", "ItemPanel");
    Ref<Object> dress;
    bag->eachInChildren<UITemplateCard>([&](UITemplateCard& tile) {
        if (tile.id == kDress && tile.clickContainer) dress = tile.object();
    });
    ASSERT_TRUE(dress);
    const Vec2 place = Hand::placeOf(*dress);
    // Start and end are the same point, so the finger rests on the tile and the drag counts as a
    // long press.
    player::drag(place, place, 40);
    player::frames(60);
    EXPECT_EQ(shown(), "Festival dress");
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(worn(), kDress);
    EXPECT_TRUE(isShown("hallRoot"));
}

TEST_F(SkinPanelTest, ClosingPutsOnWhatIsShownIfItIsOwned) {
    openFromCard();
    answer(toText(kApron));
    EXPECT_TRUE(isShown("lockedHint") && isShown("cashierCard"));
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(worn(), 0);
    // The apron is not owned, so closing drops it without asking the server at all.
    EXPECT_TRUE(server.received("DoAction").empty());

    answer("skinBtn"), answer(toText(kDress));
    server.faults.add("refuse=-1:Still wet.@DoAction");
    player::key(Key::Escape), player::frames(60);
    EXPECT_NE(message().find("Still wet."), std::string::npos);
    answer("ButtonOK");
    EXPECT_EQ(worn(), 0);

    // A lost answer is asked for again, with the same outfit.
    answer("skinBtn"), answer(toText(kDress));
    server.faults.add("half@DoAction");
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(message(), Caption::Get("error_connect"));
    answer("ButtonYes");
    EXPECT_EQ(worn(), kDress);
    EXPECT_TRUE(isShown("skinBtn"));
}

TEST_F(SkinPanelTest, TheLastChoiceCountsThoughTheFirstIsStillOnItsWay) {
    openFromCard(), answer(toText(kDress));
    server.faults.add("slow=3@DoAction");
    player::click("back"), player::frames(20);
    answer("skinBtn"), answer("0");
    player::click("back");
    // worn() was 0 before the dress, too. Two requests are the proof that the dress was really
    // sent and then replaced.
    EXPECT_TRUE(player::waitFor([&] { return server.received("DoAction").size() == 2; }, 20));
    player::frames(60);
    EXPECT_EQ(worn(), 0);
}

TEST_F(SkinPanelTest, WhatAFingerDoesWhileTheReplyComesArrives) {
    answer("companions"), answer(toText(kJuniper));
    const CharaProfile& page = *LobbyMode::instance->GetUI("prefab", "CharaProfile")->get<CharaProfile>();
    // Lets one touch span the reply: the finger goes down and half the way before the outfit
    // changes, and the other half and the release come after. The skin must differ from the one
    // worn, or the wait ends at once.
    const auto touchWhileDressing = [&](int skin, Vec2 from, Vec2 way) {
        answer("skinBtn"), answer(toText(skin));
        server.faults.add("slow=3@DoAction");
        player::click("back"), player::frames(20);
        Hand::press(from), player::frames(1);
        Hand::moveTo(from + way * 0.5f), player::frames(1);
        // If the reply were already here, the touch would not span it and the test would show
        // nothing.
        EXPECT_NE(worn(), skin);
        EXPECT_TRUE(player::waitFor([&] { return worn() == skin; }));
        player::frames(20);
        Hand::moveTo(from + way), Hand::release(), player::frames(60);
    };
    const Vec2 button = Hand::placeOf(*page.skinBtn), figure = Hand::placeOf(page.Face->object());
    touchWhileDressing(kDress, button, {});
    EXPECT_TRUE(isShown("currentSkinName")) << "a tap opens the outfits";
    player::click("back"), player::frames(60);
    const Text name = page.Name->text();
    // The finger is at -200 when the reply comes and at -400 when it lifts, which must still count
    // as one swipe.
    touchWhileDressing(0, figure, {-400, 0});
    EXPECT_NE(page.Name->text(), name) << "a swipe leads on";
}
