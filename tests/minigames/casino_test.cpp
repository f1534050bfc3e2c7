/*
 * Plays the casino games as a player would, by clicks and keys against a test server, and compares
 * three things: what the server received, what the client owns and what the page shows. The
 * fixture walks from launch to the lobby and opens the casino before each test; sitDown then
 * enters one game. A play sends its bet and gets the result at once, but the page holds the new
 * amount back until its show is over, and many tests look into that gap. Prepared replies and
 * faults have to be set before the click that triggers the request.
 */
#include <gtest/gtest.h>

#include "core/caption.h"
#include "core/music_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_data.h"
#include "minigames/casino/casino_dice_manager.h"
#include "minigames/casino/casino_race_show.h"
#include "minigames/casino/casino_wheel_manager.h"
#include "minigames/casino/casio_slot_manager.h"
#include "net/client_data.h"
#include "tests/support/road.h"
#include "tests/support/written.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

namespace {

// The item in which bets are paid and most of the prizes below are given.
constexpr int kChip = 10006;

struct CasinoTest : RoadTest {
    CasinoTest() : RoadTest(veteran()) {
        // The comma operator runs these from left to right, and each step needs the screen that
        // the one before it reached.
        launch(), reachStart(), reachLobby();
        LobbyMode::OpenUI("prefab", "UICasino", true, false);
    }
    // T may be a base such as CasinoGame when a test needs only what the games share. The
    // condition is never true, so the wait lasts its full three seconds and gives the page time to
    // load its prices.
    template <class T>
    static Ref<T> sitDown(const char* game, const char* page) {
        player::click(game);
        player::waitFor([] { return false; }, 3);
        return LobbyMode::instance->GetUI("prefab", page)->get<T>();
    }
    // This is the client's record, updated as soon as a reply arrives; the page's coin display may
    // lag behind it on purpose.
    static int owned() { return ClientData::instance->GetItemAmount(kChip); }
    static bool comesBack(const Ref<UIButton>& button) {
        return player::waitFor([&] { return button->isEnabled(); });
    }
    // Counts the requests that reached the server, refused ones included, over the whole test and
    // not per game.
    size_t plays() { return server.received("GetCasinoResult").size(); }
};

}  // namespace

TEST_F(CasinoTest, DiceTakeWhatLiesOnTheTableAndShowThePrizeFirst) {
    const auto page = sitDown<CasinoDiceManager>("dice", "UICasinoDice");
    EXPECT_EQ(MusicManager::current, "casino");
    player::click("BetButton");
    EXPECT_EQ(plays(), 0u) << "nothing was bet";
    // Twelve clicks on one field leave ten chips, the most a field takes. Fields are numbered from
    // the sum 2, so sum7 is areas[5].
    for (int i = 0; i < 12; i++) player::click("sum7");
    EXPECT_EQ(page->areas[5]->betCount(), 10);
    const int before = owned();
    ASSERT_EQ(before, 3450);
    // The new amount adds up: 3450 less ten chips of 100, plus the prize of 5000, is 7450.
    server.replyWith("GetCasinoResult", R"({"errorCode":0,"item":[{"id":10006,"amount":7450}],
        "dice":{"dice1":3,"dice2":4,"id":10006,"amount":5000}})");
    player::click("BetButton");
    ASSERT_TRUE(player::waitFor([&] { return plays() == 1; }));
    // The request names the sum and the number of chips, not their worth in coins.
    EXPECT_EQ(server.received("GetCasinoResult")[0].param.get("dice")["7"].integer(), 10);
    // Once the bet is sent the table is locked, so a late click must not add a chip that the
    // server knows nothing of.
    player::click("sum8");
    EXPECT_EQ(page->areas[6]->betCount(), 0) << "too late";
    player::waitFor([] { return false; }, 1);
    // The reply has already come, but the display still shows the old amount so as not to give the
    // result away.
    EXPECT_EQ(page->coin->amount, before) << "the player sees the dice first";
    EXPECT_TRUE(player::waitFor([&] { return page->result->object().isActiveInScene(); }));
    EXPECT_TRUE(page->areas[5]->WinObject->active());
    // The chips leave the table at the end of the show, and by then the display has caught up with
    // the client's record.
    EXPECT_TRUE(player::waitFor([&] { return page->areas[5]->betCount() == 0; }));
    EXPECT_EQ(page->coin->amount, owned());

    // 1 and 1 make 2, so a bet on 7 wins nothing this time.
    server.replyWith("GetCasinoResult", R"({"errorCode":0,"dice":{"dice1":1,"dice2":1,"id":10006,"amount":0}})");
    // The table is ready again when its button is enabled or when a click on a field gets through.
    // That click may already lay a chip, which does no harm, as the number of chips is not checked
    // in this round.
    ASSERT_TRUE(comesBack(page->UnBetButton) || player::waitFor([&] { return player::tryClick("sum7"); }));
    player::click("sum7"), player::click("BetButton");
    ASSERT_TRUE(player::waitFor([&] { return plays() == 2 && page->areas[5]->betCount() == 0; }));
    EXPECT_FALSE(page->result->object().active()) << "what was won before";
}

