/*
 * Fills one opponent's row and pages through the team that defends. Setup stores all that the
 * later steps read, then calls ShowRepresents; Next moves the battle index and calls it again.
 */
#include "quests/arenas/ui_pvp_enemy_object.h"

#include "cards/teams/team_places.h"
#include "core/caption.h"
#include "masterdata/card_information.h"
#include "net/battle_enemy_data.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/ranking.h"
#include "net/team.h"
#include "net/user_info.h"

DEFINE_COMPONENT(UIPvPEnemyObject)

void UIPvPEnemyObject::Setup(const Shared<CampaignInfo>& campaign, const BattleEnemyData& info, EnterPVPCallback click,
                             EnterPVPCallback press) {
    campaignInfo = campaign;
    uid = info.UID;
    clkCB = std::move(click), pressCB = std::move(press);
    // Must exist: the lines below dereference it without a test, so the caller checks for it
    // first.
    playerData = ClientData::instance->GetPlayerInfo(uid);
    mapInfo = BattleMapData::GetInstance()->GetDataInfo(campaign->areaID, 0);
    // A row that is filled again starts at the first battle.
    battleOrWaveCount = 0;
    title->SetUID(uid);
    title->object().active(playerData->profile->titleID > 0);
    Name->text(playerData->profile->name);
    Level->text(Caption::Get("20_pvp_level", playerData->profile->GetLevel()));
    rankInfo->Setup(ClientData::GetRanking(campaign->type, campaign->id, playerData->ranking),
                    campaign->rewardPointType);
    ShowRepresents();
}

void UIPvPEnemyObject::Next() {
    const int battles = mapInfo && mapInfo->IsBattle() ? mapInfo->BattleCount() : 0;
    // With 3 battles the index goes 0, 1, 2 and back to 0; on a map without battles it stays 0.
    battleOrWaveCount = battleOrWaveCount + 1 < battles ? battleOrWaveCount + 1 : 0;
    ShowRepresents();
}

void UIPvPEnemyObject::ShowRepresents() {
    const auto team = playerData->teams.find([this](const Shared<Team>& stored) {
        return stored->type() == campaignInfo->defenceTeamType && stored->id == 0;
    });
    const auto cardAt = [&](int i) -> Shared<Card> {
        // Without a stored defence team the player's cards are shown in their order.
        if (!team) return i < playerData->cards.count() ? playerData->cards[size_t(i)] : nullptr;
        // Skips the places of earlier battles: with 2 slots, battle index 1 shows members 2 and 3.
        // So the row needs as many slots as a battle has places.
        const Text id = idAt(team->member, i + represents.count() * battleOrWaveCount);
        return id.empty() ? nullptr : playerData->cards.find([&](const auto& card) { return card->assetID == id; });
    };
    for (int i = 0; i < represents.count(); i++) {
        const Shared<Card> card = cardAt(i);
        represents[i]->object().active(card != nullptr);
        if (card) represents[i]->Setup(i, card, nullptr, playerData->profile, "");
    }
    const bool isBattle = mapInfo && mapInfo->IsBattle(), isWave = mapInfo && mapInfo->MyTeamHasMultiWave();
    battleHint->object().active(isBattle || isWave);
    // Counts from 1 for the reader; for waves it stays at 1, as only battles can be paged.
    battleHint->text(
        Caption::Get(isBattle ? "2_lobby_questInfo_battle" : "2_lobby_questInfo_wave", battleOrWaveCount + 1));
    nextBattle->active(isBattle);
}
