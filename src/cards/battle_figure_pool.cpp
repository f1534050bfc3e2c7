/*
 * Keeps battle skeletons loaded ahead of use. The team version gathers the kinds of cards in the
 * player's teams and passes them to PreloadBtChar(), which fills a shared map; returning to the
 * title or a reset empties it.
 */
#include "cards/my_unit_sprite.h"
#include "core/file_manager.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "engine/figure/skeleton_data.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"

// Holding a figure's data is enough: whoever asks for it next finds it loaded.
static Map<Text, Shared<SkeletonData>>& pool() {
    // Made on first use and never deleted, so it doesn't depend on the order in which static
    // objects are made or destroyed.
    static auto& pool = *new Map<Text, Shared<SkeletonData>>();
    return pool;
}
static const TitleStep atTitle(MyUnitSprite::DestroyPreloadBtChar);
static const ResetStep reset(MyUnitSprite::DestroyPreloadBtChar);

void MyUnitSprite::PreloadBtChar_team() {
    List<Text> members;
    for (const auto& team : ClientData::instance->myTeams) members.addRange(team->member);
    List<int> cards;
    for (const auto& card : ClientData::instance->myCards)
        if (members.contains(card->assetID) && !cards.contains(card->id)) cards.add(card->id);
    PreloadBtChar(cards);
}

void MyUnitSprite::PreloadBtChar(const List<int>& cardIDs) {
    for (const Row& card : CardData::GetInstance()->GetPlayerCardDatas()) {
        const Text asset = CardData::GetSkeletonAssetName_battle(card, nullptr);
        // Cards with the same bundle and asset share one entry, so their skeleton is loaded once.
        const std::string key = card->btSpineBundle + "#" + asset;
        if (cardIDs.contains(card->id) && !asset.empty() && !pool().contains(key))
            pool().set(key, FileManager::LoadSkeletonAsset(card->btSpineBundle, asset));
    }
}

void MyUnitSprite::DestroyPreloadBtChar() { pool().clear(); }
