#pragma once

struct Player;

// The player gets one more of all that can be counted, in the server's book.
void bringNews(const Player& book);
