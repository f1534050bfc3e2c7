#pragma once
#include <array>

#include "masterdata/curve_ability_data.h"

struct Card;

// What owning a card gives to everyone: it grows with the card's limit break, its level and its two skills.
struct LibraryAbility {
    using Point = Shared<CurveAbilityData::Information>;
    struct Line {
        int value = 0, maximum = 0;    // how far the card is and how far it can get
        Point current, next, highest;  // what that gives, what the next step does, and the last one; or none
    };
    std::array<Line, 4> lines;  // limit break, level, skill, ultimate

    explicit LibraryAbility(const Card& card);  // nothing for cards without a row

    // "Attack +5 Health +20"; empty for nothing.
    static Text GetCurveAbilityDataString(const Point& point);
};
