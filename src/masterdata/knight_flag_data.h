/*
 * Keeps two static tables, one of flag pictures and one of flag colours, each filled by
 * SetDataInfo and then read by key. The indexes refer to the rows beside them and sort themselves
 * at the first lookup after a load. Callers get copies of the list, but the rows in it are shared
 * with the table.
 */
#pragma once
#include "engine/draw/color.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

enum class KnightFlagType : int { main = 1, background = 2 };

// The pictures that a knight order's flag is put together from.
class KnightFlagData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(KnightFlagType, type) = KnightFlagType {};
        FIELD(Text, bundleName);
        FIELD(Text, atlasName);
        FIELD(Text, iconName);
    };

    static KnightFlagData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id, KnightFlagType type) const;
    List<Shared<Information>> GetDataInfos(KnightFlagType type) const;

private:
    MasterTable<Information> rows;
    // Pictures of one type keep the order they have in the table.
    RowIndex<Information, &Information::type> byType{rows};
    // The type is part of the key so that a main and a background picture may share an id, say 3.
    RowIndex<Information, &Information::id, &Information::type> byIdAndType{rows};
};

// The colours of those flags.
class ColorSettingData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(int, red) = 0;
        FIELD(int, green) = 0;
        FIELD(int, blue) = 0;

        const Color& color() const;  // fixed at its first use

    private:
        mutable Color _color = kTransparent;
    };

    static ColorSettingData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    // Transparent when there is no such colour.
    Color GetFlagColor(int id) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
