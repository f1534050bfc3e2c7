/*
 * Keeps a table of asset rows, each naming a bundle and an asset, with an index by ID over them.
 */
#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Assets by catalogue, for a screen of developers.
class ResourceListData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, ID) = 0;
        FIELD(Text, Catalog);
        FIELD(Text, Bundle);
        FIELD(Text, Asset);
        FIELD(Text, Note);
    };

    static ResourceListData* GetInstance();
    void SetDataInfo(const std::string& json);
    // A copy of the list, so that callers can reorder it without changing the table.
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;

private:
    MasterTable<Information> rows;
    // Takes rows when constructed, so it must stay declared after it.
    RowIndex<Information, &Information::ID> byId{rows};
};
