#pragma once

// The buffs that mean something to the rules; all others act through their record alone.
struct BuffId {
    static constexpr int NO_ULTIMATE = 88000;  // also no skill that costs points, when the player chooses
    static constexpr int CONFUSED[] = {88002, 88014};
    static constexpr int SLEEP = 88011;  // stops the unit and ends when it is hit
    static constexpr int TAUNT = 89901;
    static constexpr int GUARD = 89902;
    static constexpr int SHIELD = 89904;  // its stacks are points

    struct Range {
        int first, last;
        constexpr bool holds(int id) const { return first <= id && id <= last; }
    };
    static constexpr Range HP_LOCK{89956, 89965};
    static constexpr Range REVIVE{89966, 89980};
};
