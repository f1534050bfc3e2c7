#pragma once
#include "masterdata/battle_map_data.h"

struct Card;
struct UserInfo;

// The cards that the player has borrowed for the next battle, as strong as they may be there.
struct ChosenHelper {
    explicit ChosenHelper(const Shared<BattleMapData::Information>& quest);
    explicit operator bool() const { return card != nullptr; }

    Shared<Card> card, memory;
    Shared<UserInfo> owner;

    // How strong somebody's card may be there.
    static Shared<Card> asLent(const Shared<Card>& card, const Shared<BattleMapData::Information>& quest);
};
