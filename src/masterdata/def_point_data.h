#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

struct PlayLogLimit;

// The points that are spent and counted: how they come back and what more of them costs.
class DefPointData {
public:
    enum class Type : int {
        none = 0,
        ap = 1,
        tp_castle = 10,
        tp_playercpu = 11,
        tp_player3v3 = 12,
        sp_battletimes = 21,
        sp_randomgoods = 22,
        sp_playercpulist = 23,
        sp_knightcontribute = 24,
        sp_player3v3list = 25,
    };

    // The id is a Type.
    struct Information : SerialDataInfo {
        RECORD(Information, SerialDataInfo)
        FIELD(Text, key);
        FIELD(bool, isPoint) = false;  // an amount in the profile; otherwise a daily count
        FIELD(Text, recover_type);
        FIELD(int, recover_value) = 0;  // seconds for a point
        FIELD(Text, max_type);          // "fixed", or max_value is a curve by the player's level
        FIELD(int, max_value) = 0;
        FIELD(int, max_limit) = 0;      // no paid recovery may exceed it
        FIELD(Text, consume_rule);      // "curve": consume_value is a curve by the recoveries of the day
        FIELD(int, consume_limit) = 0;  // recoveries a day; -1: any number
        FIELD(int, consume_value) = 0;  // in gems
        FIELD(int, consume_times) = 0;  // what one recovery gives; -1: the quest's daily limit
        FIELD(Text, playLogKey);
        FIELD(Texts, actionName);

        std::string GetPlayLogKey(const List<int>& paramList) const;
        int GetPointByInfo(const Shared<PlayLogLimit>& questInfo) const;
        int GetRecoverPointByInfo(const Shared<PlayLogLimit>& questInfo) const;
        int GetConsumeValue(int timesToday) const;  // in gems, of the next recovery
        std::string GetActionName() const;
    };

    static DefPointData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(std::string_view key) const;
    Shared<Information> GetDataInfo(Type type) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::key> byKey{rows};
    RowIndex<Information, &Information::id> byId{rows};
};
