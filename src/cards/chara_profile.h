#pragma once

// The page of a card.
class CharaProfile {
public:
    // The bond between player and card: its highest level, and its experience curve.
    static int kizuna_max();
    static int kizuna_curve();
};
