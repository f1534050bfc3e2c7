/*
 * Keeps one table of short episodes with two indexes on it, one by card and one by card and
 * number.
 */
#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Short numbered episodes of a card.
class CharGossipData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, cardID) = 0;
        FIELD(int, counter) = 0;
        FIELD(Text, eventName);
    };

    static CharGossipData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(int cardID) const;
    Shared<Information> GetDataInfo(int cardID, int counter) const;

private:
    // Must stand above the indexes: members are built in the order of declaration, and both
    // indexes are given this table.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::cardID> byCard{rows};
    RowIndex<Information, &Information::cardID, &Information::counter> byCounter{rows};
};
