/*
 * Fills one list row with a player and the cards of the team that made the score. Setup keeps the
 * player for the later long presses, fills the profile and the standing, and passes the ranking
 * row on to showTeam. That picks the cards by the wave and card type set in the list, so each
 * switch there needs another Setup. A long press on a card opens its page with the cards then
 * visible in the row.
 */
#include "quests/ranking/ui_rank_player_object.h"

#include "cards/chara_profile.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "lobby/profile_personal.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/ranking.h"
#include "net/team.h"
#include "quests/ranking/rank_place.h"
#include "quests/ranking/ui_rank_info.h"
#include "quests/ranking/ui_rank_list.h"
#include "social/friends/ui_player_title.h"

DEFINE_COMPONENT(UIRankPlayerObject)

Shared<Ranking> UIRankPlayerObject::rankingOf(const CampaignInfo& campaign, const PlayerData& player) {
    return ClientData::GetRanking(campaign.type, campaign.id, player.ranking);
}

const Text& UIRankPlayerObject::uidOf(const PlayerData& player) { return player.profile->UID; }
const Text& UIRankPlayerObject::ownUID() { return ClientData::instance->myProfile->UID; }

void UIRankPlayerObject::Setup(const UIRankList& list, const Shared<CampaignInfo>& campaign,
                               const Shared<PlayerData>& player) {
    playerData = player;
    const auto& profile = player->profile;
    const auto row = rankingOf(*campaign, *player);
    rankingTag->Setup(row ? row->rank : 0);
    face->Setup(0, profile->GetRepresentCard(SupportTime::represents_profile, player->cards), nullptr, profile, "");
    Title->SetUID(profile->UID);
    Name->text(profile->name);
    Level->text(Caption::Get("2_lobby_team_level", profile->GetLevel()));
    if (const auto info = UIRankInfo::choose(uiByType, *campaign)) info->Setup(row, campaign->rewardPointType);
    showTeam(list, row);
}

void UIRankPlayerObject::showTeam(const UIRankList& list, const Shared<Ranking>& row) {
    // Type and id must both match. Without a ranking row no team is found, and cardAt falls back
    // on the player's cards.
    const auto team = playerData->teams.find(
        [&](const Shared<Team>& team) { return row && team->type() == row->team_type && team->id == row->team_id; });
    const auto cardAt = [&](int place) -> Shared<Card> {
        // The fallback takes the cards in the order in which they come. It has nothing to offer
        // for memory cards, so those tiles stay off.
        if (!team)
            return !list.showsMemoryCards() && place < playerData->cards.count() ? playerData->cards[size_t(place)]
                                                                                 : nullptr;
        const auto& places = list.showsMemoryCards() ? team->memoryCard : team->member;
        const Text id = place < places.count() ? places[size_t(place)] : Text("");
        // An empty id is a vacant place. It is caught here so that it is not searched for among
        // the cards.
        return id.empty() ? nullptr : playerData->cards.find([&](const auto& card) { return card->assetID == id; });
    };
    const auto details =
        On(this, [this](auto, const Shared<Asset>& card) { LongPressThis_ShowRankDetail(card->assetID); });
    bool isEmpty = true;
    for (int i = 0; i < represents.count(); i++) {
        UICard& tile = *represents[size_t(i)];
        // The waves lie one after another in a single list: with 5 tiles, wave 1 starts at place 5
        // and its tile 2 shows place 7.
        const auto card = cardAt(list.wave() * represents.count() + i);
        // Done before the skip, as a recycled row may still show a card of its former player at
        // this tile.
        tile.object().active(card != nullptr);
        if (!card) continue;
        isEmpty = false;
        tile.Setup(i, card, nullptr, playerData->profile, "");
        tile.longPressCB = details;
    }
    // Only memory cards have a hint for an empty wave; without companions the tiles are just off.
    emptyHint_MemoryCard->active(isEmpty && list.showsMemoryCards());
}

void UIRankPlayerObject::OnLongPress() { ProfilePersonal::Show(playerData); }

void UIRankPlayerObject::LongPressThis_ShowRankDetail(const Text& assetID) const {
    const auto page = LobbyMode::GetCharaProfileUI();
    if (!page) return;
    List<Text> shown = kEmpty;
    // A tile that is off can still hold the card of an earlier entry, because showTeam skips its
    // Setup. Hence only active tiles count.
    for (const auto& tile : represents)
        if (tile->object().active()) shown.add(tile->thisAsset->assetID);
    // The page is for a card of this player, so his cards and assets are put in place before it is
    // filled and opened.
    ClientData::instance->targetTempPlayerCards = playerData->cards;
    ClientData::instance->targetTempAsset = playerData->assets;
    page->InitialData(assetID, shown, true);
    page->owner = playerData;
    page->Open();
}
