#pragma once
#include <random>

#include "tests/support/pages.h"
#include "tests/wander/game.h"

class Object;

// A restless player: taps, drags, types and turns back at random, while the server refuses, dawdles and breaks off;
// now and then hours or days pass, the session is lost or the program is killed. Whatever he reads, he must get home.
class Wanderer {
public:
    // Without names, all pages come by in turn.
    Wanderer(Game& game, unsigned seed, const std::vector<std::string>& names);

    // Goes on as a player who is at all ends.
    void growOld();
    // From the hall to a page, on from there at random, and home, where the books are compared.
    void walk();
    // Each page once, with news while it lies open. Tells all that did not follow; false: there were some.
    bool openAllAgain();

private:
    int below(int n) { return int(dice_() % unsigned(n)); }
    template <class T, size_t N>
    const T& oneOf(const T (&all)[N]) {
        return all[size_t(below(N))];
    }
    const Page& nextPage();
    bool open(const Page& page);  // false: it could not be reached
    void act();
    void drag();
    void tapSomething();
    void disturb();
    void failOwnCall();
    void passTime();
    const Player& book();
    void fetch();
    void openAgain(const Page& page);

    Game& game_;
    std::mt19937 dice_;
    std::vector<Page> pages_;
    size_t next_ = 0;
    double later_ = 0;  // seconds that have passed between two pages
};
