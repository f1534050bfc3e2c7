#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

// The passes that a player can own for a time.
class QualificationData {
public:
    struct Information : SerialDataInfo {
        RECORD(Information, SerialDataInfo)
        FIELD(Text, command_strParam1);  // the lobby command of the pass's button
        FIELD(Text, command_strParam2);
        FIELD(Text, command_strParam3);
        FIELD(Texts, command_iconName);

        std::string GetTitle() const;
        bool HasCommand() const { return !command_strParam1.empty() && !command_strParam2.empty(); }
    };

    // A pass comes in minutes: "+30 days"; less than nothing is what is left of it. Empty when it has no end.
    static Text termOf(int minutes);

    static QualificationData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetDataInfos(const List<int>& ids) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};
