/*
 * Plays the game from the first launch through fourteen quests, by the names of buttons that can
 * be clicked. win() and goHome() know no fixed sequence: they keep tapping whichever listed button
 * is there until a condition holds, so dialogs may come in any order. Between the quests visit()
 * makes short tours, and belongings() before and after shows whether most of them had an effect.
 */
#include "core/client_config.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "quests/expeditions/idle_game.h"
#include "tests/support/road.h"

// The first days of a player on a fresh device, by taps only.
class NewcomerTest : public RoadTest {
protected:
    // Stops at the first button that takes the tap, so a call makes at most one click and the
    // order of names is a priority.
    static bool clickFirst(std::initializer_list<const char*> buttons) {
        return std::ranges::any_of(buttons, player::tryClick);
    }

    // The added commas make whole names match: "shop, areas" becomes ", shop, areas," and contains
    // ", areas,", which a longer name merely ending in areas would not.
    static bool isHome() {
        return isIn("2_Lobby") && (", " + Hand::clickable() + ",").find(", areas,") != std::string::npos;
    }

    static void goHome() {
        const auto isBack = [] {
            if (isHome()) return true;
            if (!clickFirst({"ButtonOK", "ok", "skipBtn", "closeBtn", "tutorialSkip"})) player::key(Key::Escape);
            player::frames(20);
            return isHome();
        };
        ASSERT_TRUE(player::waitFor(isBack, 120)) << message() << " one can click " << Hand::clickable();
    }

    // From areas to quest, preparation, battle, result and back.
    static void win(int quest) {
        SCOPED_TRACE(quest);
        const auto isPassed = [quest] { return ClientData::instance->IsPassedBattle(1, quest); };
        // The last one comes after the next area has opened.
        const char* const area = quest == 14 ? "1" : "enterArea";
        const char* const refill = quest == 14 ? "yesBtn" : "ButtonYes";
        // Each round first clears dialogs or results, then in the lobby takes a step towards the
        // quest unless it is passed. The area comes last in that list, so it is tapped when none
        // of the other buttons can be.
        const auto isBack = [&] {
            clickFirst({"ButtonOK", "ok", "skipBtn", "continueBtn", "bt_backLobbyBtn", "ButtonYes", "closeBtn",
                        "tutorialSkip", refill});
            if (isIn("2_Lobby") && !isPassed()) clickFirst({"goButton", "enterQuest", "setSail", area});
            player::frames(20);
            return isPassed() && isIn("2_Lobby");
        };
        ASSERT_TRUE(player::waitFor(isBack, 900)) << message() << " one can click " << Hand::clickable();
        EXPECT_TRUE(LobbyMode::instance->idleGameUI->questBG->object().active()) << "the team wanders nowhere";
    }

    // Rows are named by their place in the order, too: "_1001" is that of 1001.
    static std::string row(const char* ending) {
        if (*ending != '_') return ending;
        const std::string all = Hand::clickable() + ",";
        // For "shop, 0002_1001," and "_1001", end is 10 and start 5, which gives "0002" and the
        // full name "0002_1001". Before the first name there is no blank, and npos + 1 wraps to 0,
        // so the cut still begins at the start.
        const size_t end = all.find(std::string(ending) + ","), start = all.rfind(' ', end);
        return end == all.npos ? ending : all.substr(start + 1, end - start - 1) + ending;
    }

    // Opens and uses a page by these taps, and goes home.
    static void visit(std::initializer_list<const char*> taps) {
        goHome();
        // The name is looked up just before its tap, as a row may appear only after the tap
        // before.
        for (const char* tap : taps) player::click(row(tap)), player::frames(40);
        goHome();
    }

    struct Belongings {
        int companions, experience, gems, coins, tokens, goods;
        friend bool operator==(const Belongings&, const Belongings&) = default;
    };
    // Experience is the sum over the companions, and goods adds the number of assets to the
    // amounts of items.
    static Belongings belongings() {
        const ClientData& data = *ClientData::instance;
        int experience = 0, goods = data.myAssets.count();
        for (const auto& card : data.myCards) experience += card->experience;
        for (const auto& item : data.myItems) goods += item->amount;
        const int gems = data.GetAmount(10001), coins = data.GetAmount(10004), tokens = data.GetAmount(10006);
        return {data.myCards.count(), experience, gems, coins, tokens, goods};
    }
};

TEST_F(NewcomerTest, PlaysTheFirstQuestsAndTriesWhatThereIs) {
    launch(), reachStart(), reachLobby();
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    for (int quest = 1; quest <= 5; quest++) win(quest);

    Belongings before = belongings();
    visit({"missions", "reciveAllBtn", "ButtonYes"});
    EXPECT_GT(belongings().gems, before.gems);

    before = belongings();
    visit({"ferry", "gachaOne", "ButtonYes", "skipBtnObj"});
    EXPECT_NE(belongings(), before) << "the first draw is free";

    visit({"team", "autoTeamBtn", "fillTeam"});

    before = belongings();
    visit({"companions", "companionTab", "_00001001", "upgradeBtn", "plusBtn", "okBtn"});
    EXPECT_GT(belongings().experience, before.experience);

    before = belongings();
    visit({"shop", "0_000002_000001", "okBtn"});
    EXPECT_NE(belongings(), before);

    visit({"guild", "0000_K1", "applyBtn", "ButtonYes"});

    before = belongings();
    visit({"000001_casino", "dice", "sum7", "BetButton"});
    EXPECT_NE(belongings().tokens, before.tokens);

    before = belongings();
    // Nothing may be lost or gained by starting again.
    restart(), reachStart(), reachLobby();
    EXPECT_EQ(belongings(), before);

    for (int quest = 6; quest <= 14; quest++) win(quest);
}
