/*
 * Plays the gacha mode with clicks, drags and the back key, and compares the banner on the screen,
 * the client's counts and the server's records. A test starts in the lobby and enters through the
 * "ferry" button or a GACHA command that names a banner. Agreeing to the question asks the server
 * for a draw, "skipBtnObj" cuts the reveal short, and "ok" keeps the result. Faults and prepared
 * replies are set before the step that is to meet them.
 */
#include "gacha/gacha_mode.h"

#include <set>
#include <thread>

#include "app/steps.h"
#include "gacha/gacha_button_info.h"
#include "gacha/ui_gacha.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/stuff.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/character_card_cg.h"
#include "ui/tiles/ui_reward_res.h"

namespace {

struct GachaModeTest : RoadTest {
    GachaModeTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    static GachaMode& ferry() { return *GachaMode::GetInstance(); }
    static void arrive() {
        // IsOpen comes first, so ferry() is not dereferenced before the mode is there. A failed
        // ASSERT leaves only this helper: the test is marked as failed, yet goes on after
        // arrive().
        ASSERT_TRUE(player::waitFor([] { return GachaMode::IsOpen() && ferry().selectInfo; })) << message();
        player::frames(150);
    }
    static void board() { player::click("ferry"), arrive(); }
    static void invite(const char* button) { player::click(button), player::click("ButtonYes"); }
    static bool hallRuns() {
        const auto picture = CharacterCardCG::GetActive();
        const auto& lobby = *LobbyMode::instance;
        return (picture && picture->object().isActiveInScene()) || lobby.CanVisibleUIRoot->isActiveInScene();
    }
    static int gems() { return ClientData::instance->GetAmount(10001); }
    // What stands in the middle of the screen.
    static int shown() {
        // Takes the first row whose position is less than 1 from x = 0 on either side: -0.4
        // counts, 1 does not. Between two banners there may be none, which gives -1, so callers
        // let the list settle first.
        for (const auto& row : ferry().scrollView->GetObjects())
            if (std::abs(row->object().worldPosition().x) < 1) return row->object().get<UIGacha>()->id;
        return -1;
    }
};

}  // namespace

// With 1000 gems at the start, the ten leave 700 and the free draw after them must leave 700 too,
// so a second charge would show.
TEST_F(GachaModeTest, InvitationsArePaidOnceAndLeadBackToTheBanner) {
    board();
    const int before = gems();
    invite("gachaCombo");
    player::click("skipBtnObj");
    EXPECT_EQ(ClientData::instance->rewardList.count(), 10);
    player::click("ok");  // the companions
    player::click("ok");  // and a little extra
    player::frames(60);
    EXPECT_EQ(gems(), before - 300);
    invite("gachaOne");  // one a day is free
    player::click("skipBtnObj");
    player::click("ok");
    EXPECT_EQ(gems(), before - 300);
    EXPECT_EQ(ferry().selectInfo->id, 1);
    player::frames(60);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); }));
}

// Four presses nine frames apart must end on the first list and not run through it. After a rest
// of 30 frames, three more must have brought the second list, and it must still be open.
TEST_F(GachaModeTest, QuickPressesOfTheBackKeySkipNobodyUnseen) {
    const auto isRead = [](const char* title) {
        const auto page = LobbyMode::instance->GetUI("prefab", "UIRewardRes");
        return page && page->active() && page->getInChildren<UIRewardRes>()->title->text() == title;
    };
    board();
    invite("gachaCombo");
    ASSERT_TRUE(player::waitFor([] { return isShown("skipBtnObj"); }));
    for (int i = 0; i < 4; i++) player::key(Key::Escape), player::frames(9);
    EXPECT_TRUE(isRead("Welcome aboard!"));
    player::frames(30);
    for (int i = 0; i < 3; i++) player::key(Key::Escape), player::frames(9);
    EXPECT_TRUE(isRead("And a little extra"));
}

