#pragma once
#include "sample/server/call.h"

// The player's missions: whatever he does is told here, and counts for those that ask for it.
namespace missions {

// What was done, by the names of the table's "condition", and where: area and quest of a battle, the id of a card.
struct Deed {
    const char* condition;
    int param1 = -1, param2 = -1;
    int limit = 0;  // that the card has reached
};
void count(Call& call, const Deed& deed, int times = 1);
// The player has come.
void greet(Call& call);
void greetOnce(Call& call);  // a day: nobody logs in anew who was in a battle at midnight
// Red dots for the page's tabs, and for its door.
void hint(Call& call);

}  // namespace missions
