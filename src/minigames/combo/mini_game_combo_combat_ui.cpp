/*
 * Draws the numbers and hearts of the combo game and runs the one panel that serves as start hint,
 * pause and result. The controller pushes values in through the Show methods and calls
 * WatchPausePanel in each frame while the panel is open. resultSince tells the uses apart:
 * negative for a plain break, otherwise the real time at which the result appeared.
 */
#include "minigames/combo/mini_game_combo_combat_ui.h"

#include <cmath>

#include "core/caption.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "startup/ui_system.h"

DEFINE_COMPONENT(MiniGameComboCombatUI)

void MiniGameComboCombatUI::onCreated() {
    for (const auto& [label, running] : {std::pair(combo, &comboPulse), {kill, &killPulse}})
        running->whenStopped([label = Ref<UILabel>(label)] {
            // A pulse stopped halfway would leave the label enlarged or off its place, and the
            // next pulse would start from there.
            if (label) label->object().position({}), label->object().scale(1);
        });
}

void MiniGameComboCombatUI::RefreshUI(int life, float seconds) {
    // No time left rounds up to -1, so ShowTime is sure to write the first value.
    shownTime = -1;
    ShowCombo(0), ShowKill(0), ShowTime(seconds);
    Heart->object().active(false);
    while (int(hearts->children().size()) < life) lifeGameobject->copy(Ref<Object>(hearts.get()));
    int i = 0;
    // Hearts are added but not removed: after a game with 5, one with 3 hides the last two.
    for (Object* heart : hearts->children()) heart->active(i++ < life);
    ShowLife(life);
}

// --- Numbers

void MiniGameComboCombatUI::pulse(UILabel& label, Sequence& running, float size, float jump) {
    constexpr float kSeconds = 0.5f;
    running.stop();
    running.append(Motion::punchScale(label.object(), Vec3(size, size, 0), kSeconds, 1));
    if (jump > 0) running.join(Motion::jump(label.object(), {}, jump, kSeconds));
}

void MiniGameComboCombatUI::ShowCombo(int count) {
    constexpr Color kTop = Color::bytes(255, 251, 224), kBottom = Color::bytes(255, 157, 47);
    constexpr Color kSpecialTop = Color::bytes(255, 255, 255), kSpecialBottom = Color::bytes(255, 70, 120);
    combo->object().parent()->active(count > 0);
    combo->text(count);
    comboPulse.stop();
    if (count == 0) return;
    // With specialCombo at 10, the counts 10, 20 and so on pulse half as strongly again. Zero
    // turns this off and keeps the division from being reached.
    const bool isSpecial = specialCombo > 0 && count % specialCombo == 0;
    const float factor = isSpecial ? 1.5f : 1;
    pulse(*combo, comboPulse, 0.3f * factor, 10 * factor);
    if (!isSpecial) return;
    combo->gradientTop(kSpecialTop), combo->gradientBottom(kSpecialBottom);
    Sequence()
        .append(Motion::of(
            *combo, [](UILabel& l, auto... c) { return l.gradientTop(c...); }, kTop, 1))
        .join(Motion::of(*combo, [](UILabel& l, auto... c) { return l.gradientBottom(c...); }, kBottom, 1));
}

void MiniGameComboCombatUI::ShowKill(int count) {
    kill->text(count);
    if (count > 0) pulse(*kill, killPulse, 0.3f, 0);
}

void MiniGameComboCombatUI::ShowTime(float seconds) {
    // Rounded up, so 0.2 seconds still show as 1 and 0 appears only when time is over.
    const int left = int(std::ceil(seconds));
    if (std::exchange(shownTime, left) != left) time->text(left);
}

void MiniGameComboCombatUI::ShowLife(int life) {
    int i = 0;
    // The heart's first child is its filled part, so a lost heart keeps its empty place.
    for (const Object* heart : hearts->children()) heart->children().front()->active(i++ < life);
}

void MiniGameComboCombatUI::FlashHeart() {
    Heart->object().active(true);
    Heart->restart();
}

// --- Breaks

bool MiniGameComboCombatUI::IsPaused() const { return pausePanel->object().active(); }

void MiniGameComboCombatUI::OpenPausePanel(const char* hint, Callback<> closed) {
    resultSince = -1;
    pause->text(Caption::Get(hint));
    for (const auto& part : {howToPlay, giveUp, loudness}) part->active(true);
    finish->object().active(false);
    goOn->text(Caption::Get("2_lobby_minigame_combocombat_go"));
    pausePanel->closeCB = std::move(closed);
    pausePanel->object().active(true);
}

void MiniGameComboCombatUI::ShowResult(Callback<> closed) {
    OpenPausePanel("2_lobby_minigame_combocombat_finish", std::move(closed));
    for (const auto& part : {howToPlay, giveUp, loudness}) part->active(false);
    finish->object().active(true);
    goOn->text(Caption::Get("2_lobby_minigame_combocombat_count"));
    // Set last, because OpenPausePanel has just reset it, and in real time, because game time may
    // stand still here.
    resultSince = GameClock::realTime();
}

void MiniGameComboCombatUI::ClosePausePanel() {
    constexpr double kGrace = 0.5;  // seconds: the last strikes of the game are no answer
    // A plain break closes at once; a result ignores attempts during its first half second.
    if (resultSince < 0 || GameClock::realTime() - resultSince > kGrace) pausePanel->Close();
}

void MiniGameComboCombatUI::WatchPausePanel() {
    constexpr double kResultSeconds = 5;
    if (Input::wentDown(Key::Left) || Input::wentDown(Key::Right)) return ClosePausePanel();
    if (resultSince < 0) return;
    // After 4.2 seconds 0.8 are left and the text shows 1; at 0 the panel closes by itself.
    const double left = kResultSeconds - (GameClock::realTime() - resultSince);
    pause->text(Caption::Get("2_lobby_minigame_combocombat_hint_gameover", int(std::ceil(std::max(left, 0.0)))));
    if (left <= 0) pausePanel->Close();
}