// Or players would pay for a banner that they do not see.
TEST_F(GachaModeTest, TheBannerInTheMiddleIsTheChosenOne) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    // Two views of one choice: selectInfo is what the mode has chosen, shown() is what lies in the
    // middle. The 90 frames let the scrolling end before they are compared.
    const auto check = [](int id) {
        player::frames(90);
        EXPECT_EQ(ferry().selectInfo->id, id);
        EXPECT_EQ(shown(), id);
    };
    check(3);
    player::click(ferry().scrollView->GetObject("02_000002_000002")->object());  // a neighbour
    check(2);
    // Steps to the previous banner, here from 2 to 1, and not to the end of the list.
    player::click("lastBtn");
    check(1);
    player::drag({700, 300}, {300, 300}, 40);
    check(2);
    // Steps from 2 to 3. After the draw banner 3 stays chosen at its new place, so there is no
    // next one to click.
    player::click("nextBtn");
    invite("gachaCombo");  // this one can be used once a month, and then stands last
    player::click("skipBtnObj");
    player::click("ok");
    check(3);
    EXPECT_FALSE(player::tryClick("nextBtn"));
    EXPECT_FALSE(ferry().gachaCombo->btn->isEnabled());
}

// Each case disturbs a scroll that is still under way. From 2, a swipe aims at 3 and the tap
// leaves it there; a swipe answered by "lastBtn" ends at 2 again; "lastBtn" towards 1, swiped
// after 30 frames, also returns to 2.
TEST_F(GachaModeTest, ABannerThatIsTouchedWhileItMovesStillComesToTheMiddle) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 2, -1));
    arrive();
    const auto check = [](const char* how, int id) {
        player::frames(120);
        EXPECT_EQ(ferry().selectInfo->id, id) << how;
        EXPECT_EQ(shown(), id) << how;
    };
    const auto swipe = [] { player::drag({700, 300}, {300, 300}, 20), player::frames(6); };
    swipe(), Hand::clickAt({480, 300});
    check("tapped", 3);
    player::click("lastBtn"), check("back", 2);
    swipe(), player::click("lastBtn");
    check("sent back", 2);
    player::click("lastBtn"), player::frames(30), swipe();
    check("swiped on its way", 2);
}

// Two draws are made and one price is paid: the 100 gems are gone once, though "again" asked for a
// second draw.
TEST_F(GachaModeTest, ADrawMayBeAskedForAgainUntilItIsKept) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    const int before = gems();
    const int cards = ClientData::instance->GetItemAmount(10012);
    invite("gachaCombo");
    player::click("skipBtnObj");
    player::click("again");
    player::click("skipBtnObj");
    player::frames(10);
    EXPECT_EQ(ClientData::instance->GetItemAmount(10012), cards) << "nothing is kept yet";
    int books = 0;
    // Read before "ok", from the draw that is to be kept, as its content is not known beforehand.
    // Several entries may carry this id, so their amounts are summed: 2 and 1 make 3.
    for (const auto& stuff : ClientData::instance->rewardList) books += stuff->id == 10012 ? stuff->amount : 0;
    player::click("ok");
    player::frames(60);
    EXPECT_EQ(ClientData::instance->GetItemAmount(10012), cards + books);
    EXPECT_EQ(gems(), before - 100);
}

TEST_F(GachaModeTest, TheBonusOfADrawComesWhenItIsKept) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    // The bonus comes with the reply to the draw, but is shown after "ok". The second prepared
    // reply has no bonusList, so the one entry counted below must have been held since the first.
    server.replyWith("Gacha", R"({"errorCode":0,"cardList":[1001],"rewardList":[{"id":1001,"amount":1,"rare":4}],
                                  "bonusList":[{"id":10005,"amount":5}]})");
    player::click("gachaCombo");
    EXPECT_NE(message().find("100"), std::string::npos) << "the price: " << message();
    player::click("ButtonYes");
    player::click("skipBtnObj");
    server.replyWith("Gacha", R"({"errorCode":0})");
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIRewardRes"); })) << message();
    EXPECT_EQ(ClientData::instance->bonusList.count(), 1);
    player::click("ok");
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsDrawing(); }));
}

