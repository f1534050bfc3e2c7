#pragma once

// What a player is in a knight order.
enum class KnightPosition : int {
    Undefined = 0,
    President = 1,
    VicePresident = 2,
    Member1 = 3,
    Member2 = 4,
    Member3 = 5,
};
