#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// The tunable values of the game by key. A missing number reads as -1, a missing text as empty: callers then use a
// default of their own.
class ConfigIntData {
public:
    struct Informaation {
        RECORD(Informaation)
        FIELD(Text, key);
        FIELD(int, content) = 0;
    };

    static ConfigIntData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Informaation>> GetTable() const { return rows.list().copy(); }

    int GetConfig(std::string_view key) const;
    static bool IsValidConfig(int content) { return content != -1; }

private:
    MasterTable<Informaation> rows;
    RowIndex<Informaation, &Informaation::key> byKey{rows};
};

class ConfigDoubleData {
public:
    struct Informaation {
        RECORD(Informaation)
        FIELD(Text, key);
        FIELD(double, content) = 0;
    };

    static ConfigDoubleData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Informaation>> GetTable() const { return rows.list().copy(); }

    double GetConfig(std::string_view key) const;

private:
    MasterTable<Informaation> rows;
    RowIndex<Informaation, &Informaation::key> byKey{rows};
};

class ConfigStringData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, key) = "";
        FIELD(Text, content) = "";
    };

    static ConfigStringData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }

    // A key that ends in "@" names the value of this edition. "[lang]" and "[cdn]" in a value are replaced once, at the
    // first question after each load. None before the table is loaded.
    Text GetConfig(std::string_view key) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::key> byKey{rows};
};
