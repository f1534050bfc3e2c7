#pragma once
#include <random>

#include "tests/support/pages.h"
#include "tests/wander/game.h"

class Object;

// A restless player: taps, drags, types and turns back at random, while the server refuses, dawdles and breaks off;
// now and then the day ends, the session is lost or the program is killed.
class Wanderer {
public:
    // Without names, all pages come by in turn.
    Wanderer(Game& game, unsigned seed, const std::vector<std::string>& names);

    // From the hall to a page, on from there at random, and home, where the books are compared.
    void walk();

private:
    int below(int n) { return int(dice_() % unsigned(n)); }
    template <class T, size_t N>
    const T& oneOf(const T (&all)[N]) {
        return all[size_t(below(N))];
    }
    const Page& nextPage();
    void open(const Page& page);
    void act();
    void drag();
    void tapSomething();
    void disturb();

    Game& game_;
    std::mt19937 dice_;
    std::vector<Page> pages_;
    size_t next_ = 0;
    int days_ = 0;  // that have ended
};
