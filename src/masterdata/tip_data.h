#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Tips of the loading screens, each with a pose of the character beside it.
class TipData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, spine_skin);
        FIELD(Texts, caption);
        FIELD(Texts, tip);

        std::string GetCaption() const;
        std::string GetTip() const;
    };

    static TipData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }

private:
    MasterTable<Information> rows;
};
