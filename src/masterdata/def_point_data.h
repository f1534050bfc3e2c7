#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

// The points that are spent and counted, how they come back and what more of them costs.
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

    struct Information;

    static DefPointData* GetInstance();
    void SetDataInfo(const std::string& json);
    Shared<Information> GetDataInfo(std::string_view key) const;
    Shared<Information> GetDataInfo(Type type) const;
};
