#pragma once
#include "engine/records/record.h"
#include "masterdata/item_data.h"

class TimePeriod;

// An owned stack of a countable item.
struct Item {
    RECORD(Item)
    FIELD(int, id) = 0;
    FIELD(int, amount) = 0;
    FIELD(Text, endTime);  // empty for a lasting stack

    Item() = default;
    Item(int id, int amount, Text endTime = nullptr) : id(id), amount(amount), endTime(std::move(endTime)) {}

    bool IsNoEndTime() const { return endTime.empty(); }
    DateTime GetEndTime() const;  // unset for a lasting stack
    bool IsEnough(int gap) const { return amount >= gap; }
    bool CanDisplay(const List<Text>& filterList, bool isDisplayZero, const Shared<ItemData::Information>& info,
                    bool isIntersection) const;

private:
    mutable DateTime endTime_;
};

// An owned pass.
struct Qualify {
    RECORD(Qualify)
    FIELD(int, id) = 0;
    FIELD(Text, endTime);  // empty for a pass without end

    Qualify() = default;
    Qualify(int id, Text endTime) : id(id), endTime(std::move(endTime)) {}

    Shared<TimePeriod> GetTime() const;
    DateTime GetEndTime() const;
    bool IsNoEndTime() const { return endTime.empty(); }
    bool HasQualify() const;  // the pass has not ended by the server's clock

private:
    mutable Shared<TimePeriod> time_;
};
