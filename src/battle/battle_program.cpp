#include "battle/battle_program.h"

#include <chrono>
#include <cstdio>

#include "battle/battle_log_text.h"
#include "battle/battle_run.h"
#include "battle/battle_world.h"
#include "engine/base/log.h"
#include "engine/files/files.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/player_data.h"
#include "net/team.h"

namespace {

constexpr const char* kHelp = R"(client --battle AREA-QUEST [option value]...
  Fights a battle by itself and prints its log.
  --team 1001,1002,1003,1004   the player's cards
  --memory 2001,2002           their memory cards
  --level 10                   of the cards
  --seed 1                     of the battle
  --record FILE                also keeps the battle's record
client --battle again FILE
  Fights a recorded battle again and tells where it takes another course.
client --battle speed
  Measures how many battles of the sample world are fought in a minute.
)";

struct Options {
    int area = 1, quest = 1, level = 10, seed = 1;
    List<Text> team = {"1001", "1002", "1003", "1004"}, memory = {"2001", "2002"};
    std::string record;
};

List<Text> ownCards(const List<Text>& ids, int level, int type) {
    List<Text> assetIDs;
    for (const Text& id : ids) {
        const auto card =
            New<Card>(format("A{0}", ClientData::instance->myCards.count() + 1), numberOr(id, 0), 3, 0, 0, type);
        card->SetLevel(level);
        ClientData::instance->myCards.add(card);
        assetIDs.add(card->assetID);
    }
    return assetIDs;
}

void prepare(const Options& options) {
    ClientData::Reset();
    BattleDataCache::ClearSetting();
    const auto team =
        New<Team>(0, ownCards(options.team, options.level, 0), ownCards(options.memory, options.level, 1));
    team->setType(BATTLE_TYPE::NORMAL);
    ClientData::instance->myTeams = {team};
    ClientData::instance->myProfile = New<UserInfo>();
    BattleDataCache::areaID = options.area;
    BattleDataCache::questID = options.quest;
    BattleDataCache::randomSeed = options.seed;
}

int fight(const Options& options) {
    prepare(options);
    const BattleRun run;
    std::printf("%s\n%s\n", battleLogText(run.log).c_str(), toText(run.result).c_str());
    if (!options.record.empty()) files::write(options.record, json::write(run.stored()));
    return run.result == BATTLE_RESULT::NONE;
}

int fightAgain(const std::string& file) {
    const std::string problem = BattleRun::again(json::read<Shared<BattleLog>>(files::read(file)));
    std::puts(problem.empty() ? "The battle took the same course." : problem.c_str());
    return !problem.empty();
}

int measure() {
    const auto start = std::chrono::steady_clock::now();
    std::chrono::duration<double> time{};
    int battles = 0;
    while (time.count() < 5) {
        Options options;
        options.quest = battles % 4 + 1;
        options.seed = ++battles;
        prepare(options);
        const BattleRun run;
        time = std::chrono::steady_clock::now() - start;
    }
    std::printf("%.0f battles a minute\n", battles * 60 / time.count());
    return 0;
}

}  // namespace

int runBattleProgram(const std::vector<std::string>& arguments) {
    setLogHandler([](LogLevel level, std::string_view line) {
        if (level >= LogLevel::Error) std::fprintf(stderr, "%s\n", std::string(line).c_str());
    });
    const std::string what = arguments.empty() ? "--help" : arguments[0];
    const BattleWorld world;
    if (what == "speed") return measure();
    if (what == "again" && arguments.size() == 2) return fightAgain(arguments[1]);

    Options options;
    const size_t dash = what.find('-');
    bool isKnown = parseNumber(what.substr(0, dash), options.area) && dash != std::string::npos &&
                   parseNumber(what.substr(dash + 1), options.quest) && arguments.size() % 2 == 1;
    for (size_t i = 1; isKnown && i + 1 < arguments.size(); i += 2) {
        const std::string &name = arguments[i], &value = arguments[i + 1];
        if (name == "--team")
            options.team = split(value, ",");
        else if (name == "--memory")
            options.memory = split(value, ",");
        else if (name == "--record")
            options.record = value;
        else
            isKnown = parseNumber(value, name == "--level" ? options.level : options.seed) &&
                      (name == "--level" || name == "--seed");
    }
    if (!isKnown) return std::fputs(kHelp, stderr), 2;
    return fight(options);
}
