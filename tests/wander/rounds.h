#pragma once

class Game;

// Visits every page ten times, and then `count` times again. There may be no more objects, textures, tasks and bytes
// than after the tenth round: by then everything is there that stays.
void goRounds(Game& game, int count);
