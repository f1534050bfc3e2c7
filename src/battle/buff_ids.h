#pragma once

// The buffs that mean something to the rules; all others act through their record alone.
struct BuffId {
    static constexpr int NO_ULTIMATE = 88000;  // also no skill that costs points, when the player chooses
    static constexpr bool isConfusion(int id) { return id == 88002 || id == 88014; }
    static constexpr int SLEEP = 88011;  // stops the unit and ends when it is hit
    static constexpr int TAUNT = 89901;
    static constexpr int GUARD = 89902;
    static constexpr int SHIELD = 89904;  // its stacks are points

    // In how many of a hundred turns the buff keeps a unit from acting.
    static constexpr int stopChance(int id) {
        switch (id) {
            case 88001:
            case 88004:
            case SLEEP:
            case 88019:
            case 88021: return 100;
            case 88006: return 30;
            case 88007: return 60;
            case 88020: return 10;
            case 88022: return 20;
            default: return 0;
        }
    }

    struct Range {
        int first, last;
        constexpr bool holds(int id) const { return first <= id && id <= last; }
    };
    static constexpr Range HP_LOCK{89956, 89965};
    static constexpr Range REVIVE{89966, 89980};
};
