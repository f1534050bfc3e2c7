/*
 * Finds the highest point total that a ranking rewards, with a setting for the single ranking
 * going before the one for its type.
 */
#include "net/ranking.h"

#include "engine/text/format.h"
#include "masterdata/config_data.h"

DEFINE_RECORD(Ranking)
DEFINE_RECORD(RankingKnight)

int Ranking::GetRewardPointMax() const {
    const auto* config = ConfigIntData::GetInstance();
    // Type "boss" with id 3 asks for "rewardPointMax_boss_3" first, then for
    // "rewardPointMax_boss".
    const int own = config->GetConfig(format("rewardPointMax_{0}_{1}", type, id));
    return ConfigIntData::IsValidConfig(own) ? own : config->GetConfig("rewardPointMax_" + type);
}