TEST_F(CasinoTest, NobodyBetsMoreThanTheyHave) {
    const auto page = sitDown<CasinoDiceManager>("dice", "UICasinoDice");
    // 3450 coins pay for 34 chips: three fields take ten each, the fourth gets four, and its
    // remaining six clicks are refused.
    for (const char* sum : {"sum2", "sum3", "sum4", "sum5"})
        for (int i = 0; i < 10; i++) player::click(sum);
    EXPECT_EQ(page->areas[3]->betCount(), 4) << "34 chips of 100 each";
    EXPECT_EQ(UIPopUpNoReply::InitUIPopUp()->Message->text(), Caption::Get("2_lobby_casino_few"));
    player::click("UnBetButton");
    EXPECT_EQ(page->areas[0]->betCount() + page->areas[3]->betCount(), 0);
    // With no chips on the table there is nothing to send, so the button is disabled.
    EXPECT_FALSE(page->BetButton->isEnabled());

    player::click("sum2");
    // Leaving with a chip on the table and coming back must find it empty. One frame after the
    // click is enough, so the old chip is not seen even briefly.
    player::key(Key::Escape);
    player::click("dice");
    player::frames(1);
    EXPECT_FALSE(page->areas[0]->BetsIcons[0]->active()) << "somebody else has sat there since";
}

TEST_F(CasinoTest, AFailedPlayGivesTheTableBack) {
    const auto page = sitDown<CasinoDiceManager>("dice", "UICasinoDice");
    // These cover refusals with and without a text, a server error and replies that cannot be
    // used. The order matters: "half" comes last, because that play does take place on the server
    // and changes the amount owned.
    const char* const faults[] = {"refuse=-1:not today", "refuse=-2", "status=500", "garbled", "broken", "half"};
    for (const char* fault : faults) {
        SCOPED_TRACE(fault);
        player::waitFor([] { return false; }, 2);
        player::click("sum7");
        server.faults.add(std::string(fault) + "@GetCasinoResult");
        player::click("BetButton");
        // A failure shows a message, but after the last fault a reward window may appear instead,
        // so either one ends the wait.
        ASSERT_TRUE(player::waitFor([] { return !message().empty() || isShown("prefab_UIRewardRes"); }));
        // Each pass tries both ways of closing a window, since it is not known beforehand which
        // one is open, until the chips are gone.
        ASSERT_TRUE(player::waitFor([&] {
            player::tryClick("ButtonOK") || player::tryClick("prefab_UIRewardRes/ok");
            return page->areas[5]->betCount() == 0;
        }));
        EXPECT_EQ(page->coin->amount, owned());
    }
    // Stakes and prizes come in whole hundreds, so the last two digits of 3450 survive any result.
    // The next check then shows that the play did change the amount.
    EXPECT_EQ(owned() % 100, 50) << "the last one was played, though its reply was lost";
    EXPECT_NE(owned(), 3450);
}

