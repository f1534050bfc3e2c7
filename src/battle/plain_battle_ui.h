#pragma once
#include "battle/turn_base_battle_ui_base.h"

// A screen that shows nothing. It serves battles that run by themselves.
class PlainBattleUI : public TurnBaseBattleUIBase {
    COMPONENT(PlainBattleUI, TurnBaseBattleUIBase)

public:
    std::function<void(Unit)> command;  // asked for each unit that waits for the player

    void ShowBattleCommand(Unit u) override {
        if (command) command(u);
    }
};
