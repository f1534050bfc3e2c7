/*
 * Fills the screen that presents both sides before a battle. Setup shows one player with a card on
 * each side. SetupGVG does the same for one battle of a series and adds its number, the results so
 * far and a row of figures for each side. Both activate the screen last, once its contents are in
 * place.
 */
#include "battle/screen/ui_battle_start.h"

#include "net/card.h"
#include "social/friends/ui_social_card.h"

DEFINE_COMPONENT(UIBattleStart)

static void showPlayer(const Slot<UISocialCard>& row, const Shared<PlayerData>& player, const Text& cardAssetID) {
    if (!row) return;
    // The row is off while it is filled and is enabled only after Setup has given it the new
    // player.
    row->object().active(false);
    row->Setup(player, cardAssetID);
    row->object().active(true);
    // Small cards are finished here; only the large ones go on to prepare the leader's figure.
    if (row->isSmallCard) return;
    const Ref<MyUnitSprite> leader = row->cardFace;
    leader->SetSkeletonInit("brave", {});
    leader->PresetBeforeSetup([leader] { leader->LookAside(); });
    leader->SetupCallback_calling();
}

static void showGuild(const Slot<UILabel>& label, const UIBattleStart::Player& player) {
    // Player and profile must both exist here. An empty guild name hides the label.
    label->text(player->profile->knightName);
    label->object().active(!player->profile->knightName.empty());
}

void UIBattleStart::Setup(const Player& left, const Text& left_card_assetID, const Player& right,
                          const Text& right_card_assetID) {
    showPlayer(player_left, left, left_card_assetID);
    showPlayer(player_right, right, right_card_assetID);
    showGuild(GVGBlueGuildNameCaption, left);
    showGuild(GVGRedGuildNameCaption, right);
    object().active(true);
}

void UIBattleStart::SetupGVG(const Player& left, const CardsByBattle& left_card_assetIDs, const Player& right,
                             const CardsByBattle& right_card_assetIDs, int battleIndex,
                             const List<int>& GVGResultState) {
    constexpr std::string_view kMarks[] = {"-", "O", "X"};
    // battleIndex counts from 0, the caption from 1: index 0 reads BATTLE 1.
    GVGCaption->text("BATTLE " + toText(battleIndex + 1));
    std::string results;
    for (const int state : GVGResultState) {
        if (!results.empty()) results += ' ';
        // States 0, 1 and 2 become "-", "O" and "X", so 1, 2, 0 gives "O X -". A state outside
        // that range adds no mark, but its separating space stays.
        if (state >= 0 && state < int(std::size(kMarks))) results += kMarks[state];
    }
    GVGCaptionInfo->text(results);
    const auto showSide = [&](const Player& player, const CardsByBattle& cards, const auto& row, const auto& figures,
                              const auto& grid, const auto& guild) {
        // The cards of this battle only. The first one stands for the player on the large row, and
        // an empty list gives an empty asset ID.
        const List<Text> own = cards.get(battleIndex);
        showPlayer(row, player, own.empty() ? Text() : own[0]);
        SetupSkeleton(figures, grid, player, own);
        showGuild(guild, player);
    };
    showSide(left, left_card_assetIDs, player_left, GVGBlueSkeleton, GVGBlueGrid, GVGBlueGuildNameCaption);
    showSide(right, right_card_assetIDs, player_right, GVGRedSkeleton, GVGRedGrid, GVGRedGuildNameCaption);
    object().active(true);
}

void UIBattleStart::SetupSkeleton(const List<Slot<MyUnitSprite>>& uiList, const Ref<UIContainer>& grid,
                                  const Player& player, const List<Text>& cardAssetIDs) {
    for (size_t i = 0; i < uiList.size(); i++) {
        // With fewer cards than figures, the remaining ones get an empty ID. With 3 cards and 5
        // figures, the last two find no skin and are hidden below.
        const Text assetID = i < cardAssetIDs.size() ? cardAssetIDs[i] : Text();
        const auto card = player->cards.find([&](const Shared<Card>& own) { return own->assetID == assetID; });
        const auto skin = card && !assetID.empty() ? card->GetSkinInfo() : nullptr;
        if (skin) uiList[i]->Setup_btChar_skeleton(skin, player->profile), uiList[i]->LookAside();
        uiList[i]->object().active(bool(skin));
    }
    // Requested after the loop, when it is settled which figures are visible. The grid is
    // optional.
    if (grid) grid->requestLayout();
}
