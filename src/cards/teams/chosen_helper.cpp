/*
 * Looks up the helper chosen in BattleDataCache and takes his battle card, lowered by asLent to
 * the allowed level, and his memory as it is. Without a helper the cards stay null and the object
 * tests false.
 */
#include "cards/teams/chosen_helper.h"

#include <optional>

#include "battle/battle_data_cache.h"
#include "core/project_config.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"

// Nobody is stronger here than the player; the card itself stays as its owner has it.
Shared<Card> ChosenHelper::asLent(const Shared<Card>& card, const Shared<BattleMapData::Information>& quest) {
    const int highest = ProjectConfig::GetSupportAllowLvMax(quest ? std::optional(quest->level) : std::nullopt);
    // A cap of 0 or less means none. With a cap of 60, a card of level 80 is cloned and lowered to
    // 60, while one of level 60 is returned itself.
    if (!card || highest <= 0 || card->GetLevel() <= highest) return card;
    const auto lent = card->Clone().as<Card>();
    lent->SetLevel(highest);
    return lent;
}

ChosenHelper::ChosenHelper(const Shared<BattleMapData::Information>& quest) {
    const Shared<PlayerData> helper = ClientData::instance->GetPlayerInfo(BattleDataCache::supporterUID);
    if (!helper) return;
    owner = helper->profile;
    card = asLent(owner->GetRepresentCard(SupportTime::represents_battle_normal, helper->cards), quest);
    memory = owner->GetRepresentCard(SupportTime::represents_memoryCard, helper->cards, true);
}
