#pragma once
#include "core/time_columns.h"
#include "masterdata/gift_contents.h"
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

// What a party of cards can be sent away for.
class ExpeditionData {
public:
    struct Information : SerialDataInfo, TimeColumns {
        RECORD(Information, SerialDataInfo)
        COLUMNS(TimeColumns)
        FIELD(bool, isEternal) = false;
        FIELD(int, bp) = 0;
        FIELD(int, level) = 0;
        FIELD(List<int>, limitTag);  // the tag that the card in each place must carry; -1 for any card
        FIELD(int, perMinutes) = 0;
        FIELD(int, experience) = 0;
        std::array<GiftSlot, 3> gifts;  // "id_gift1" ... "amount_gift3"
        static void numberedKeys(NumberedKeys& keys);
        FIELD(Text, url);

        int giftSize() const;
        bool IsInTime() const;
        int GetPerSecond() const;  // the length of a step; -1 when nothing tells

    private:
        mutable int _giftSize = -1;
    };

    static ExpeditionData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
