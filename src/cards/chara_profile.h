#pragma once

// The page of a card.
class CharaProfile {
public:
    static int kizuna_curve();  // the experience curve of the bond between player and card
};
