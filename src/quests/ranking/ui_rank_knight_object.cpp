/*
 * Fills one list row with a knight order: place, name, level and standing. UIRankList::fill uses
 * the static functions to sort the orders and to find the player's own, and then calls Setup for a
 * row, which looks up the ranking again.
 */
#include "quests/ranking/ui_rank_knight_object.h"

#include "core/caption.h"
#include "engine/toolkit/ui_label.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/ranking.h"
#include "net/user_info.h"
#include "quests/ranking/rank_place.h"
#include "quests/ranking/ui_rank_info.h"

DEFINE_COMPONENT(UIRankKnightObject)

Shared<RankingKnight> UIRankKnightObject::rankingOf(const CampaignInfo& campaign, const KnightInfo& knight) {
    return ClientData::GetKnightRanking(campaign.type, campaign.id, knight.knightUID);
}

const Text& UIRankKnightObject::uidOf(const KnightInfo& knight) { return knight.knightUID; }
const Text& UIRankKnightObject::ownUID() { return ClientData::instance->myProfile->knightUID; }

void UIRankKnightObject::Setup(const UIRankList&, const Shared<CampaignInfo>& campaign,
                               const Shared<KnightInfo>& knight) {
    const auto row = rankingOf(*campaign, *knight);
    // An order without a ranking gets place 0 here, and below the null row makes UIRankInfo show
    // its dashes.
    rankingTag->Setup(row ? row->rank : 0);
    Name->text(knight->name);
    Level->text(format("{0} {1}", Caption::Get("2_lobby_knight_level"), knight->level));
    if (const auto info = UIRankInfo::choose(uiByType, *campaign)) info->Setup(row, campaign->rewardPointType);
}
