// Records that land later; goes away together with the link option that bears missing functions.
#include "masterdata/battle_map_data.h"
#include "net/benefit.h"

#define DEFINE_FOR_NOW(T) \
    [[gnu::weak]] const RecordInfo& T::recordInfo() { return RecordMaker::make<T, T::RecordBase>(#T); }
DEFINE_FOR_NOW(AIByCondition)
DEFINE_FOR_NOW(BattleMapData::Information::PointData)
DEFINE_FOR_NOW(Benefit)
