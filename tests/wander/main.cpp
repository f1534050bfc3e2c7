/*
 * Runs one of three tests by the first argument: a restless walk for a number of seconds (60
 * without arguments), "rounds", which watches whether memory and objects pile up, or "again",
 * which reopens pages after news. They share one Game and signal most faults by throwing; main
 * then takes a picture, tells the log and the path, and returns 1. "again" reports through its
 * return value as well.
 */
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/text/number.h"
#include "tests/support/pictures.h"
#include "tests/wander/rounds.h"
#include "tests/wander/wanderer.h"

static constexpr const char* kHelp = R"(a restless player, on every page there is
  wander [seconds] [seed] [page...]   begins anywhere, or on these pages of tests/pages/pages.txt;
                                      with an even seed the player has everything already
  wander rounds [count]               visits all pages three times, and then so often again: nothing may pile up
  wander again [page...]              opens each page, brings news, and opens it again: both must tell the same
At the first fault it ends with 1, and leaves a picture and the last taps behind.
)";

static void wander(Game& game, double seconds, const std::vector<std::string>& arguments) {
    // The seed is printed before the first step, so that the same dice can be asked for again as
    // the second argument.
    const auto seed = unsigned(arguments.size() < 2 ? int(std::random_device()()) : numberOr(arguments[1], 0));
    std::printf("wander %g %u\n", seconds, seed);
    // With one argument the minimum is 1, which is the end of the list: no names are passed, and
    // that means all pages. Without it the start would lie beyond the end.
    Wanderer wanderer(game, seed, {arguments.begin() + std::min<ptrdiff_t>(2, ssize(arguments)), arguments.end()});
    if (seed % 2 == 0) wanderer.growOld();
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    // The clock is read only between walks, so the last walk is finished even when it takes longer
    // than the time given.
    while (std::chrono::steady_clock::now() < end) {
        wanderer.walk();
        std::printf("%s\n", game.path().c_str());
        std::fflush(stdout);
    }
}

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    const std::string what = arguments.empty() ? "60" : arguments[0];
    double seconds = 0;
    if (what != "rounds" && what != "again" && !parseNumber(what, seconds))
        return std::fputs(kHelp, what == "--help" ? stdout : stderr), what == "--help" ? 0 : 2;
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // Ctrl+C ends it
    Game game(std::filesystem::read_symlink("/proc/self/exe").parent_path());
    try {
        if (what == "rounds")
            goRounds(game, arguments.size() > 1 ? numberOr(arguments[1], 0) : 4);
        else if (what == "again")
            return Wanderer(game, 0, {arguments.begin() + 1, arguments.end()}).openAllAgain() ? 0 : 1;
        else
            wander(game, seconds, arguments);
    } catch (const std::exception& fault) {
        takePicture("wander");
        game.tellLog();
        std::printf("after %s\n%s\n", game.path().c_str(), fault.what());
        return 1;
    }
}
