/*
 * Opens pages while the server misbehaves and checks that the player gets back to the hall and is
 * told what happened. The first test reaches each listed page normally and breaks only the last
 * tap, with the faults taken in turn. The others look at what is said when a list or a needed part
 * of a reply is missing. isHome() is both condition and remedy: while it is polled, it dismisses
 * messages and goes back a step at a time.
 */
#include "app/steps.h"
#include "core/caption.h"
#include "engine/base/error.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "net/server_api.h"
#include "tests/support/pages.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/lists/base_scroll_view.h"

// While a page opens, the server is late, refuses everything, loses its replies or wants a new log-in, and the player
// turns back at once. He reads what he is told, and the hall is his again.
struct PagesInTroubleTest : RoadTest {
    PagesInTroubleTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    static bool isHome() {
        for (const char* way : {"ButtonOK", "ButtonNo", "relogin/ok", "StartButton", "GoNextSceneButton", "ok"})
            player::tryClick(way);
        // During a request or behind a message Escape is not pressed; the next poll tries again.
        if (!isIn("2_Lobby") || UILoading::counterV0 > 0 || !message().empty()) return false;
        if (Hall::IsHome() && !isShown("customBlackBlocker")) return !UIPopManager::GetInstance()->IsPopping();
        player::key(Key::Escape);
        return false;
    }
    static void take(const std::vector<std::pair<std::string, std::string>>& way) {
        Steps steps(way);
        while (steps.go()) player::frames(1);
    }
};

TEST_F(PagesInTroubleTest, LetThePlayerGoOn) {
    // Five faults are spread over 25 pages by the counter modulo 5: when it stands at 7, the page
    // gets the fault at index 2, "half".
    constexpr const char* kFaults[] = {"slow=1.5*3", "refuse=-1:No.*0", "half", "half*3", "error=800"};
    constexpr std::string_view kPages[] = {"quests",  "sweeps",  "bag",         "merge",        "missions",
                                           "news",    "gifts",   "shop",        "expeditions",  "memory_battle",
                                           "gacha",   "gem_log", "friends",     "chat",         "companion_outfits",
                                           "casino",  "race",    "guilds",      "guild_skills", "world_boss",
                                           "cashier", "arena",   "arena_fight", "arena_entry",  "combo_event"};
    size_t next = 0;
    for (const Page& page : readPages("tests/pages/pages.txt")) {
        if (std::ranges::find(kPages, page.name) == std::end(kPages)) continue;
        const std::string fault = kFaults[next++ % std::size(kFaults)];
        SCOPED_TRACE(page.name + ", " + fault);
        const auto isTap = [](const auto& step) { return step.first == "click" || step.first == "open"; };
        // base() points behind the last tap, so one back is the tap itself: with open, click and a
        // step of another kind, it is the click. The steps before it run undisturbed, those after
        // it are dropped. A page needs at least one tap for this.
        const auto last = std::find_if(page.steps.rbegin(), page.steps.rend(), isTap).base() - 1;
        take({page.steps.begin(), last});
        server.faults.add(fault);
        try {
            take({*last});
        } catch (const GameError&) {  // a message of the page below came first
        }
        player::key(Key::Escape);
        // The result is not used: whoever is still stuck when this time is up has to get home once
        // the faults are cleared.
        player::waitFor(isHome, 20);
        server.faults.clear();
        ASSERT_TRUE(player::waitFor(isHome, 200)) << message() << " " << UILoading::counterV0;
    }
    // Fails when a listed page is absent from the file.
    EXPECT_EQ(next, std::size(kPages));
}

TEST_F(PagesInTroubleTest, AListThatTheServerDidNotGiveIsNotCalledEmpty) {
    const std::string unfetched = Caption::Get("ui_list_unfetched");
    for (const auto& [button, asset, request] : {std::tuple("friends", "UISocialPanel", "GetFriendList"),
                                                 {"guild", "UIKnightFree", "GetRecommandOfKnightList"},
                                                 {"gifts", "UIGiftPanel", "GetGiftList"}}) {
        SCOPED_TRACE(button);
        const auto hint = [asset] {
            const UILabel& label =
                *LobbyMode::instance->GetUI("prefab", asset)->getInChildren<BaseScrollView>()->HintEmptyLabel;
            // Gives "" for a label that is not shown, whatever text it holds.
            return label.object().isActiveInScene() ? std::string(label.text()) : "";
        };
        server.faults.add(std::string("refuse=-1:No.@") + request);
        player::click(button);
        ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
        player::click("ButtonOK"), player::frames(30);
        EXPECT_EQ(hint(), unfetched);
        ServerAPI::GetUserData({"UserData"}, true, false, nullptr, true);
        player::frames(60);
        EXPECT_EQ(hint(), unfetched) << "other news don't tell what is in it";

        player::key(Key::Escape), player::frames(30);
        server.faults.add(std::string("slow=1@") + request);
        player::click(button);
        bool isTrue = true;
        // Looks at the hint in each frame of loading, so that a brief wrong text is caught too.
        for (; UILoading::counterV0 > 0; player::frames(1)) isTrue &= hint() == unfetched;
        EXPECT_TRUE(isTrue) << "while it still asks";
        player::frames(30);
        EXPECT_EQ(hint(), "");
        player::key(Key::Escape), player::frames(30);
    }
}

TEST_F(PagesInTroubleTest, AReplyWithoutWhatThePageNeedsCountsAsNone) {
    // The reply reports success, but its progress is a bare number, so it has to be treated like a
    // failed request.
    server.replyWith("GetAreaListAndProgress", R"({"errorCode":0,"progress":7})");
    player::click("000000_festival"), player::click("btn_enterBattle");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(message(), Caption::Get("2_lobby_quest_getProgress") + Caption::Get("error_resultEmpty"));
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("btn_enterBattle"); })) << "back at the festival";
}
