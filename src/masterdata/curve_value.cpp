/*
 * Looks up a curve with gaps by scanning the rows of its type.
 */
#include "masterdata/curve_value.h"

#include "masterdata/curve_data.h"

int curveValue(int type, int step, int otherwise) {
    Shared<CurveData::Information> nearest;
    // With ordinals 1, 5 and 10, step 7 takes 5; ordinals below 1 never count.
    for (const auto& row : CurveData::GetInstance()->GetDataInfos(type))
        if (row->ordinal >= 1 && row->ordinal <= step && (!nearest || row->ordinal > nearest->ordinal)) nearest = row;
    return nearest ? nearest->param : otherwise;
}
