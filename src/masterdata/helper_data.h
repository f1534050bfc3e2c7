/*
 * Declares the help table and two ways into it: one index finds the pages of a flag, the other a
 * single page by flag and index. Both refer to the same rows, which SetDataInfo fills.
 */
#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

struct BannerInfo;

// Pages of help, grouped by a flag.
class HelperData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, flag);
        FIELD(int, index) = 0;
        FIELD(Texts, caption);
        FIELD(Texts, content);
        FIELD(Text, bannerBundle);
        FIELD(Text, bannerAsset);

        std::string GetCaption() const;
        std::string GetContent() const;
        Shared<BannerInfo> GetBanner() const;

    private:
        // Mutable because the const GetBanner fills it on first use.
        mutable Shared<BannerInfo> banner;
    };

    static HelperData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(std::string_view flag) const;
    Shared<Information> GetDataInfo(std::string_view flag, int index) const;

private:
    // Must stay above the indexes: members are initialised in the order of declaration, and both
    // indexes take rows.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::flag> byFlag{rows};
    RowIndex<Information, &Information::flag, &Information::index> byPage{rows};
};