TEST_F(GachaModeTest, AFerryWithoutBannersSaysSo) {
    server.replyWith("GetGachaList", R"({"errorCode":0,"gachaList":[]})");
    player::click("ferry");
    // arrive() would not do here: it waits for a chosen banner, and this list is empty.
    ASSERT_TRUE(player::waitFor([] { return GachaMode::IsOpen() && ferry().noBanners->isActiveInScene(); }));
    player::frames(60);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); }));
}

TEST_F(GachaModeTest, APriceIsNamedOnceTheFreeDrawIsUsedUp) {
    board();
    const auto asked = [] {
        player::click("gachaOne");
        player::frames(5);
        return message().find("×30") != std::string::npos;
    };
    EXPECT_FALSE(asked()) << message();
    player::click("ButtonYes"), player::click("skipBtnObj"), player::click("ok");
    player::frames(60);
    EXPECT_TRUE(asked()) << message();
}

// The question names ten times the single amount: 30 gives ×300. It becomes 40 on the server while
// the question is open, so agreeing to 300 is refused, and the label and the next question must
// both say 400.
TEST_F(GachaModeTest, ARefusedPriceIsTheNewOneFromThenOn) {
    board();
    const auto price = [] {
        player::click("gachaCombo");
        player::frames(5);
        return message();
    };
    EXPECT_NE(price().find("×300"), std::string::npos) << message();
    server.tables.find("server/Gacha", 1).set("consumeAmount", 40);
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return message().find("price has changed") != std::string::npos; })) << message();
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return ferry().gachaCombo->consumeAmount->text().ends_with("400"); }));
    EXPECT_EQ(shown(), 1);
    EXPECT_NE(price().find("×400"), std::string::npos) << message();
}

TEST_F(GachaModeTest, FailuresTakeNothingAndLockNothing) {
    board();
    const int before = gems();
    // A fault names what goes wrong and, after the @, the request it strikes. One request uses it
    // up, so the next invitation is not refused again.
    server.faults.add("refuse=-1:The fog is too thick.@Gacha");
    invite("gachaCombo");
    ASSERT_TRUE(player::waitFor([] { return message().find("fog") != std::string::npos; })) << message();
    player::click("ButtonOK");
    EXPECT_EQ(gems(), before);

    // Drawn, and only the reply is lost: they are on board all the same.
    server.faults.add("half@Gacha");
    invite("gachaCombo");
    // The reveal still comes, so the client has to get the finished draw without buying another:
    // 300 are gone, not 600.
    player::click("skipBtnObj");
    player::click("ok");
    EXPECT_EQ(gems(), before - 300);
    player::frames(60);

    // Both of these lead out to the hall, unlike the refusal with -1 above, so each turn boards
    // again at its end.
    for (const char* fault : {"status=500@Gacha", "refuse=-2:Home!@Gacha"}) {
        server.faults.add(fault);
        invite("gachaCombo");
        player::click("ButtonOK");
        EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); })) << fault;
        EXPECT_EQ(gems(), before - 300) << "as the server has it after " << fault;
        board();
    }
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); }));

    server.faults.add("status=500@GetGachaList");
    player::click("ferry");
    player::click("ButtonOK");
    // The predicate clicks by itself: the attempt that succeeds has already opened the ferry, so
    // arrive() can follow at once.
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("ferry"); })) << "the hall is free again";
    arrive();
}

TEST_F(GachaModeTest, AFerryThatDoesNotComeIsLeftWhateverElseIsToldMeanwhile) {
    player::click("bag"), player::click("gear");
    // Two faults on one request add up: the lock fails, and only after its delay. Meanwhile the
    // ferry's list fails as well, so two messages are due, the lock's being the later.
    for (const char* fault : {"slow=3@LockAssets", "status=500@LockAssets", "status=500@GetGachaList"})
        server.faults.add(fault);
    player::click("lockBtn");
    // The comma makes the last value count: each attempt presses Escape first, until the pages
    // over the hall are gone and the ferry takes the click.
    ASSERT_TRUE(player::waitFor([] { return player::key(Key::Escape), player::tryClick("ferry"); }));
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    const std::string first = message();
    ASSERT_TRUE(player::waitFor([&] { return message() != first; })) << "the failure of the lock comes later";
    // One click has to be enough for both failures. If the later message dropped what the first
    // had still to do, the hall would stay locked.
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("ferry"); })) << Hand::clickable();
    arrive();
}

