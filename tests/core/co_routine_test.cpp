/*
 * Checks that the hub keeps its routines running across scenes, and that a pipeline steps several
 * routines together as one task.
 */
#include <gtest/gtest.h>

#include "core/co_routine_hub.h"
#include "core/co_routine_pipeline.h"
#include "engine/base/reset.h"
#include "engine/scene/scene.h"
#include "tests/support/player.h"

namespace {

std::string seen;

Routine say(char c, int times, double pause) {
    while (times-- > 0) {
        seen += c;
        co_await Wait::seconds(pause);
    }
}

}  // namespace

TEST(CoRoutineTest, TheHubOutlivesScenesAndIsReplacedWhenItIsGone) {
    resetAll();
    Scene::define("next", [] {});
    const auto hub = CoRoutineHub::GetInstance();
    // A hundred rounds, so that the task cannot have ended by itself when it is checked.
    const Task task = hub->startTask(say('a', 100, 0));
    Scene::load("next");
    player::frames(2);
    EXPECT_EQ(CoRoutineHub::GetInstance(), hub);
    EXPECT_TRUE(task.isRunning());

    hub->object().destroyNow();
    EXPECT_FALSE(hub);
    EXPECT_TRUE(CoRoutineHub::GetInstance()->IsRunning());
    EXPECT_FALSE(task.isRunning());
}

// Starting runs the first round at once and two frames add two more: "ab", "ab", "b". The 5
// seconds of 'a' do not count, as the last routine's pause of 0 sets the pace.
TEST(CoRoutineTest, ThePipelineStepsAllSideBySideAtThePaceOfTheLast) {
    resetAll();
    seen.clear();
    CoRoutinePipeline pipeline;
    pipeline.AddCoroutine(say('a', 2, 5));
    pipeline.AddCoroutine(say('b', 3, 0));
    const Task task = CoRoutineHub::GetInstance()->startTask(pipeline.Run());
    player::frames(2);
    EXPECT_EQ(seen, "ababb");
    player::frames(2);
    EXPECT_FALSE(task.isRunning());
    EXPECT_FALSE(pipeline.Run().step());
}
