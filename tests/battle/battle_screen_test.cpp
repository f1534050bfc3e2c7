#include <gtest/gtest.h>

#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "battle/turn_base_battle_controller.h"
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/scene/scene.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "tests/support/world.h"

// Whatever the screen shows and waits for, the battle is the same.
TEST(BattleScreen, ShowsTheBattleThatIsFoughtWithoutOne) {
    resetAll();
    setLogHandler([](LogLevel, std::string_view) {});
    const SampleWorld world;
    const BattleWorld tables;
    for (const SampleBattle& battle : SampleBattle::everywhere(3)) {
        SCOPED_TRACE(format("quest {0}-{1}", battle.area, battle.quest));
        battle.enter();
        const std::string expected = BattleRun().log;
        battle.enter();
        ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
        Object& scene = Template::byName("scenes/4_battle")->make();
        bool isOver = false;
        scene.get<TurnBaseBattleController>()->whenOver = [&] { isOver = true; };
        for (int frame = 0; !isOver && frame < 60'000; frame++) runFrame(0.1);
        EXPECT_EQ(BattleDataCache::battleLog, expected);
        scene.destroyNow();
    }
    setLogHandler(nullptr);
}
