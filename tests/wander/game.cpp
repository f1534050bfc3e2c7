/*
 * Runs the whole program against a server of its own, frame by frame, and finds the way back to
 * the lobby from wherever it is. A log handler keeps the last lines, remembers errors and sees
 * each request leave, which is the moment to hand the server the faults that failNextCall() has
 * set. run() turns a remembered error into Stuck. goHome() builds on run(), takeWayOn() and the
 * caller's tryAnything, and note() records the taps for path().
 */
#include "tests/wander/game.h"

#include <algorithm>

#include "app/scenes.h"
#include "app/steps.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "engine/device/platform_sdk.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/input/hand.h"
#include "engine/scene/scene.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/web/transfers.h"
#include "tests/support/pictures.h"

using Clock = std::chrono::steady_clock;

// folder_ is declared before server, so its path exists here and it outlives the server. world_ is
// declared after it and cannot be used for the server's paths yet.
Game::Game(const std::string& build)
    : server({.content = build + "/world/content",
              .data = folder_.path + "/server",
              .player = build + "/../sample/server/veteran.json",
              .hour = 12}),
      world_(build + "/world") {
    // Comes first because it resets everything; the screen, the language and the scenes are set up
    // on top of that.
    begin();
    PlatformSdk::books = server.books();
    openTestScreen(960, 540);
    device().language = DeviceLanguage::English;
    defineScenes();
    Scene::load(kFirstScene);
}

// The members that the log handler uses still exist while this runs.
Game::~Game() { resetAll(); }

void Game::begin() {
    resetAll();
    setLogHandler([this](LogLevel level, std::string_view line) {
        heard_.emplace_back(line);
        if (heard_.size() > 100) heard_.pop_front();
        // The function's name is what follows the last slash of the logged address.
        if (constexpr std::string_view kCall = "Request url:"; line.starts_with(kCall) && !nextFaults_.empty())
            failCall(line.substr(line.rfind('/') + 1));
        // A session that was lost on the last walk may be missed only on this one.
        const bool isExpected = isDisturbed && (level == LogLevel::Error || line.starts_with("skipped a callback"));
        // Only remembered here and thrown by run() after the frame, not out of the middle of a log
        // call.
        if (level >= LogLevel::Error && !isExpected && line != "error:401") error_ = line;
    });
    files::folders().shipped = world_ + "/shipped";
    SystemConfig::instance->UseServer("127.0.0.1", std::to_string(server.port()));
}

void Game::failNextCall(std::string faults) { nextFaults_ = std::move(faults); }

void Game::failCall(std::string_view function) {
    // The faults are taken out before they are used, so only this one call meets them. "slow=1
    // status=500" on a call "login" becomes "slow=1@login" and "status=500@login".
    for (const Text& text : split(std::exchange(nextFaults_, ""), " ")) {
        const Fault fault(text);
        // For "slow=1" the answer counts as late for 200 + 1000 = 1200 milliseconds; a value that
        // is no number counts as 1, too.
        if (fault.kind == "slow")
            answeredAt_ = Clock::now() + std::chrono::milliseconds(200 + int(1000 * numberOr(fault.value, 1.0)));
        server.faults.add(text + "@" + std::string(function));
        note("(" + text + "@" + std::string(function) + ")");
    }
}

bool Game::hasLateCall() const { return Clock::now() < answeredAt_; }

// The server and its folder stay, so the player's book goes on.
void Game::restart() {
    begin();
    Scene::load(kFirstScene);
}

void Game::run(int frames) {
    constexpr int kPatience = 20;  // what the server says at once arrives within the frame: a seed plays the same again
    while (frames-- > 0) {
        // Waits up to 20 times 0.005 for answers before each frame. For a call that was made late
        // on purpose it waits once, so the frames go on meanwhile.
        const int patience = hasLateCall() ? 1 : kPatience;
        for (int i = 0; Transfers::busy() && i < patience; i++) Transfers::sleep(0.005);
        runFrame(1 / 60.0);
        if (!error_.empty()) throw Stuck("the log has an error: " + error_);
    }
}

void Game::settle() {
    // Gives up after 600 frames, so a request may still be on its way afterwards.
    for (int frames = 0; Transfers::busy() && frames < 600; frames++) run(1);
}

bool Game::isHome() {
    // The commas around the list make sure that "areas" is found only as a whole name.
    return Scene::active().name() == "2_Lobby" &&
           (", " + Hand::clickable() + ",").find(", areas,") != std::string::npos;
}

bool Game::takeWayOn() {
    constexpr const char* kWays[] = {"StartButton", "RetryButton",     "ButtonOK",     "done",      "GoNextSceneButton",
                                     "ok",          "okBtn",           "skipBtn",      "ButtonYes", "ButtonNo",
                                     "continueBtn", "bt_backLobbyBtn", "tutorialSkip", "back",      "closeBtn"};
    constexpr int kMostTimes = 3;
    // Fetched before the click, so a tap is counted for the page it was made on. Ways taken least
    // often come first: with only "ok" and "back" they take turns until both were taken 3 times.
    // The next call clears the counts and returns false, and the caller has to try something else.
    auto& taken = taken_[Hand::clickable()];
    const bool fights = Scene::active().name() == "4_battle";
    for (int times = 0; times < kMostTimes; times++)
        for (const std::string way : kWays) {
            // In a battle "back" takes the last command back.
            if ((fights && way == "back") || taken[way] != times) continue;
            try {
                Hand::click(way);
            } catch (const GameError&) {
                continue;
            }
            note(way);
            taken[way]++;
            return true;
        }
    taken.clear();
    return false;
}

void Game::goHome(const std::function<void()>& tryAnything) {
    constexpr double kPatience = 15 * 60;  // a battle may have to be fought to its end
    for (const double end = GameClock::realTime() + kPatience; !isHome(); run(25)) {
        if (GameClock::realTime() > end)
            throw Stuck("there is no way home from " + Scene::active().name() + "; one can click " + Hand::clickable());
        if (!tapThroughStory() && !takeWayOn()) tryAnything();
    }
}

void Game::note(std::string tap) {
    constexpr size_t kTold = 200;  // whoever is stuck taps on and on
    // Later taps are dropped, so path() tells the beginning of the way.
    if (taps_.size() < kTold) taps_.push_back(std::move(tap));
}

std::string Game::path() const {
    std::string all;
    for (const std::string& tap : taps_) all += (all.empty() ? "" : " ") + tap;
    return all;
}

void Game::tellLog() const {
    for (const std::string& line : heard_) std::printf("  %s\n", line.c_str());
}
