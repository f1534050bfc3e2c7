#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// The notices of the notice screen; the server sends them each time it opens.
class OshiraseData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Texts, caption);
        FIELD(Texts, info);
        FIELD(int, order) = 0;
        FIELD(Text, bannerURL);
        FIELD(Text, imageURL);
        FIELD(int, image_height) = 0;
        FIELD(int, image_width) = 0;
        FIELD(Text, date);
        FIELD(List<int>, allowedLangIds);  // languages that see it; none: all

        std::string GetCaption() const;
        std::string GetInfo() const;
        DateTime GetDate() const;  // no end when there is none
    };

    static OshiraseData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetDataInfos() const { return rows.list().copy(); }

private:
    MasterTable<Information> rows;
};