TEST_F(GachaModeTest, ARefusedInvitationLocksNothingWhateverElseIsToldMeanwhile) {
    player::click("chat"), player::frames(40);
    player::click("send"), player::frames(10), player::type("Anybody on the ferry?");
    for (const char* fault : {"slow=8@UpdateChat", "status=500@UpdateChat", "slow=2@Gacha", "refuse=-1:Not now.@Gacha"})
        server.faults.add(fault);
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return player::key(Key::Escape), player::tryClick("ferry"); }));
    arrive();
    invite("gachaOne");
    std::set<std::string> told;
    // The set keeps each text once, the empty one included, and a third different text ends the
    // wait. The same message seen at many attempts does not.
    ASSERT_TRUE(player::waitFor([&] { return told.insert(message()), told.size() > 2; })) << message();
    player::click("ButtonOK"), player::frames(10);
    invite("gachaOne");
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("skipBtnObj"); })) << message() << Hand::clickable();
}

// Such as the failure of what was asked for in the hall.
TEST_F(GachaModeTest, AMessageInPlaceOfItsQuestionLeavesTheWayFree) {
    board();
    const int before = gems();
    player::click("gachaCombo");
    // Takes the place of the open question, so that gets neither Yes nor No. The mode must not go
    // on waiting for the answer, whether the player then draws, as here, or leaves, as further
    // down.
    UIPopUp_::Open("", "The letter could not be put away.", nullptr);
    player::click("ButtonOK"), player::frames(5);
    invite("gachaCombo");
    EXPECT_TRUE(GachaMode::IsDrawing());
    player::click("skipBtnObj"), player::click("ok"), player::click("ok"), player::frames(60);
    EXPECT_EQ(gems(), before - 300);
    player::click("gachaCombo");
    UIPopUp_::Open("", "The letter could not be put away.", nullptr);
    player::click("ButtonOK"), player::frames(5);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); }));
}

TEST_F(GachaModeTest, AFilmMayRunBeforeEachReveal) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    ferry().hasGachaVideo = true;
    invite("gachaCombo");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("skipBtn"); })) << "the film can be skipped";
    player::click("again");
    // The first film was skipped; this one is left to run to its end before the card can be
    // passed.
    player::click("NextBtn");  // after the film
    EXPECT_TRUE(player::waitFor([] {
        tapThroughStory();  // who is new has something to tell
        return !isShown("NextBtn");
    })) << "the next one has its own";
    player::click("skipBtn");
    player::click("ok");
}

// Whatever key the player presses, he comes back to the hall with what the server says he has.
TEST_F(GachaModeTest, TheBackKeyLeadsOutFromEveryMoment) {
    // Samples the way in at different depths: after 1 frame the list may still be on its way,
    // after 500 the banner should long be there. The draw is therefore only tried, and a button
    // that is not there yet is no failure.
    for (const int frames : {1, 5, 20, 60, 150, 300, 500}) {
        player::click("ferry");
        player::frames(frames);
        if (GachaMode::IsOpen() && player::tryClick("gachaCombo")) {
            player::tryClick("ButtonYes");
            player::frames(frames);
        }
        // tryClick stands last because it acts: once the hall is shown and no loading is left, it
        // opens the ferry again to prove that the hall takes clicks. That is why the loop then has
        // to leave once more.
        EXPECT_TRUE(player::waitFor([] {
            player::key(Key::Escape), player::frames(20);
            return !GachaMode::IsOpen() && isShown("setSail") && UILoading::counterV0 == 0 && player::tryClick("ferry");
        })) << frames
            << ": " << message();
        player::frames(200);
        player::key(Key::Escape);
        ASSERT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); })) << frames;
    }
    // Compared across a restart, since the new login brings the count from the server; a draw that
    // the client had missed would show as a difference.
    const int shown = gems();
    restart(), reachStart(), reachLobby();
    EXPECT_EQ(gems(), shown);
}

