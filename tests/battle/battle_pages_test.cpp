/*
 * Plays through battles once per language and stops at the moments listed in kMoments to check the
 * page in its different shapes. Steps bring the game to a moment, then checkEveryShape looks at
 * it. The moments share one running game, so each starts where the one before it ended, and their
 * order matters.
 */
#include "app/steps.h"
#include "engine/device/device.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/long_names.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/shapes.h"

namespace {

// The moments of a battle that the player reads and taps in, one after the other.
const std::pair<const char*, std::vector<std::pair<std::string, std::string>>> kMoments[] = {
    {"battle_command", {{"fight", "1-1"}, {"wait", "BattleCommand"}}},
    {"battle_guild", {{"click", "GuillSkillButton"}}},
    {"battle_stats", {{"key", "Escape"}, {"click", "stats"}}},
    {"battle_unit", {{"click", "AllyGrid/StatusPanel"}}},
    {"battle_target", {{"key", "Escape"}, {"click", "hideStats"}, {"click", "BattleAction"}}},
    {"battle_quest", {{"click", "quest"}}},
    {"battle_retreat", {{"click", "retreatBtn"}}},
    {"result_loss", {{"click", "ButtonYes"}, {"wait", "starSection"}, {"seconds", "1"}}},
    {"result_win",
     {{"click", "closeBtn"},
      {"wait", "2_Lobby"},
      {"seconds", "2"},
      {"fight", "1-1"},
      {"wait", "BattleCommand"},
      {"click", "auto"},
      {"wait", "starSection"},
      {"click", "continueBtn"}}},
};

struct BattlePages : RoadTest, testing::WithParamInterface<const char*> {
    BattlePages() : RoadTest(veteran()) {}
};

}  // namespace

TEST_P(BattlePages, CanBeReadAndTappedInEveryShape) {
    NEEDS_SCREEN(1920, 1080);
    // Whatever is not "en" runs in Traditional Chinese.
    device().language =
        std::string_view(GetParam()) == "en" ? DeviceLanguage::English : DeviceLanguage::TraditionalChinese;
    launch(), reachStart(), reachLobby();
    longNames::giveToEverybody(server);
    // The names were changed on the server while the game was running; the restart begins a
    // session that has them from its start.
    restart(), reachStart(), reachLobby();
    longNames::giveToThings();
    // The win brings a level.
    server.findPlayer(ClientData::instance->myProfile->UID)->profile().set("experience", 16559);
    for (const auto& [name, way] : kMoments) {
        Steps steps(way);
        while (steps.go()) player::frames(1);
        // Lets movement on the page come to rest before it is checked.
        player::frames(30);
        checkEveryShape(name, GetParam(), 10);
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, BattlePages, testing::Values("en", "tc"));
