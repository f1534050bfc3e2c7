/*
 * Times the battle screen in two ways: one frame of a fight under way, and the whole way into a
 * fight. Both build a Stage, which sets up the data, bundles and a hidden screen, and then call
 * enterBattle(). That call turns on the automatic mode and runs frames until the controller exists
 * and has a current unit.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "battle/turn_base_battle_controller.h"
#include "bench/fresh.h"
#include "core/client_config.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/template/template.h"

namespace fs = std::filesystem;

namespace {

// The sample world with its pictures, figures and effects, and a screen to paint them on.
class Stage {
public:
    Stage() {
        const fs::path world = fs::read_symlink("/proc/self/exe").parent_path() / "world";
        files::folders().shipped = world / "shipped";
        for (const char* const name :
             {"areas", "battle", "bg", "cutscene", "effects", "figures", "fx", "icon", "mapbg"})
            bundles_.push_back(New<Bundle>(name, (world / "content/android" / name).string()));
        Screen::open(Screen::Kind::Hidden, 1920, 1080);
    }
    ~Stage() {
        resetAll();
        Screen::close();
    }

    // The largest one: six against six.
    static void enterBattle(double frameSeconds) {
        SampleBattle{.area = 1, .quest = 14}.enter();
        ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
        Template::byName("scenes/4_battle")->make();
        do runFrame(frameSeconds);
        while (!TurnBaseBattleController::Instance || !TurnBaseBattleController::Instance->currentUnitData);
    }

private:
    // Members are built before the constructor's body runs, so the reset in Fresh comes before the
    // folder, the bundles and the screen are set up. They go in reverse order, so Fresh resets
    // once more at the very end.
    const Fresh fresh_;
    const BattleWorld tables_;
    std::vector<Shared<Bundle>> bundles_;
};

void frames(benchmark::State& state) {
    const Stage stage;
    stage.enterBattle(1 / 60.0);
    if (UIBattleUnit::onField().count() != 12) state.SkipWithError("somebody is missing");
    for (auto _ : state) {
        // Set in each pass, so whatever a frame does to the scale, the next one is measured at 2.
        GameClock::timeScale(2);
        runFrame(1 / 60.0);
    }
    // Had the fight ended early, the later passes would have timed something other than a battle.
    if (!TurnBaseBattleController::Instance->currentUnitData) state.SkipWithError("the battle was over");
}

void entering(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        const Stage stage;
        state.ResumeTiming();
        stage.enterBattle(GameClock::kLongestFrame);
    }
}

}  // namespace

BENCHMARK(frames)
    ->Name("frame of a battle with twelve figures at double speed (4 ms)")
    ->Iterations(1000)  // it is not over by then
    ->Unit(benchmark::kMillisecond);
BENCHMARK(entering)->Name("entering a battle, beside prescribed pauses (500 ms)")->Unit(benchmark::kMillisecond);
