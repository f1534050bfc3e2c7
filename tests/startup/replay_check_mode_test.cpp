/*
 * Fights battles against the test server, then runs the replay check over what was reported and
 * compares its verdict. fight() and fightRival() prepare BattleDataCache, and enter() fights and
 * reports. check() starts the checking scene on a reset device, waits until the program wants to
 * quit and returns the line of the log that tells the outcome. The battles live on the server, so
 * they outlast the reset and can be checked several times with different settings.
 */
#include "startup/replay_check_mode.h"

#include "battle/battle_data_cache.h"
#include "battle/battle_run.h"
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/records/json.h"
#include "engine/scene/scene.h"
#include "engine/text/format.h"
#include "masterdata/battle_map_data.h"
#include "net/battle_enemy_data.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/user_data_response.h"
#include "tests/support/road.h"

namespace {

struct ReplayCheckModeTest : RoadTest {
    // Fights a quest and reports it.
    void fight() {
        BattleDataCache::ClearSetting();
        BattleDataCache::areaID = 1, BattleDataCache::questID = 1;
        enter();
    }
    void fightRival() {
        const Text arena = Text(BATTLE_TYPE::PVP);
        // The reply has to be taken into the client's data first, as the list of rivals is read
        // from there.
        ServerAPI::ProcessUpdateUserData(outcomeOf([&](auto cb) { ServerAPI::GetPVPInfo(arena, cb); }), false, nullptr);
        BattleDataCache::ClearSetting();
        BattleDataCache::type(arena);
        BattleDataCache::enemyUID = ClientData::instance->GetBattleList(arena)[0]->UID;
        const auto map = outcomeOf([&](auto cb) { ServerAPI::EnterPVP(arena, BattleDataCache::enemyUID, cb); });
        ServerAPI::ProcessUpdateUserData(map, false, nullptr);
        // The server chooses the map for a rival. Area and quest are then taken from the first
        // entry of the area it named.
        BattleDataCache::isOverwriteRes = true;
        BattleDataCache::overwriteRes = json::read<Shared<APIData::OverwriteMapResult>>(map->Result);
        const auto quests = BattleMapData::GetInstance()->GetDataInfos(BattleDataCache::overwriteRes->areaID);
        BattleDataCache::areaID = quests[0]->areaID, BattleDataCache::questID = quests[0]->questID;
        enter();
    }
    void enter() {
        const auto entered = outcomeOf([](auto cb) { ServerAPI::EnterBattle(cb); });
        // The seed comes from the server's reply, so it has to be stored before BattleRun is made,
        // which has its result once it is constructed.
        BattleDataCache::randomSeed = json::read<APIData::EnterBattleResult>(entered->Result).randomSeed;
        const BattleRun run;
        ASSERT_NE(run.result, BATTLE_RESULT::NONE);
        outcomeOf([](auto cb) { ServerAPI::ExitBattle(cb); });
        // Fetches the player's data anew after the battle and waits for it, so that the next fight
        // starts from what the server knows.
        bool isFetched = false;
        ServerAPI::GetUserData(APIData::CollectionName::GetAll(), true, false, [&] { isFetched = true; }, true);
        ASSERT_TRUE(player::waitFor([&] { return isFetched; }));
    }
    // What the check says of all that was reported, on a device of its own.
    std::string check(const std::string& setting = "") {
        resetAll();
        files::folders().shipped = worldFolder() + "/shipped";
        // The settings must be in place before the scene loads. Without an argument no file is
        // written here.
        if (!setting.empty()) files::write(settings(), setting);
        const LogCapture log;
        Scene::load("90_ReplayCheck");
        EXPECT_TRUE(player::waitFor(isQuitting, 600));
        // Searches from the end, so the last verdict or error wins over earlier lines. An empty
        // result means that neither was logged.
        for (auto line = log.lines.rbegin(); line != log.lines.rend(); ++line)
            if (line->text.find("CheckProblem") != std::string::npos || line->level == LogLevel::Error)
                return line->text;
        return "";
    }
    static std::string settings() { return files::folders().persistent + "/ReplaySetting.txt"; }
};

}  // namespace

TEST_F(ReplayCheckModeTest, TellsWhichBattlesTakeAnotherCourse) {
    launch(), reachStart(), reachLobby();
    fight(), fight(), fightRival();
    EXPECT_EQ(check(), "0 / 3 players have CheckProblem");
    // No settings were given, so the check has written a file with its defaults.
    EXPECT_EQ(json::read<ReplayCheckMode::BattleReplay_Setting>(files::read(settings())).maxTime, 6);

    // Empties the log of each stored battle, so that replaying it cannot give the same one.
    for (JsonValue& battle : listOf(server.shared("replays").get("battles")).items()) {
        auto stored = json::read<BattleLog>(battle.text());
        stored.battleLog = "";
        battle = json::write(stored);
    }
    // All three battles now differ but belong to one player, so the first number is 1. The second
    // follows the battles looked at: 3 here, and 1 with a maxAmount of 1.
    EXPECT_EQ(check(R"({"maxTime":-1,"maxAmount":-1,"problemSkipTimes":2})"), "1 / 3 players have CheckProblem");
    EXPECT_EQ(server.received("RecordProblemReplay").size(), 2u) << "then the player's others are left out";
    EXPECT_EQ(check(R"({"maxAmount":1})"), "1 / 1 players have CheckProblem");
    // Neither 0 nor -1 may keep the check from finding the problem.
    for (const char* const times : {"0", "-1"})
        EXPECT_EQ(check(format(R"({"problemSkipTimes":{0}})", times)), "1 / 3 players have CheckProblem") << times;
}

TEST_F(ReplayCheckModeTest, WhatWasNotCheckedIsAFailure) {
    launch(), reachStart(), reachLobby();
    for (const auto& [fault, problem] : {std::pair{"status=500@GetClientInfo*0", "MasterData 下載失敗"},
                                         std::pair{"refuse=-1@QueryBattleReplay", "QueryBattleReplay API Failed"},
                                         std::pair{"status=500@QueryBattleReplay*0", "QueryBattleReplay API Failed"},
                                         std::pair{"error=801@QueryBattleReplay", "the session has ended"}}) {
        // A fault may outlast its round, and would then hide the next one.
        server.faults.clear();
        server.faults.add(fault);
        EXPECT_EQ(check(), problem);
        EXPECT_EQ(exitCode(), ReplayCheckMode::kFailed) << fault;
    }
}
