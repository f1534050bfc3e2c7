/*
 * Registers the reply record, takes in its server time and builds two lists of collection names,
 * the longer from the daily one, so a name added to the daily list joins both.
 */
#include "net/user_data_response.h"

#include <algorithm>

#include "lobby/button_controller_data_by_server.h"
#include "net/battle_enemy_data.h"
#include "net/benefit.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/castle.h"
#include "net/chat_log.h"
#include "net/expedition.h"
#include "net/gacha_info.h"
#include "net/gift.h"
#include "net/knight_info.h"
#include "net/login_bonus.h"
#include "net/notify.h"
#include "net/player_data.h"
#include "net/ranking.h"
#include "net/reply_time.h"
#include "net/shop_info.h"
#include "net/task_progress.h"
#include "net/team.h"

DEFINE_RECORD(APIData::UserDataResponse)

void APIData::UserDataResponse::timeTicks(int64_t milliseconds) {
    // A negative time becomes 0, which isNews reads as not stated and lets through: -5 gives 0,
    // 1700 stays 1700.
    writtenAt = std::max<int64_t>(milliseconds, 0);
    takeReplyTime(milliseconds);
}

List<Text> APIData::CollectionName::GetDailyUpdateCollection() {
    return {USER_DATA, ITEM,     CARD,    ASSET,   QUALIFY,  SUPPORT, LOGIN_BONUS,
            FLAG,      PLAY_LOG, BENEFIT, CASHIER, CAMPAIGN, PRESET};
}

List<Text> APIData::CollectionName::GetAll() {
    const List<Text> all = GetDailyUpdateCollection();
    all.addRange({TEAM, GIFT, TASK, EXPEDITION, BATTLE_PROGRESS, SHOP, KNIGHT_DATA});
    return all;
}
