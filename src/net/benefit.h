#pragma once
#include "core/texts.h"
#include "engine/base/ref.h"
#include "engine/records/record.h"
#include "masterdata/display_rule.h"

class UISprite;
class TimePeriod;

// A bonus for some time: cheaper quests, more drops, extra free draws. ClientData::GetBenefit finds those that apply.
struct Benefit {
    RECORD(Benefit)
    FIELD(int, id) = 0;
    FIELD(DisplayRule, displayRule) = DisplayRule::DEFAULT;
    FIELD(Texts, info);             // a ready-made description
    FIELD(Text, condition);         // what it changes: "point_cost", "item_gain", "probability", "free_times" ...
    FIELD(Text, paramType);         // of what: "battle", "gacha", "shop"
    FIELD(List<int>, paramArray1);  // areas, shops or gachas, in place of param1
    FIELD(List<int>, paramArray2);  // quests, in place of param2
    FIELD(List<int>, paramArray3);  // items
    FIELD(List<int>, paramArray4);  // cards
    FIELD(int, param1) = 0;         // -1 for any
    FIELD(int, param2) = 0;         // -1 for any
    FIELD(int, param3) = 0;
    FIELD(int, param4) = 0;
    FIELD(int, category) = 0;  // an area category, with the quest tab `filter`
    FIELD(int, filter) = -1;
    FIELD(float, rate) = 0;  // exactly 1 counts as none
    FIELD(int, value) = 0;
    FIELD(List<int>, qualifications);
    FIELD(Text, dateBegin);
    FIELD(Text, dateEnd);
    FIELD(List<int>, weekdays);
    FIELD(int, hourBegin) = 0;
    FIELD(int, hourEnd) = 0;
    FIELD(int, duration) = 0;
    FIELD(Text, atlasName);
    FIELD(Text, iconName);

    Shared<TimePeriod> time() const;
    // Of those that hold now: rates are summed, then multiply; values are added afterwards. rate and val give the sums.
    static int CalculateValue(int val_now, const List<Shared<Benefit>>& list, double& rate, int& val, bool& hasChanged);
    std::string GetInfo() const;
    bool GetSprite(const Ref<UISprite>& sprite) const;

private:
    mutable Shared<TimePeriod> _time;
};
