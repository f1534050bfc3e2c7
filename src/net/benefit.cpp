/*
 * Works out what running benefits do to a number and describes a benefit in words. CalculateValue
 * filters by server time and sums up. GetInfo prefers the ready-made text; otherwise it fills a
 * caption frame with two parts, target() for what the benefit applies to and change() for what it
 * does.
 */
#include "net/benefit.h"

#include <cmath>
#include <cstdlib>

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/time_period.h"
#include "engine/base/rounding.h"
#include "engine/text/number.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/item_data.h"
#include "net/server_util.h"

DEFINE_RECORD(Benefit)

Shared<TimePeriod> Benefit::time() const {
    // Built on the first call and kept, so the date, weekday and hour fields must be final by
    // then.
    if (!_time) _time = New<TimePeriod>(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, duration);
    return _time;
}

// With 15, one benefit of rate 0.5 and another of rate 1 and value -1, the rate sum is 0.5: 7.5 is
// rounded up to 8, and the result is 7.
int Benefit::CalculateValue(int val_now, const List<Shared<Benefit>>& list, double& rate, int& val, bool& hasChanged) {
    rate = 0;
    val = 0;
    const DateTime now = ServerUtil::serverTime();
    for (const auto& benefit : list) {
        if (!benefit->time()->IsInTime(now)) continue;
        if (benefit->rate != 1) rate += double(benefit->rate);
        val += benefit->value;
    }
    hasChanged = rate != 0 || val != 0;
    // A sum of 0 means that no rate applied; multiplying by it would wipe out the number when only
    // values are given.
    if (rate != 0) val_now = truncateToInt(double(std::ceil(float(rate) * float(val_now))));
    return val_now + val;
}

namespace {
const std::string kInfo = "2_lobby_benefit_info_";

// What the benefit is for.
std::string target(const Benefit& b) {
    if (b.paramType != "battle") return "";
    const std::string key = kInfo + "battle_";
    const auto areaName = [&](const char* caption, int id) {
        const auto area = BattleAreaData::GetInstance()->GetDataInfo(id);
        return area ? Caption::Get(key + caption, area->GetName()) : "";
    };
    // The category goes before areas and quests; a negative filter stands for any quest tab.
    if (b.category)
        return Caption::Get(key + "cf", Caption::GetAreaCategory(b.category),
                            Caption::Get(b.filter < 0 ? key + "p1-1" : "2_lobby_quest_tab_" + toText(b.filter)));
    // Only the first area of the list is named.
    if (!b.paramArray1.empty()) return areaName("pA1", b.paramArray1[0]);
    if (b.param1 <= 0) return Caption::Get(key + "p1-1");
    // A list of quests, or -1 for any quest, has no single name to show, so the area alone is
    // named.
    if (!b.paramArray2.empty() || b.param2 == -1) return areaName("p1", b.param1);
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(b.param1);
    const auto quest = area ? BattleMapData::GetInstance()->GetDataInfo(b.param1, b.param2, area) : nullptr;
    return quest ? Caption::Get(key + "p1p2", area->GetName(), quest->GetName()) : "";
}

std::string cheaper(const Benefit& b) {
    const std::string key = kInfo + "point_cost_";
    // Shown in tenths of the price: a rate of 0.5 gives 5.
    if (b.rate < 1) return Caption::Get(key + "rate_<", b.rate * 10);
    if (b.value < 0) return Caption::Get(key + "value_-", std::abs(b.value));
    return Caption::Get(key + "invalid");
}

std::string itemNames(const List<int>& ids) {
    std::string names;
    for (const int id : ids) {
        const auto item = ItemData::GetInstance()->GetDataInfo(id);
        if (item) names += (names.empty() ? "" : Caption::Get("ability_link_symbol")) + item->GetName();
    }
    // No ids at all means every item. Ids without item data are left out of the names.
    if (!ids.empty()) return names;
    const char* const everything = "2_lobby_benefit_info_item_gain_all";
    return LanguageLoader::GetInstance()->IsEmptyCaption(everything) ? "全" : Caption::Get(everything);
}

std::string change(const Benefit& b) {
    if (b.condition == "point_cost") return cheaper(b);
    const std::string key = kInfo + b.condition;
    const std::string items = b.condition == "item_gain" ? itemNames(b.paramArray3) : "";
    if (b.rate > 1) return Caption::Get(key + "_>", b.rate, items);
    if (b.value <= 0) return Caption::Get(key + "_invalid");
    // The value is in hundredths here: 250 is shown as 2.5.
    if (b.condition == "probability") return Caption::Get(key + "_+", float(b.value) / 100);
    return Caption::Get(key + "_+", b.value, items);
}
}  // namespace

std::string Benefit::GetInfo() const {
    if (std::string text = LanguageLoader::GetInstance()->GetCaption(info); !text.empty()) return text;
    // For instance "2_lobby_benefit_combine_item_gain_battle"; pairs without a caption of their
    // own share the default frame.
    std::string frame = "2_lobby_benefit_combine_" + condition + "_" + paramType;
    if (LanguageLoader::GetInstance()->IsEmptyCaption(frame, Caption::Get(frame)))
        frame = "2_lobby_benefit_combine_default";
    return Caption::Get(frame, target(*this), change(*this));
}

bool Benefit::GetSprite(const Ref<UISprite>& sprite) const {
    return !atlasName.empty() && SerialDataInfo::GetSprite(sprite, atlasName, iconName);
}