TEST_F(CasinoTest, ATableWithoutItsPricesCloses) {
    for (const char* fault : {"refuse=-2:closed@GetCasinoData", "broken@GetCasinoData", "unexpected"}) {
        // The third case is a reply that reports success but carries a text where the prices
        // belong; it must close the page just like a refusal.
        if (std::string_view(fault) == "unexpected")
            server.replyWith("GetCasinoData", R"({"errorCode":0,"casinoData":"soup"})");
        else
            server.faults.add(fault);
        player::click("slots");
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << fault;
        player::click("ButtonOK");
        EXPECT_TRUE(player::waitFor([] { return !isShown("prefab_UICasinoSlots"); })) << fault;
    }
    // Without the campaign the game is not offered at all: the page stays closed and the server is
    // not asked for prices.
    ClientData::instance->campaignInfo.remove("casino");
    const size_t asked = server.received("GetCasinoData").size();
    player::click("slots");
    player::frames(20);
    EXPECT_FALSE(isShown("prefab_UICasinoSlots"));
    EXPECT_EQ(server.received("GetCasinoData").size(), asked);
}

TEST_F(CasinoTest, TheSlotMachinePlaysOnUntilItFailsOrTheCoinsEnd) {
    const auto page = sitDown<CasioSlotManager>("slots", "UICasinoSlots");
    player::click("AutoButton");
    ASSERT_TRUE(player::waitFor([&] { return plays() == 3; }, 60));
    // A refusal has to end the series instead of being tried again at every turn.
    server.faults.add("refuse=-1:not today@GetCasinoResult");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    const size_t played = plays();
    // Eight seconds are allowed to pass after the message is closed, so that a series still
    // running would show itself by another request.
    player::waitFor([] { return false; }, 8);
    EXPECT_EQ(plays(), played);
    EXPECT_FALSE(page->isAuto);

    // The reply leaves 20 coins, too few for another spin, so the series stops after one play
    // without asking the server again.
    server.replyWith("GetCasinoResult",
                     R"({"errorCode":0,"item":[{"id":10006,"amount":20}],"slot":{"symbol":[1,2,3],"amount":0}})");
    player::click("AutoButton");
    player::waitFor([] { return false; }, 12);
    EXPECT_EQ(plays(), played + 1) << "20 coins pay for no spin";
    EXPECT_FALSE(page->AutoButton->isEnabled());
}

TEST_F(CasinoTest, ARefusedPriceIsTheNewOneFromThenOn) {
    sitDown<CasinoTable>("dice", "UICasinoDice");
    const int before = owned();
    player::click("sum7");
    // The price changes on the server after the chip was laid, so the client bets at a price that
    // no longer holds.
    objectOf(server.tables.find("server/Campaign", 5).get("dice")).set("consume", 150);
    player::click("BetButton");
    player::click("ButtonOK");
    // The refusal costs nothing, and the table shows the new price without being opened again.
    EXPECT_TRUE(player::waitFor([] { return isWritten("150 each"); }, 5));
    EXPECT_EQ(owned(), before);
}

TEST_F(CasinoTest, SwitchingToAutomaticPlayTellsNothingOfTheTurningReels) {
    const auto page = sitDown<CasioSlotManager>("slots", "UICasinoSlots");
    const int before = page->coin->amount;
    server.replyWith("GetCasinoResult",
                     R"({"errorCode":0,"item":[{"id":10006,"amount":9999}],"slot":{"symbol":[7,7,7],"amount":500}})");
    player::click("SpinBtn");
    // Waits until the prize is in the client's record while the reels are still turning; the
    // button pressed now redraws its label, but must not refresh the coins along with it.
    ASSERT_TRUE(player::waitFor([] { return owned() == 9999; }));
    player::click("AutoButton");
    EXPECT_EQ(page->coin->amount, before);
    EXPECT_EQ(page->AutoLabel->text(), "Auto ON");
}

TEST_F(CasinoTest, AReLoginInItsMiddleEndsAutomaticPlay) {
    sitDown<CasioSlotManager>("slots", "UICasinoSlots");
    player::click("AutoButton");
    ASSERT_TRUE(player::waitFor([&] { return plays() == 1; }));
    // This error throws the player back to the start in the middle of a series, so the way to the
    // lobby has to be walked again.
    server.faults.add("error=800@GetCasinoResult");
    player::click("ok");
    reachStart(), reachLobby();
    const size_t played = plays();
    LobbyMode::OpenUI("prefab", "UICasino", true, false);
    const auto page = sitDown<CasioSlotManager>("slots", "UICasinoSlots");
    // A series that had survived the new login would send another request within these five
    // seconds.
    player::waitFor([] { return false; }, 5);
    EXPECT_FALSE(page->isAuto);
    EXPECT_EQ(plays(), played);
    EXPECT_EQ(page->coin->amount, owned());
}

