#pragma once

class GameServer;
struct Player;

// Makes a player in the server's book who is at all ends: last levels, limits and stars, a full bag, sold-out shops
// and hundreds of gifts.
void bringToItsEnds(GameServer& server, const Player& book);
