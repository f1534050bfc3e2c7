#pragma once

class Game;

// Visits every page again and again. After the last round there may be no more objects, textures, tasks and bytes than
// after the tenth: by then everything is there that stays.
void goRounds(Game& game, int count);