TEST_F(CasinoTest, TheWheelStopsWhereTheServerSays) {
    const auto page = sitDown<CasinoWheelManager>("wheel", "UICasinoWheel");
    EXPECT_TRUE(page->freeDice->active());
    // The wheel must stop at the given part of a full turn: 0.25 * 360 = 90 degrees. Going on to 0
    // shows that the second spin does not start from, or add to, where the first one stopped.
    for (const double part : {0.25, 0.0}) {
        server.replyWith("GetCasinoResult",
                         format(R"({"errorCode":0,"roulette":{"normalize":{0},"id":10004,"amount":500}})", part));
        player::click("SpinBtn");
        // The button must be seen disabled first; otherwise the next wait could succeed before the
        // spin has begun.
        ASSERT_TRUE(player::waitFor([&] { return !page->SpinBtn->isEnabled(); }));
        ASSERT_TRUE(comesBack(page->SpinBtn));
        EXPECT_NEAR(page->SpinObject->angles().z, part * 360, 0.1);
    }
}

TEST_F(CasinoTest, AResultThatCannotBeShownStopsNoGame) {
    const auto slots = sitDown<CasinoSpinGame>("slots", "UICasinoSlots");
    // One symbol cannot fill three reels. The player gets a message and can spin again after
    // closing it.
    server.replyWith("GetCasinoResult", R"({"errorCode":0,"slot":{"symbol":[1],"amount":5}})");
    player::click("SpinBtn");
    player::click("ButtonOK");
    EXPECT_TRUE(comesBack(slots->SpinBtn));
    player::key(Key::Escape);

    const auto race = sitDown<CasinoTable>("race", "UICasinoRace");
    // The winner 77 is none of the runners, so no race can be shown; the table still has to accept
    // the next bet.
    server.replyWith("GetCasinoResult", R"({"errorCode":0,"race":{"cardID":77}})");
    player::click("00_1001");
    player::click("BetButton");
    // The spin on the slot machine above was the first play, so the race is the second.
    ASSERT_TRUE(player::waitFor([&] { return plays() == 2; }));
    player::frames(60);
    player::click("00_1001");
    EXPECT_TRUE(race->BetButton->isEnabled());
}

TEST_F(CasinoTest, ARunnerWhomTheTablesDoNotKnowHidesNoResult) {
    // The fourth runner, 1999, has a price but no card, and is drawn under a substitute name
    // instead of breaking off the show.
    server.replyWith("GetCasinoData", R"({"errorCode":0,"casinoData":[{"id":1001,"pay":2},{"id":1002,"pay":2},
        {"id":1003,"pay":2},{"id":1999,"pay":2}]})");
    sitDown<CasinoGame>("race", "UICasinoRace");
    server.replyWith("GetCasinoResult", R"({"errorCode":0,"race":{"cardID":1999,"id":10006,"amount":200}})");
    // A runner's button is named by its place, counted from zero, and its card id.
    player::click("03_1999");
    player::click("BetButton");
    player::click("toEnd");
    const auto show = LobbyMode::instance->GetUI("prefab", "UICasinoRaceShow")->get<CasinoRaceShow>();
    EXPECT_EQ(show->winner->text(), "Unknown wins!");
    EXPECT_TRUE(show->result->object().active());
}

TEST_F(CasinoTest, ARaceCanBeWatchedOrLeftAtAnyTime) {
    sitDown<CasinoGame>("race", "UICasinoRace");
    // The 30 frames let the page settle after whatever was closed before, so the same steps serve
    // for both races.
    const auto bet = [] {
        player::frames(30);
        player::click("01_1003");
        player::click("BetButton");
        ASSERT_TRUE(player::waitFor([] { return isShown("Show"); }));
    };
    bet();
    // The first race is watched to its end without any key, and therefore gets up to 30 seconds.
    EXPECT_TRUE(player::waitFor([] { return isShown("Fin"); }, 30));
    player::click("next");
    bet();
    player::frames(30);
    // The first Escape skips to the finish within a second and the second one closes the show; the
    // betting page underneath stays open and takes new bets.
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return isShown("Fin"); }, 1));
    player::frames(30);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !isShown("Fin"); }, 1));
    player::click("00_1001");
    EXPECT_TRUE(isShown("prefab_UICasinoRace"));
}

