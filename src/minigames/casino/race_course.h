#pragma once
#include <array>
#include <vector>

class SubtractiveRandom;

// What happens in a race whose winner the server has named already: each runner meets three traps, and who meets the
// better ones comes in earlier.
class RaceCourse {
public:
    enum Trap { BACK = 0, NOTHING = 1, PUSH = 2, FLOWERS = 3 };
    using Traps = std::array<int, 3>;

    RaceCourse(int runners, int winner, SubtractiveRandom& random);

    std::vector<Traps> traps;  // by runner
    std::vector<int> place;    // by runner, from 1 on, each once

    static int scoreOf(const Traps& traps);

private:
    void RandomRank(int winner);
    void Sort();
};
