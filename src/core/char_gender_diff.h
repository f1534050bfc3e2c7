#pragma once
#include "engine/base/list.h"

enum class Gender;

// Ids of avatar parts that differ by gender.
struct CharGenderDiff {
    List<int> FEMALE;
    List<int> MALE;

    int GetIndex(Gender gender, int id) const { return of(gender).indexOf(id); }
    int GetSize_max(Gender gender) const { return of(gender).count(); }
    // -1 where there is none.
    int GetValue(Gender gender, int index) const {
        return index >= 0 && index < GetSize_max(gender) ? of(gender)[size_t(index)] : -1;
    }

private:
    const List<int>& of(Gender gender) const { return int(gender) == 0 ? FEMALE : MALE; }
};