TEST_F(GachaModeTest, ANewLoginInTheMiddleLeavesNothingBehind) {
    board();
    const int before = gems();
    // Leads to a new login instead of a message at the banner. The broken draw must not have been
    // paid, and the next one costs its 300 as usual.
    server.faults.add("error=800@Gacha");
    invite("gachaCombo");
    ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
    player::click("ok");
    reachStart(), reachLobby();
    EXPECT_EQ(gems(), before);
    board();
    invite("gachaCombo");
    player::click("skipBtnObj");
    EXPECT_EQ(gems(), before - 300);
}

// "Ask again" may fail; what was drawn before is still there to be kept.
TEST_F(GachaModeTest, ARefusedSecondDrawLeavesTheFirst) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    invite("gachaCombo");
    player::click("skipBtnObj");
    server.faults.add("refuse=-1:Not now.@Gacha");
    player::click("again");
    ASSERT_TRUE(player::waitFor([] { return message().ends_with("Not now."); })) << message();
    player::click("ButtonOK");
    player::click("ok");
    player::frames(60);
    // Asks the server's record and not the client: one entry means that the first draw was kept
    // and the refused one left no trace.
    EXPECT_EQ(server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->list("gachaLog").count(), 1);
    EXPECT_TRUE(player::tryClick("lastBtn")) << "and the ferry is free";
}

TEST_F(GachaModeTest, ADrawAfterARefusalStaysToBeDecided) {
    CommandManager::Execute(CommandData(CommandType::GACHA, 3, -1));
    arrive();
    server.faults.add("refuse=-1:Not now.@Gacha");
    // Holds the list's reply back, so that it can arrive while the second draw waits for a
    // decision. The sleep of 1000 ms outlasts this delay; the late reply must neither bring a
    // message nor end the draw.
    server.faults.add("slow=0.7@GetGachaList");
    invite("gachaCombo");
    player::click("ButtonOK");
    invite("gachaCombo");
    player::click("skipBtnObj");
    std::this_thread::sleep_for(std::chrono::milliseconds(1000));
    player::click("ok");
    player::frames(60);
    EXPECT_EQ(message(), "");
    EXPECT_EQ(server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->list("gachaLog").count(), 1);
}

TEST_F(GachaModeTest, DoorsLeadBackToTheBanner) {
    server.tables.find("server/Gacha", 1).set("goURL", R"({"type":100,"param1":10031,"param2":1})");
    board();
    for (const char* const door : {"who", "chances", "log", "shop", "more", "gems"}) {
        if (door == std::string_view("gems"))
            player::click(*ferry().ownGems[1]);
        else
            player::click(door);
        player::frames(90);
        EXPECT_FALSE(player::tryClick("gachaOne")) << door;
        player::key(Key::Escape);
        player::frames(60);
        EXPECT_TRUE(GachaMode::IsOpen()) << door;
        EXPECT_EQ(shown(), 1) << door;
        EXPECT_FALSE(hallRuns()) << door;
        // Goes to 2 and back to 1, which shows that the banner takes clicks again and lets the
        // next door start from 1.
        EXPECT_TRUE(player::tryClick("nextBtn") && player::waitFor([] { return player::tryClick("lastBtn"); })) << door;
        player::frames(90);
    }
}

TEST_F(GachaModeTest, ALogThatCannotBeAskedForStaysClosed) {
    board();
    server.faults.add("slow=0.5@QueryLog");
    // Keeps a log request of the test's own under way. While it is out, the panel cannot ask for
    // its log, so it must stay closed and leave no loading counter behind; once it is answered,
    // the same click opens the panel.
    ASSERT_TRUE(ServerAPI::QueryLog("gacha", {2}, nullptr, [](const auto&) {}));
    player::click("log");
    player::frames(5);
    EXPECT_FALSE(isShown("prefab_UIGachaLogPanel"));
    EXPECT_EQ(UILoading::counterV0, 0);
    player::frames(60);
    player::click("log");
    player::frames(60);
    EXPECT_TRUE(isShown("prefab_UIGachaLogPanel"));
}
