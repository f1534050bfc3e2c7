#pragma once
#include <string>

// What something leaves of the player's gems, and the way to more of them.
struct GemPrice {
    static std::string change(const char* caption, int price);  // "40 › 10"; red where they are too few
    // False: they are too few. The player is asked whether to go to the cashier.
    static bool canPay(int price);
};
