/*
 * Plays sample battles through the battle scene and compares them with the same battles fought
 * without a screen. The fixture's play enters a battle, makes the scene and steps it frame by
 * frame until the controller calls whenOver; tapAnywhere supplies random taps between the frames.
 * The other tests make the scene themselves, run some frames so that it fills, and then measure
 * plates, numbers and figures. Each scene is destroyed by hand at the end, while the world and the
 * tables of the fixture still exist.
 */
#include <gtest/gtest.h>

#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "battle/screen/turn_base_battle_ui.h"
#include "battle/screen/ui_battle_command.h"
#include "battle/turn_base_battle_controller.h"
#include "core/client_config.h"
#include "engine/base/log.h"
#include "engine/bundle/bundle.h"
#include "engine/figure/figure.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/input/hand.h"
#include "engine/random/subtractive_random.h"
#include "engine/template/template.h"
#include "engine/text/format.h"
#include "tests/support/pictures.h"
#include "tests/support/world.h"

namespace {

// Whatever the screen shows and waits for, the battle is the same.
struct BattleScreen : testing::Test {
    BattleScreen() {
        // Log messages are dropped for the length of a test; the destructor takes the handler away
        // again, so later tests do not inherit it.
        setLogHandler([](LogLevel, std::string_view) {});
    }
    ~BattleScreen() override { setLogHandler(nullptr); }

    // Fights it on the screen; `frame` says how long the next frame takes, and may tap before.
    static void play(const SampleBattle& battle, bool isAuto, const std::function<double()>& frame) {
        // The battle has to be entered and the auto mode set before the scene is made, since the
        // scene starts from both.
        battle.enter();
        ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, isAuto);
        Object& scene = Template::byName("scenes/4_battle")->make();
        bool isOver = false;
        // The callback writes to a local variable, so the scene must be gone before this function
        // returns; destroyNow below sees to that.
        scene.get<TurnBaseBattleController>()->whenOver = [&] { isOver = true; };
        // The limit turns a battle that hangs into a failure: at 0.1 seconds a frame, 20,000
        // frames are 2,000 seconds of play. The message then lists what could still be clicked.
        for (int frames = 0; !isOver && frames < 20'000; frames++) runFrame(frame());
        EXPECT_TRUE(isOver) << Hand::clickable();
        scene.destroyNow();
    }

    // Members are destroyed in reverse order, so the world outlives the tables that are built
    // after it.
    const SampleWorld world{"prefab"};
    const BattleWorld tables;
};

// One tap of a player who tries everything that a battle offers.
void tapAnywhere(SubtractiveRandom& random) {
    constexpr const char* kButtons[] = {"BattleCommand/back", "TargetSelectPanel/back",
                                        "GuillSkillButton",   "0000_64000",
                                        "0000_64021",         "stats",
                                        "hideStats",          "quest",
                                        "speedButton"};
    // Works for arrays and for lists alike, as both have std::size and an index; next(n) must give
    // 0 to n - 1.
    const auto any = [&](const auto& list) { return list[size_t(random.next(int(std::size(list))))]; };
    try {
        // The eight values weigh the choices: 0, 1 and 2 are one kind of tap each, 3 and 4 pick a
        // unit, and 5 to 7 pick a skill. Skills are thus tapped in three of eight cases, which
        // keeps the battle moving.
        const int what = random.next(8);
        if (what == 0) return Hand::click("close");
        if (what == 1) return Hand::click(any(kButtons));
        if (what == 2) return Hand::key(Key::Escape);
        if (what < 5) return Hand::click(*any(UIBattleUnit::onField())->TargetToken);
        // The skill buttons are gathered anew for each tap, because the ones on offer change
        // during the battle.
        std::vector<Object*> skills;
        UIBattleCommand::GetInstance()->object().eachInChildren<UIBattleAction>(
            [&](UIBattleAction& skill) { skills.push_back(&skill.object()); });
        Hand::click(*any(skills));
    } catch (const GameError&) {
        // It cannot be tapped now.
    }
}

}  // namespace

