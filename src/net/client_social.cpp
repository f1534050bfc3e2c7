// Other players, knight orders and rankings.
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/ranking.h"
#include "social/friends/ui_social_panel.h"

// Entries of knightFreeList serve just for their knightUID; the record itself comes from
// GetKnightInfo. A UID that yields nothing is skipped, so the result can be shorter than the list
// but holds no null.
List<Shared<KnightInfo>> ClientData::GetKnightInfoByType(std::string_view type) const {
    List<Shared<KnightInfo>> knights;
    for (const Shared<KnightInfo>& listed : knightFreeList.get(type))
        if (const auto knight = GetKnightInfo(listed->knightUID)) knights.add(knight);
    return knights;
}

// Works like GetKnightInfoByType, except that socialList holds plain UIDs.
List<Shared<PlayerData>> ClientData::GetPlayerInfoByType(std::string_view type) const {
    List<Shared<PlayerData>> players;
    for (const Text& uid : socialList.get(type))
        if (const auto player = GetPlayerInfo(uid)) players.add(player);
    return players;
}

// Goes through the whole socialList, since one player can stand in several lists: a UID found
// under two keys gives two types, a UID found nowhere an empty list.
List<SocialListType> ClientData::GetPlayerStatus(std::string_view UID) const {
    List<SocialListType> types;
    for (const auto& [type, uids] : socialList)
        if (uids.contains(UID)) types.add(UISocialPanel::ParseSocialType(type));
    return types;
}

// A null list means the rankings held by the instance.
Shared<Ranking> ClientData::GetRanking(std::string_view type, int id, Map<Text, List<Shared<Ranking>>> list) {
    return (list == nullptr ? instance->ranking : list).get(type).find([&](const Shared<Ranking>& row) {
        return row->id == id;
    });
}

// Needs both keys to match: the same id can occur with another knightUID.
Shared<RankingKnight> ClientData::GetKnightRanking(std::string_view type, int id, std::string_view knightUID) {
    return instance->rankingKnight.get(type).find(
        [&](const Shared<RankingKnight>& row) { return row->id == id && row->knightUID == knightUID; });
}
