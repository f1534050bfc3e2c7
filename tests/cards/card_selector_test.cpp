/*
 * Drives the lobby's card picker by taps and checks what comes back to the caller. Setup() names
 * the cards, the limit and the callbacks, Open() shows the dialog, and the pick ends with a tap or
 * a button, depending on the mode. In a team the cards keep their numbered places; elsewhere the
 * numbers close up.
 */
#include "cards/card_selector.h"

#include "cards/ui_card.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/lists/base_scroll_view.h"

namespace {

struct CardSelectorTest : RoadTest {
    CardSelectorTest() : RoadTest(veteran()) {
        // The lobby comes first, because the dialog is fetched from it.
        launch(), reachStart(), reachLobby();
        player::frames(120);  // until the black has gone
        picker = LobbyMode::GetCardSelectorUI();
        for (const auto& card : ClientData::instance->myCards) all.add(card->assetID);
    }
    void open() { picker->Open(), player::frames(20); }
    UICard& tile(const Text& id) {
        // Rows without a card are passed over; an id that no row has ends the test with an
        // exception.
        for (const auto& row : picker->scrollView->GetObjects())
            if (auto* const card = row->object().get<UICard>(); card->thisAsset && card->thisAsset->assetID == id)
                return *card;
        throw GameError("no such tile: " + id);
    }
    void tap(const Text& id) { player::click(tile(id).object()); }
    // "1" for the first, "-" for a card that is not chosen
    std::string order(const Text& id) {
        return tile(id).selectorUI->active() ? std::string(tile(id).selectorOrder->text()) : "-";
    }

    Ref<CardSelector> picker;
    List<Text> all = kEmpty;
    List<Text> picked;
    int ended = 0;
    // Counting the calls tells a pick that has not ended from one that ended with nothing.
    Callback<List<Text>> pickAll = [this](const List<Text>& ids) { picked = ids, ended++; };
};

}  // namespace

TEST_F(CardSelectorTest, OneCardEndsThePickWithTheFirstTap) {
    Text one = "nothing";
    picker->Setup(all, true, "2_lobby_choose_team", [&](Text id) { one = id; }, nullptr, CardData::Type::Unit);
    open();
    takePicture("picker_one");
    EXPECT_FALSE(isShown("okBtn"));
    tap(all[1]);
    EXPECT_EQ(one, all[1]);
    EXPECT_FALSE(picker->object().active());
    open();
    // Taking the card away is an answer as well: the callback gets a Text that is none.
    player::click("removeOneBtn");
    EXPECT_TRUE(one.isNone());
}

TEST_F(CardSelectorTest, InATeamEverybodyKeepsTheirPlace) {
    picker->Setup(CardSelector::Type::TEAM, all, {all[0], "", all[2]}, 3, false, "2_lobby_choose_teamAll", pickAll,
                  nullptr);
    open();
    takePicture("picker_team");
    // all[3] fills the gap in the middle, and all[4] finds no place. Taking all[0] out leaves the
    // first place empty, so all[2] stays 3.
    tap(all[3]);
    EXPECT_EQ(order(all[3]), "2");
    tap(all[4]);
    EXPECT_EQ(order(all[4]), "-") << "three are enough";
    tap(all[0]);
    EXPECT_EQ(order(all[2]), "3");
    player::click("okBtn");
    EXPECT_EQ(picked.items(), (std::vector<Text>{"", all[3], all[2]}));
}

TEST_F(CardSelectorTest, ElsewhereTheOthersMoveUp) {
    picker->Setup(CardSelector::Type::OTHER, all, {all[0], all[1], all[2]}, all.count(), false,
                  "2_lobby_change_display", pickAll, nullptr);
    open();
    tap(all[0]);
    // With all[0] gone, 2 and 3 become 1 and 2.
    EXPECT_EQ(order(all[1]) + order(all[2]), "12");
    player::click("deSelectAllBtn");
    // Whether or not the button can be pressed, the callback must stay silent.
    player::tryClick("okBtn");
    EXPECT_EQ(ended, 0) << "nothing is chosen";
    player::click("selectAllBtn");
    player::click("okBtn");
    EXPECT_EQ(picked.items(), all.items());
}

// The callers share one dialog.
TEST_F(CardSelectorTest, ALaterPickAnswersToItsOwnCaller) {
    int wrong = 0;
    picker->Setup(
        {"no card of mine"}, true, "2_lobby_choose_team", [&](Text) { wrong++; }, [&] { wrong++; },
        CardData::Type::Unit);
    open();
    EXPECT_TRUE(isShown("HintEmptyLabel"));
    // Closed without an answer, so neither callback of the first caller has run when Setup comes
    // again.
    picker->object().active(false);
    picker->Setup(CardSelector::Type::OTHER, all, nullptr, 1, false, "2_lobby_change_display", pickAll, nullptr);
    open();
    // With a limit of one the tap ends the pick without okBtn.
    tap(all[2]);
    EXPECT_EQ(picked.items(), std::vector<Text>{all[2]});
    EXPECT_EQ(wrong, 0);
}
