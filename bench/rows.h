#pragma once
#include <string>

#include "engine/random/subtractive_random.h"
#include "engine/records/record_info.h"

// Makes up rows of any record: all columns, as exported tables have them.
class Rows {
public:
    std::string table(const RecordInfo& info, size_t bytes);

private:
    int chance(int sides) { return random_.next(sides); }
    void quoted(std::string& to, int words);
    void row(const RecordInfo& info, std::string& to);
    void value(const Type& type, std::string& to);

    SubtractiveRandom random_{7};
    int id_ = 1;
};
