/*
 * Turns command-line arguments into battles: one chosen quest, a recorded battle again, or the
 * sample battles for a range of seeds. runBattleProgram first builds the world that a battle
 * needs, then picks the mode by the first argument and passes control to one of three functions,
 * whose result becomes the exit code. Code 0 means that no problem was found, 1 that a battle did
 * not end or a replay differed, and 2 that the arguments were not understood.
 */
#include "battle/battle_program.h"

#include <cstdio>

#include "battle/battle_log_text.h"
#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "engine/base/log.h"
#include "engine/crypto/hash.h"
#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "masterdata/battle_map_data.h"
#include "net/item.h"
#include "net/player_data.h"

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
client --battle everywhere SEEDS
  Fights on all maps with each seed, twice, and prints a line for each battle.
)";

int fight(const SampleBattle& battle, const std::string& record) {
    if (!BattleMapData::GetInstance()->GetDataInfo(battle.area, battle.quest))
        throw GameError("there is no such quest");
    battle.enter();
    const BattleRun run;
    std::printf("%s\n%s\n", battleLogText(run.log).c_str(), toText(run.result).c_str());
    if (!record.empty()) files::write(record, json::write(run.stored()));
    return run.result == BATTLE_RESULT::NONE;
}

int fightAgain(const std::string& file) {
    const std::string problem = BattleRun::again(json::read<Shared<BattleLog>>(files::read(file)));
    std::puts(problem.empty() ? "The battle took the same course." : problem.c_str());
    return !problem.empty();
}

// Each battle once more from its record. The output tells builds apart that do not fight alike.
int fightEverywhere(int seeds) {
    int failed = 0;
    for (int seed = 1; seed <= seeds; seed++)
        for (const SampleBattle& battle : SampleBattle::everywhere(seed)) {
            battle.enter();
            const BattleRun run(battle.tapping());
            // stored() is evaluated before again() starts, which matters because again() clears
            // the battle data that stored() reads. The replay runs at 0.1 seconds a frame against
            // the default 0.33, so a course that depends on the frame length shows up as a
            // difference.
            const std::string problem = BattleRun::again(run.stored(), {.frameSeconds = 0.1});
            failed += !problem.empty();
            std::printf("%d-%d, seed %d: %s, log %s %s\n", battle.area, battle.quest, seed, toText(run.result).c_str(),
                        md5(run.log).c_str(), problem.c_str());
        }
    // Not the count itself: where an exit status keeps only eight bits, 256 failures would read as
    // 0.
    return failed > 0;
}

}  // namespace

int runBattleProgram(const std::vector<std::string>& arguments) {
    setLogHandler([](LogLevel level, std::string_view line) {
        if (level >= LogLevel::Error) std::fprintf(stderr, "%s\n", std::string(line).c_str());
    });
    const std::string what = arguments.empty() ? "--help" : arguments[0];
    // Locals end in reverse order, so the world is gone before the folder is.
    const TempFolder folder;
    const BattleWorld world;
    if (what == "again" && arguments.size() == 2) return fightAgain(arguments[1]);
    int seeds = 0;
    if (what == "everywhere" && arguments.size() == 2 && parseNumber(arguments[1], seeds))
        return fightEverywhere(seeds);

    SampleBattle battle;
    std::string record;
    // For 3-12 the dash is at 1, which gives area 3 and quest 12. Without a dash, npos + 1 wraps
    // to 0 and the whole text would be read again as the quest, so the npos check stands before
    // that parse. The count must be odd: the place, then pairs of option and value.
    const size_t dash = what.find('-');
    bool isKnown = parseNumber(what.substr(0, dash), battle.area) && dash != std::string::npos &&
                   parseNumber(what.substr(dash + 1), battle.quest) && arguments.size() % 2 == 1;
    for (size_t i = 1; isKnown && i + 1 < arguments.size(); i += 2) {
        const std::string &name = arguments[i], &value = arguments[i + 1];
        if (name == "--team")
            battle.team = split(value, ",");
        else if (name == "--memory")
            battle.memory = split(value, ",");
        else if (name == "--record")
            record = value;
        else
            isKnown = parseNumber(value, name == "--level" ? battle.level : battle.seed) &&
                      (name == "--level" || name == "--seed");
    }
    if (!isKnown) return std::fputs(kHelp, stderr), 2;
    return fight(battle, record);
}
