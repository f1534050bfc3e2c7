/*
 * Declares a page that is filled in one of two ways: Setup() takes one card asset id for each
 * side, while SetupGVG() takes lists of ids keyed by a number, a battle index and the results of
 * the series. Both sides go through the same SetupSkeleton(), which gets its slots, grid, player
 * and ids as arguments.
 */
#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "net/player_data.h"

class UISocialCard;

// The banner before a battle against another player, and before each battle of a series. The battle waits until it is
// gone.
class UIBattleStart : public Component {
    COMPONENT(UIBattleStart, Component)

public:
    using Player = Shared<PlayerData>;
    using CardsByBattle = Map<int, List<Text>>;  // asset ids

    SLOT(UISocialCard, player_left);
    SLOT(UISocialCard, player_right);
    SLOT(UILabel, GVGCaption);
    SLOT(UILabel, GVGCaptionInfo);
    SLOT(UIContainer, GVGRedGrid);
    SLOTS(MyUnitSprite, GVGRedSkeleton);
    SLOT(UIContainer, GVGBlueGrid);
    SLOTS(MyUnitSprite, GVGBlueSkeleton);
    SLOT(UILabel, GVGRedGuildNameCaption);
    SLOT(UILabel, GVGBlueGuildNameCaption);
    OPERATION(Close)

    void Setup(const Player& left, const Text& left_card_assetID, const Player& right, const Text& right_card_assetID);
    void SetupGVG(const Player& left, const CardsByBattle& left_card_assetIDs, const Player& right,
                  const CardsByBattle& right_card_assetIDs, int battleIndex, const List<int>& GVGResultState);
    // Destroys the object instead of hiding it, so nothing that Setup() or SetupGVG() wrote
    // outlives a Close().
    void Close() { object().destroy(); }

private:
    static void SetupSkeleton(const List<Slot<MyUnitSprite>>& uiList, const Ref<UIContainer>& grid,
                              const Player& player, const List<Text>& cardAssetIDs);
};