TEST_F(BattleScreen, ShowsTheBattleThatIsFoughtWithoutOne) {
    for (const SampleBattle& battle : SampleBattle::everywhere(3)) {
        SCOPED_TRACE(format("quest {0}-{1}", battle.area, battle.quest));
        // Entered here for the run without a screen, and once more inside play, so that both begin
        // from the same state.
        battle.enter();
        // The log is copied before the second battle starts, which writes its own into
        // BattleDataCache.
        const std::string expected = BattleRun().log;
        play(battle, true, [] { return 0.1; });
        EXPECT_EQ(BattleDataCache::battleLog, expected);
    }
}

TEST_F(BattleScreen, SixOnEachSideHaveRoom) {
    SampleBattle{.area = 1, .quest = 14}.enter();
    Object& scene = Template::byName("scenes/4_battle")->make();
    for (int i = 0; i < 3; i++) runFrame(0.1);
    const List<Ref<UIBattleUnit>> units = UIBattleUnit::onField();
    EXPECT_EQ(units.count(), 12);
    // The units are expected in order from left to right. Each plate must begin where the one
    // before it ended or further right, with one unit of tolerance, and the last must end within
    // 960.
    float before = -960;  // the edge of the screen
    for (const Ref<UIBattleUnit>& unit : units) {
        const Object& side = *unit->object().parent()->parent();
        const float half = float(unit->object().get<UIWidget>()->width()) / 2;
        // Brings an x beside the unit into the space of its side. With the side at 100 and scale
        // 0.5, a unit at 40 and half a width of 60, the plate reaches from 100 + 0.5 * -20 = 90 to
        // 100 + 0.5 * 100 = 150.
        const auto edge = [&](float x) {
            return side.position().x + side.scale().x * (unit->object().position().x + x);
        };
        EXPECT_GE(edge(-half), before - 1) << "plates do not lie on each other";
        before = edge(half);
    }
    EXPECT_LE(before, 960);
    scene.destroyNow();
}

TEST_F(BattleScreen, NumbersKeepApartAndBelowTheBanner) {
    NEEDS_SCREEN(1920, 1080);
    SampleBattle{.area = 1, .quest = 14}.enter();
    Object& scene = Template::byName("scenes/4_battle")->make();
    for (int i = 0; i < 3; i++) runFrame(0.1);
    TurnBaseBattleUI& screen = *scene.get<TurnBaseBattleUI>();
    const auto units = UIBattleUnit::onField();
    const Ref<UIBattleUnit> target = units.find([](const auto& unit) { return unit->Data->Team == 1; });
    screen.ShowSkillNameLabel("Match dance");
    screen.AttackBegins(units[0], target);
    // The banner and the attack get half a second to take their places before the numbers appear.
    for (int i = 0; i < 5; i++) runFrame(0.1);
    std::vector<const DamageBoard*> numbers;
    // Three hits on one target, each asked for 50 higher than the last. No frame runs between here
    // and the checks, so the plain pointers stay valid.
    for (int hit = 0; hit < 3; hit++)
        numbers.push_back(&*screen.ShowDamageObject(12'345, kWhite, "Strong!", kWhite, target->object().worldPosition(),
                                                    1, {0, 50.0f * float(hit), 0}, true));
    // The room is a full size around the centre: a number at 0, 0 with a room of 100 by 40 covers
    // -50, -20 to 50, 20.
    const auto area = [](const DamageBoard& number) {
        const Vec3 place = number.object().position();
        return std::pair{Vec2{place.x, place.y} - number.room / 2, Vec2{place.x, place.y} + number.room / 2};
    };
    const float banner = screen.SkillPanel->worldPosition().y;
    for (size_t i = 0; i < numbers.size(); i++) {
        EXPECT_LT(numbers[i]->object().worldPosition().y, banner) << i;
        for (size_t j = 0; j < i; j++) {
            const auto [low, high] = area(*numbers[i]);
            const auto [otherLow, otherHigh] = area(*numbers[j]);
            // Two rectangles are apart as soon as one begins where the other ends, on either axis;
            // touching edges are allowed.
            EXPECT_TRUE(low.x >= otherHigh.x || otherLow.x >= high.x || low.y >= otherHigh.y || otherLow.y >= high.y)
                << i << " covers " << j;
        }
    }
    scene.destroyNow();
}

