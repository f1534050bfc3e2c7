#pragma once
#include "net/player_data.h"
#include "ui/tiles/ui_template_card.h"

// The row of a player: who it is, and one of the player's cards.
class UISocialCard : public UITemplateCard {
    COMPONENT(UISocialCard, UITemplateCard)
public:
    SLOT(UILabel, playerName);
    SLOT(UILabel, playerLevel);

    Shared<PlayerData> playerInfo;

    using UITemplateCard::Setup;
    void Setup(Shared<PlayerData> playerInfo, const Text& cardAssetID);
    // A row keeps its player when lists reset it.
    void ResetAllData() override {}

protected:
    void RefreshUI(const Text& specifyUUID) override;
};
