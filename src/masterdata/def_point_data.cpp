/*
 * Finds the rules for a kind of point and works out, for the current player, how much is left,
 * what a recovery gives and what it costs. Amounts come from the player's profile or, for daily
 * counts, from the quest's PlayLogLimit.
 */
#include "masterdata/def_point_data.h"

#include "core/language_loader.h"
#include "engine/base/rounding.h"
#include "masterdata/curve_value.h"
#include "net/client_data.h"
#include "net/play_log_limit.h"
#include "net/user_info.h"

DEFINE_RECORD(DefPointData::Information)

DefPointData* DefPointData::GetInstance() { return instanceOf<DefPointData>(); }
void DefPointData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<DefPointData::Information> DefPointData::GetDataInfo(std::string_view key) const {
    return byKey.findOrWarn("Missing DefPointData Information. key:", key);
}

Shared<DefPointData::Information> DefPointData::GetDataInfo(Type type) const {
    auto found = byId.find(int(type));
    if (!found) logWarning(format("Missing DefPointData Information. type:{0}", type));
    return found;
}

std::string DefPointData::Information::GetPlayLogKey(const List<int>& paramList) const {
    // The params follow in list order: a playLogKey "a" with 3 and 7 gives "a_3_7".
    std::string key = playLogKey;
    for (const int param : paramList) key += "_" + toText(param);
    return key;
}

int DefPointData::Information::GetPointByInfo(const Shared<PlayLogLimit>& questInfo) const {
    if (isPoint) {
        const auto& player = ClientData::instance->myProfile;
        if (!player) return 0;
        // Action points have a getter of their own; other points are cut towards zero, so 3.9
        // counts as 3.
        return key == UserInfo::AP_KEY ? player->GetActionPoint() : truncateToInt(player->GetPoint(key));
    }
    // Of the daily counts this one key is handled; the others log an error and give -1.
    if (key != "sp_battletimes") return logError("Didn't maintain this key."), -1;
    return questInfo ? questInfo->RestDailyTimes() : (logError("questInfo is null."), -1);
}

int DefPointData::Information::GetRecoverPointByInfo(const Shared<PlayLogLimit>& questInfo) const {
    // Without a quest, the -1 itself is returned.
    return consume_times == -1 && questInfo ? questInfo->GetPlayLogLimit() : consume_times;
}

int DefPointData::Information::GetConsumeValue(int timesToday) const {
    if (consume_rule != "curve") return consume_value;
    // timesToday counts the recoveries already made, so after 2 of them the price is read at step
    // 3. In this branch consume_value is the type of the curve, not a price.
    return curveValue(consume_value, timesToday + 1);
}

std::string DefPointData::Information::GetActionName() const {
    return LanguageLoader::GetInstance()->GetCaption(actionName);
}