TEST_F(BattleScreen, WhoeverHasFallenHidesNobody) {
    const std::string content = files::folders().shipped + "/../content/android/";
    // Both bundles are locals declared before the scene and stay loaded until after it is
    // destroyed. They are needed because the test asks a real skeleton for its sorting order.
    const Bundle figures("figures", content + "figures"), ground("battle", content + "battle");
    SampleBattle{.area = 1, .quest = 14}.enter();
    Object& scene = Template::byName("scenes/4_battle")->make();
    // rest() comes first, so that the order read afterwards follows from the present hp.
    const auto orderOf = [](UIBattleUnit& unit) {
        unit.rest();
        return unit.Sprite->skeletonChar->sortingOrder();
    };
    for (int i = 0; i < 30; i++) runFrame(0.1);
    UIBattleUnit &falls = *UIBattleUnit::onField()[0], &stands = *UIBattleUnit::onField()[1];
    falls.Data->hp = 0;
    EXPECT_LT(orderOf(falls), orderOf(stands));
    falls.Data->hp = 1;
    EXPECT_EQ(orderOf(falls), orderOf(stands)) << "and back on its feet";
    scene.destroyNow();
}

TEST_F(BattleScreen, WhoeverIsLeftClosesUpStepByStep) {
    SampleBattle{.area = 1, .quest = 14}.enter();
    Object& scene = Template::byName("scenes/4_battle")->make();
    for (int i = 0; i < 3; i++) runFrame(0.1);
    const auto placeOf = [](const Ref<UIBattleUnit>& unit) { return unit->object().worldPosition().x; };
    const Ref<UIBattleUnit> last = UIBattleUnit::onField().back();
    const float before = placeOf(last);
    // The seventh of twelve goes, which leaves a gap before the last one. A frame passes before
    // the field is laid out again, so that the destroyed unit no longer counts.
    UIBattleUnit::onField()[6]->object().destroy();
    runFrame(0.01);
    TurnBaseBattleController::Instance->layOutField();
    runFrame(0.01);
    // A hundredth of a second may move the last unit by 2 at most; half a second later it must
    // have moved by more than 10. A jump to the new place would fail the first check, and standing
    // still the second.
    EXPECT_NEAR(placeOf(last), before, 2);
    for (int i = 0; i < 5; i++) runFrame(0.1);
    EXPECT_GT(std::abs(placeOf(last) - before), 10);
    scene.destroyNow();
}

TEST_F(BattleScreen, TapsMakeABattleThatTakesTheSameCourseWithoutOne) {
    openTestScreen(960, 540);
    for (const SampleBattle& battle : SampleBattle::everywhere(4)) {
        SCOPED_TRACE(format("quest {0}-{1}", battle.area, battle.quest));
        // The seed comes from the quest, 114 for quest 1-14, so a failing course can be repeated
        // exactly.
        SubtractiveRandom random(battle.area * 100 + battle.quest);
        play(battle, false, [&] {
            tapAnywhere(random);
            // Frames last from 0.01 to 0.2 seconds, so the taps fall into different moments of the
            // animations.
            return 0.01 * (1 + random.next(20));
        });
        // The record of the battle on the screen is fought again without one; an empty text means
        // that both agree. The assertion ends the test at the first quest that differs.
        ASSERT_EQ(BattleRun::again(BattleRun::stored()), "");
    }
}
