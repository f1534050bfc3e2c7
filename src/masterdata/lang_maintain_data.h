#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// The languages of the game. Shipped with the application and loaded at the first question.
class LangMaintainData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;  // the value of the setting "system_language"
        FIELD(Text, lang);   // its name in the lists
        FIELD(Text, tag);    // the key of its texts
        FIELD(bool, invisible) = false;
        FIELD(List<int>, system);  // the device languages for which it is the default

        bool IsMatch(int language) const { return system.contains(language); }
    };

    static LangMaintainData* GetInstance();
    LangMaintainData();
    void InitializeDataInfo();
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;  // the first language when there is none with that id
    // The player's current language.
    static Text GetLangTag();

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
