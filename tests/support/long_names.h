#pragma once
#include <string>
#include <vector>

class GameServer;

// Names and texts as long as the game allows, in the letters of the device's language: all pages have to take them.
namespace longNames {

// For all players and guilds that the server knows.
void giveToEverybody(GameServer& server);
// Things in the loaded tables are called half as long again, and titles add to everything.
void giveToThings();
// Of the players' names on the screen, those that stand in more than one line.
std::vector<std::string> broken();

}  // namespace longNames
