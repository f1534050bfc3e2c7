/*
 * Sends the player back to the title in many ways and checks that the game can be played on from
 * there. To find leftovers, Left counts objects, tasks and textures, and rest() takes such a count
 * once the title has settled. A first count serves as the measure for those of later rounds. Other
 * tests take single awkward moments: a captcha, two replies at once, a battle that was never
 * finished.
 */
#include "battle/battle_data_cache.h"
#include "core/local_database.h"
#include "core/my_scene_manager.h"
#include "engine/base/log.h"
#include "engine/bundle/bundle.h"
#include "engine/draw/texture.h"
#include "engine/scene/world.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "startup/force_re_login_mode.h"
#include "startup/title_mode.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

// However often the title is entered again, it works, and nothing of before is left.
class ReturnToTitleTest : public RoadTest {
protected:
    // The initialisers do the counting, so making a Left takes the count at that moment, and
    // "return {}" in rest() is a fresh one.
    struct Left {
        int objects = World::objectCount(), tasks = Tasks::count(), textures = Texture::count();
        bool hasBundle = Bundle::find("bg") != nullptr;
        friend bool operator==(const Left&, const Left&) = default;
        // GoogleTest finds this by its name and prints the counts when a comparison fails.
        friend void PrintTo(const Left& left, std::ostream* out) {
            *out << left.objects << " objects, " << left.tasks << " tasks, " << left.textures << " textures, "
                 << (left.hasBundle ? "a bundle" : "no bundle");
        }
    };
    static Left rest() {
        player::frames(120);  // fades and answers of before come to their end
        return {};
    }
};

TEST_F(ReturnToTitleTest, AfterEveryForcedReLogin) {
    launch();
    reachStart();
    reachLobby();
    Left first;
    const std::pair<const char*, const char*> reasons[] = {
        {"800", "Your account is now in use on another device."},
        {"801", "You were away for a while. Please log in again."},
        {"404", "You were away for a while. Please log in again."},
        {"CrossDays", "A new day has begun on the isles!"},
        {"CaptchaFail", "The puzzle was not solved. Please log in again."},
        {"CaptchaExpire", "The puzzle has expired. Please log in again."},
    };
    // Twelve rounds go through the six reasons twice, so something that is left behind only the
    // second time is found too.
    for (int round = 0; round < 12; round++) {
        const auto& [reason, expected] = reasons[round % std::size(reasons)];
        SCOPED_TRACE(reason);
        // Leaves the loading screen open on purpose; its counter must be back at 0 once the scene
        // for logging in again has come.
        UILoading::Open(0);  // for a call that nobody answers any more
        // The numbers are error codes that arrive with a server's reply. The other reasons are
        // given to the client directly.
        if (isdigit(*reason)) {
            server.faults.add(std::string("error=") + reason + "@GetShopList");
            ServerAPI::GetShopList(nullptr);
        } else {
            ServerUtil::forceReLogin(reason);
        }
        ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
        player::frames(1);
        EXPECT_EQ(Scene::find<ForceReLoginMode>()->msg->text(), expected);
        EXPECT_EQ(UILoading::counterV0, 0);
        player::click("ok");
        ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
        reachStart();
        const Left now = rest();
        // The count of round 0 is the measure for all rounds, taken at the title before the lobby
        // adds its own objects.
        if (round == 0) first = now;
        EXPECT_EQ(now, first);
        reachLobby();
    }
}

TEST_F(ReturnToTitleTest, PastACaptchaOnANewDay) {
    launch(), reachStart(), reachLobby();
    // The server has forgotten the session, so the way back to the title meets a captcha first.
    server.captcha("120"), server.forgetSessions();
    ServerUtil::forceReLogin("CrossDays");
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return isShown("captchaRoot"); }));
    answerCaptcha(0.62f);
    EXPECT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
}

TEST_F(ReturnToTitleTest, OnceWhenSeveralRepliesLeadAway) {
    launch(), reachStart(), reachLobby();
    const auto hear = [](const char* reply) {
        const auto response = New<ServerResponseObject>();
        response->IsFailed = false;
        response->Result = reply;
        ServerAPI::ProcessUpdateUserData(response, true, nullptr);
    };
    // Once the first message is closed before the second reply comes, and once a single click has
    // to do for both. The title must win over the lobby each time.
    for (const bool isOneAnswer : {false, true}) {
        hear(R"({"reLogin":true,"result":"to the title"})");
        if (!isOneAnswer) player::click("ButtonOK"), player::frames(30);
        hear(R"({"reEnterLobby":true,"result":"to the hall"})");
        player::click("ButtonOK");
        ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); })) << message();
        // Time for a second change of scene to show itself, if one were still waiting.
        player::frames(120);
        reachStart(), reachLobby();
        player::click("settings");
        EXPECT_TRUE(isShown("prefab_UISystem"));
        player::key(Key::Escape), player::frames(30);
    }
}

TEST_F(ReturnToTitleTest, FromTheNextOfSeveralBattles) {
    launch(), reachStart(), reachLobby();
    BattleDataCache::isEnteringBattle = true;  // until its result
    MySceneManager::SwitchScene(MySceneManager::TITLE);
    ASSERT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    reachStart(), reachLobby();
    // A click that needs the lobby to respond, so the flag set above must not have kept it
    // blocked.
    player::click("settings");
}

TEST_F(ReturnToTitleTest, AfterEveryChangeOfLanguageAlsoInTheMiddleOfADownload) {
    launch();
    reachStart();
    Left first;
    for (int round = 0; round < 10; round++) {
        SCOPED_TRACE(round);
        const LogCapture log;
        // Odd rounds delete the tables and slow down their download, so that the language changes
        // while it is still running.
        if (round % 2) {
            files::remove(LocalDatabase::dir());
            server.faults.add("slow=0.5@/table/");
            TitleMode::instance->ClearCache();
            player::click("ButtonYes");
            player::click("ButtonOK");
            // Waits until the data no longer counts as loaded; a click before that would not fall
            // into the download.
            ASSERT_TRUE(player::waitFor([] { return !LocalDatabase::IsInitialFinish(); }));
        }
        player::click("menuButton");
        player::click("switchLanguageBtn");
        // The options alternate, so each round from the second on really changes the language.
        player::click(round % 2 ? "options/000001" : "options/000000");
        player::frames(2);
        reachStart();
        const Left now = rest();
        // Measured in round 1, when both languages have been chosen once, and compared from round
        // 2 on.
        if (round == 1) first = now;
        if (round > 1) EXPECT_EQ(now, first);
        // The capture is new in each round. A second line would mean that the interrupted download
        // and its successor both ran.
        EXPECT_LE(std::ranges::count_if(log.lines, [](const auto& l) { return l.text.starts_with("Download master"); }),
                  1);
    }
}
