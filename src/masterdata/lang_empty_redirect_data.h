#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// The language that stands in for another one whose text is missing.
class LangEmptyRedirectData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, id) = 0;
        FIELD(Text, lang);
        FIELD(Text, tag);
        FIELD(bool, invisible) = false;
        FIELD(List<Text>, originalLang);
    };

    static LangEmptyRedirectData* GetInstance();
    LangEmptyRedirectData();
    void InitializeDataInfo();
    Shared<Information> GetDataInfoByOriginal(std::string_view tag) const;
    // The given tag itself when nothing stands in for it.
    static Text GetLangEmptyRedirectTag(std::string_view tag, bool& hasRedirect);

private:
    MasterTable<Information> rows;
};
