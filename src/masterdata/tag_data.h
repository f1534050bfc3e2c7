#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// The tags that cards, skills, equipment and quests carry.
class TagData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(bool, isVisible) = false;
        FIELD(Texts, name);
        FIELD(Texts, info);

        std::string GetName() const;
        std::string GetInfo() const;
        // The number after the "×" in the info; -1 without the sign.
        double GetKillerRate() const;
    };

    static TagData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetVisibleDataInfos(const List<int>& ids) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
