/*
 * Describes the table of spoken lines, which has no index: callers get the whole list through
 * GetTable and search it themselves.
 */
#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// What the operator says about battles between players.
class PvPLineData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, dialogueType);
        FIELD(Texts, name);
        FIELD(Texts, dialogue);
        FIELD(Text, face);
        FIELD(Text, cv);

        std::string GetName() const;
        std::string GetDialogue() const;
    };

    static PvPLineData* GetInstance();
    void SetDataInfo(const std::string& json);
    // The copied list may be sorted or cut, but its rows are shared with the table.
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }

private:
    MasterTable<Information> rows;
};
