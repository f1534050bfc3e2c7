#include "minigames/casino/race_course.h"

#include <algorithm>

#include "engine/random/subtractive_random.h"

int RaceCourse::scoreOf(const Traps& traps) {
    return int(std::ranges::count(traps, int(PUSH)) - std::ranges::count(traps, int(BACK)));
}

RaceCourse::RaceCourse(int runners, int winner, SubtractiveRandom& random) : traps(runners), place(runners) {
    for (Traps& own : traps)
        for (int& trap : own) trap = random.next(0, 4);
    RandomRank(winner);
    Sort();
}

// Ranks by scores; equal ones share the better rank. The best course, without setbacks, then goes to the winner.
void RaceCourse::RandomRank(int winner) {
    const auto best = std::ranges::max_element(traps, {}, scoreOf);
    for (int& trap : *best) trap = trap == BACK ? FLOWERS : PUSH;
    std::swap(*best, traps[size_t(winner)]);
    for (size_t r = 0; r < traps.size(); r++)
        place[r] = 1 + int(std::ranges::count_if(
                           traps, [&](const Traps& other) { return scoreOf(other) > scoreOf(traps[r]); }));
    for (size_t r = 0; r < traps.size(); r++)
        if (place[r] == 1 && r != size_t(winner)) place[r] = 2;
}

// Equal ranks are pushed down one place after the other.
void RaceCourse::Sort() {
    for (size_t a = 0; a < place.size(); a++)
        for (size_t b = 0; b < place.size(); b++)
            if (a != b && place[a] == place[b]) place[b]++;
}
