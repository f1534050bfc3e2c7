/*
 * Checks small parts of the battle screen one by one, without the whole scene. A test makes an
 * object, adds the component, fills the slots it needs with fresh labels or sprites, and lets
 * frames pass where time matters. What is shown is then read back from those slots. The slots have
 * to be filled before the component is set up, as no template does it here.
 */
#include "battle/buff_manager.h"
#include "battle/effect_controller.h"
#include "battle/screen/damage_board.h"
#include "battle/screen/operator_manager.h"
#include "battle/screen/ui_battle_start.h"
#include "battle/screen/ui_battle_status.h"
#include "masterdata/pvp_line_data.h"
#include "net/player_data.h"
#include "tests/support/player.h"
#include "tests/support/small_battle.h"

using BattleWidgets = SmallBattle;

TEST_F(BattleWidgets, StatsAreColouredByWhatBuffsMakeOfThem) {
    buffs("{'id':1,'atk':0.5},{'id':2,'agi':-0.5},{'id':3,'cri':0.05}");
    unit(0, 100, 20, 1).criRate = 0.15;
    stand();
    const Ref<BattleUnitData> data = standing(0);
    for (const int buff : {1, 2, 3}) BuffManager::GetInstance()->AddBuff(data->key, buff, data->key, 1, 9, 1);
    UIBattleStatus& status = Object::make("status").add<UIBattleStatus>();
    // The widget writes to all six, so each needs a label, even those that are not checked.
    for (auto* const slot : {&status.atk, &status.def, &status.mag, &status.mdef, &status.agi, &status.cri})
        *slot = &Object::make("label").add<UILabel>();
    status.Unit = UIBattleUnit::FindUnit(data);
    // Unit and labels were set after the component had been added. Switching the object off and on
    // makes it show them.
    status.object().active(false), status.object().active(true);
    const Color more{0.5f, 0.5f, 1, 1}, less{1, 0.5f, 0.5f, 1};
    const auto shown = [](const Slot<UILabel>& label) { return std::pair(std::string(label->text()), label->color()); };
    // 100 * 1.5 is 150 and 20 * 0.5 is 10; cri adds 0.05 to 0.15 and is told as a percentage. A
    // value above its base is bluish, one below it reddish, and an unchanged one white.
    EXPECT_EQ(shown(status.atk), std::pair(std::string("150"), more));
    EXPECT_EQ(shown(status.def), std::pair(std::string("100"), kWhite));
    EXPECT_EQ(shown(status.agi), std::pair(std::string("10"), less));
    EXPECT_EQ(shown(status.cri), std::pair(std::string("+20%"), more));
}

TEST_F(BattleWidgets, NumbersCountUpToWhatWasLost) {
    for (const auto& [lost, told] : {std::pair(0, "0"), {1000, "1,000"}}) {
        DamageBoard& board = Object::make("board").add<DamageBoard>();
        board.Damage = &Object::make("number").add<UILabel>();
        board.Setup(lost);
        // Thirty frames are enough for the counting to end. Zero must appear as a number too and
        // not leave the label empty.
        player::frames(30);
        EXPECT_EQ(board.Damage->text(), told);
    }
}

TEST_F(BattleWidgets, TheBannerOfASeriesTellsHowItStands) {
    UIBattleStart& banner = Object::make("banner").add<UIBattleStart>();
    banner.GVGCaption = &Object::make("caption").add<UILabel>();
    banner.GVGCaptionInfo = &Object::make("results").add<UILabel>();
    const auto somebody = New<PlayerData>();
    somebody->profile = New<UserInfo>();
    // The battles are counted from 0, so 2 is told as the third. Of the results, 1 is a win, 2 a
    // loss and 0 not yet fought.
    banner.SetupGVG(somebody, {}, somebody, {}, 2, {1, 2, 0});
    EXPECT_EQ(banner.GVGCaption->text(), "BATTLE 3");
    EXPECT_EQ(banner.GVGCaptionInfo->text(), "O X -");
}

TEST_F(BattleWidgets, TheOperatorTalksInArenasAndNotTooOften) {
    PvPLineData::GetInstance()->SetDataInfo(
        "[{'dialogueType':'win','face':'happy'},{'dialogueType':'heal','face':'calm'}]");
    OperatorManager& panel = Object::make("operator").add<OperatorManager>();
    panel.Sprite = &Object::make("face").add<UISprite>();
    // Time passes first, so that the pause between two talks cannot explain the silence that
    // follows.
    player::frames(300);
    const auto says = [&](const char* situation) {
        panel.Talk(situation);
        return panel.Sprite->spriteName();
    };
    EXPECT_EQ(says("win"), "") << "not in other battles";
    panel.isPVP = true;
    EXPECT_EQ(says("win"), "happy");
    // The pause ends somewhere between 180 and 250 frames. The refused talk in between does not
    // start it again, or the 70 frames after it would not be enough.
    player::frames(180);
    EXPECT_EQ(says("heal"), "happy");
    player::frames(70);
    EXPECT_EQ(says("heal"), "calm");
}

TEST_F(BattleWidgets, WhatNeverComesStopsNoBattle) {
    unit(0, 100, 20, 1);
    TurnBaseBattleController& battle = stand();
    bool goesOn = false;
    // The coroutine gets pointers as parameters and captures nothing: the lambda is a temporary
    // and is gone when the routine resumes, while parameters are kept in its frame.
    battle.startTask([](TurnBaseBattleController* battle, bool* goesOn) -> Routine {
        co_await battle->waitFor("a sign", [] { return false; });
        *goesOn = true;
    }(&battle, &goesOn));
    // The sign never comes, so this passes only if waitFor gives up by itself.
    EXPECT_TRUE(player::waitFor([&] { return goesOn; }));
}

TEST_F(BattleWidgets, AnEffectStrikesAtTheLatestAfterItsTime) {
    EffectController& effect = Object::make("effect").add<EffectController>();
    // Nothing ever reports a hit, so the effect must set isHit itself, after more than 80 frames
    // and within 95.
    player::frames(80);
    EXPECT_FALSE(effect.isHit);
    player::frames(15);
    EXPECT_TRUE(effect.isHit);
}
