#pragma once
#include <chrono>
#include <deque>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>

#include "engine/files/temp_folder.h"
#include "sample/server/game_server.h"

// What no player may meet: an error in the log, a page without a way on, belongings that the server knows otherwise.
struct Stuck : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The whole program on a device of its own, and the server it plays against.
class Game {
    const TempFolder folder_;

public:
    explicit Game(const std::string& build);
    ~Game();

    GameServer server;
    // Errors in the log are to be expected while the server makes trouble.
    bool isDisturbed = false;
    // The next call that the program sends meets these faults, such as "slow=1 status=500", and no other one does.
    void failNextCall(std::string faults);
    bool hasLateCall() const;

    void restart();  // ends the program wherever it is
    void run(int frames);
    void settle();  // until no request is on its way

    // What leads on, out or back.
    bool takeWayOn();
    static bool isHome();
    // As a player would who wants to leave: reads and closes what lies over the hall.
    void goHome(const std::function<void()>& tryAnything);

    void note(std::string tap);
    void forgetPath() { taps_.clear(), taken_.clear(); }
    std::string path() const;  // what was tapped since
    void tellLog() const;      // what the program said last

private:
    void begin();
    void failCall(std::string_view function);

    const std::string world_;
    std::vector<std::string> taps_;
    std::deque<std::string> heard_;
    std::string error_;
    std::string nextFaults_;
    std::chrono::steady_clock::time_point answeredAt_;  // when the last one that is late
    // How often a way was taken, by what else could be tapped: two dialogs may lead to each other for ever.
    std::map<std::string, std::map<std::string, int>> taken_;
};