TEST_F(CasinoTest, WhoeverIsSetBackTwiceComesInAllTheSame) {
    const auto runner = CardData::GetInstance()->GetDataInfo(1001);
    const auto page = LobbyMode::OpenUI("prefab", "UICasinoRaceShow", true, false)->get<CasinoRaceShow>();
    page->Setup({runner, runner, runner, runner}, {0, 0, 0, 0}, 0, CasinoResult());
    // This comes after the page's own Setup so that these courses replace the ones given there.
    // Every runner is set back three times, and the race must still reach its end.
    for (const auto& each : page->teammates)
        each->Setup(runner, {RaceCourse::BACK, RaceCourse::BACK, RaceCourse::BACK});
    EXPECT_TRUE(player::waitFor([] { return isShown("Fin"); }));
}

TEST_F(CasinoTest, TheServersWinnerComesInFirst) {
    const List<int> ids = {1001, 1003, 1002, 1004};
    List<CardData::Row> runners = kEmpty;
    for (const int id : ids) runners.add(CardData::GetInstance()->GetDataInfo(id));
    // Twelve races let each of the four lanes win three times, which makes it less likely that a
    // wrong order passes by luck.
    for (int race = 0; race < 12; race++) {
        const int winner = race % 4;
        const auto page = LobbyMode::OpenUI("prefab", "UICasinoRaceShow", true, false)->get<CasinoRaceShow>();
        page->Setup(runners, {0, 0, 0, 0}, winner, CasinoResult());
        const auto hasCome = [&](int r) { return page->teammates[size_t(r)]->isThere(); };
        ASSERT_TRUE(player::waitFor([&] { return hasCome(winner); })) << race;
        // Checked at the moment the winner arrives: nobody else may be there yet.
        for (int r = 0; r < 4; r++) EXPECT_EQ(hasCome(r), r == winner) << race;
        page->Close();
        // Gives the closed show time to go away before the next race opens the same page.
        player::frames(2);
    }
}

TEST_F(CasinoTest, WhoLeavesDuringAPlayKeepsWhatWasWon) {
    const struct {
        // A null bet marks the games in which one button both pays and plays.
        const char *door, *page, *bet, *play;
    } games[] = {{"dice", "UICasinoDice", "sum7", "BetButton"},
                 {"race", "UICasinoRace", "00_1001", "BetButton"},
                 {"wheel", "UICasinoWheel", nullptr, "SpinBtn"},
                 {"slots", "UICasinoSlots", nullptr, "SpinBtn"}};
    for (const auto& game : games)
        for (const double seconds : {0.0, 0.4, 1.6, 3.2}) {
            SCOPED_TRACE(format("{0} after {1} s", game.door, seconds));
            const auto page = sitDown<CasinoGame>(game.door, game.page);
            // On every visit after the first this also proves that the prize of the play just
            // abandoned has been counted.
            EXPECT_EQ(page->coin->amount, owned());
            if (game.bet) player::click(game.bet);
            const size_t before = plays();
            player::click(game.play);
            ASSERT_TRUE(player::waitFor([&] { return plays() == before + 1; }));
            player::waitFor([] { return false; }, seconds);
            // Out of a race, too, and of the message that the purse is full.
            ASSERT_TRUE(player::waitFor(
                [&] {
                    // One Escape may close just a window lying over the game, so it is pressed
                    // again every ten frames until the page itself is gone.
                    player::key(Key::Escape);
                    player::frames(10);
                    return !isShown(format("prefab_{0}", game.page));
                },
                5));
            // A play left halfway must not leave the loading screen standing, nor the casino's
            // music playing.
            EXPECT_EQ(UILoading::counterV0, 0);
            EXPECT_NE(MusicManager::current, "casino");
            EXPECT_TRUE(isShown("prefab_UICasino"));
        }
}
