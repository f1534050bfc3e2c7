/*
 * Shows a player's row: the chosen card and the profile go to the base class's Setup, and
 * RefreshUI adds name and level.
 */
#include "social/ui_social_card.h"

#include "engine/text/format.h"
#include "engine/toolkit/ui_label.h"
#include "net/card.h"

DEFINE_COMPONENT(UISocialCard)

void UISocialCard::Setup(Shared<PlayerData> player, const Text& cardAssetID) {
    // Kept first, since the search below and RefreshUI read it.
    playerInfo = std::move(player);
    const auto card = playerInfo->cards.find([&](const Shared<Card>& own) { return own->assetID == cardAssetID; });
    Setup(0, card, nullptr, playerInfo->profile, "");
}

void UISocialCard::RefreshUI(const Text& specifyUUID) {
    if (playerInfo && playerInfo->profile) {
        playerName->text(playerInfo->profile->name);
        playerLevel->text(format("Lv. {0}", playerInfo->profile->GetLevel()));
    }
    UITemplateCard::RefreshUI(specifyUUID);
}
