#pragma once
#include "core/time_columns.h"
#include "masterdata/gift_contents.h"
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

class TimePeriod;
struct TaskProgress;

enum class TaskType : int {
    None = -1,
    Daily = 0,
    Weekly = 1,
    NoLimit = 2,
    Limit = 3,
    Achievement = 4,
    Library = 5,
    Card = 6,
    Retrieve = 7,
};

// The missions: what is counted, how far, when, and for which reward.
class TaskData {
public:
    struct Information : SerialDataInfo, TimeColumns {
        RECORD(Information, SerialDataInfo)
        FIELD(TaskType, taskType) = TaskType::Daily;
        PROPERTY(Text, type, &Self::type, &Self::setType)  // the name of the kind; sets taskType
        FIELD(int, preTask) = -1;
        FIELD(int, cardID) = 0;
        COLUMNS(TimeColumns)
        FIELD(Text, viewDateEnd);  // shown until then; empty: dateEnd
        FIELD(bool, invisible) = false;
        FIELD(int, qualification) = 0;  // the pass it belongs to
        FIELD(int, groupID) = 0;
        FIELD(Text, condition);   // what is counted
        FIELD(Text, condition2);  // "#" and a caption, or "@" and an object of texts by language, or plain
        FIELD(List<int>, pArray1);
        FIELD(List<int>, pArray2);
        FIELD(int, param1) = -1;
        FIELD(int, param2) = -1;
        FIELD(int, param3) = -1;
        FIELD(mutable int, param4) = -1;  // becomes 0 when a text about cards needs it
        FIELD(int, param5) = -1;
        FIELD(int, amount) = 0;
        FIELD(int, retrieveComplete) = 0;
        FIELD(int, retrieveIncomplete) = 0;
        FIELD(int, gift_size) = 1;
        FIELD(int, gift_id) = 0;  // these six are the first reward when its own columns hold none
        FIELD(int, gift_rare) = 0;
        FIELD(int, gift_limit) = 0;
        FIELD(int, gift_buildID) = 0;
        FIELD(int, gift_buildID_suffix) = 0;
        FIELD(int, gift_amount) = 0;
        std::array<GiftSlot, 6> gifts;  // "gift_id_1" ... "gift_amount_6"
        static void numberedKeys(NumberedKeys& keys);

        const Text& type() const { return _type; }
        void setType(Text value);
        static TaskType GetType(std::string_view typeName);
        static std::string GetType(TaskType kind);

        void Initialize();
        Shared<TimePeriod> viewTime() const;
        bool NeedCheckCardType() const;
        // countLogIndex: one entry of the progress's log, or below 0 its total.
        bool CanReceived(const Shared<TaskProgress>& progress, int countLogIndex = -1) const;
        // The mission that comes before it, if any, was done.
        bool IsPreTaskDone() const;
        // The player has the pass that it takes, if any.
        bool IsQualified() const;
        std::string GetInfo() const override;

    private:
        Text _type;
        mutable Shared<TimePeriod> _viewTime;
    };

    static TaskData* GetInstance();
    void SetDataInfo(const std::string& json);

    Shared<Information> GetTaskDataInfo(int id) const;
    List<Shared<Information>> GetTaskDataInfos() const { return rows.list().copy(); }
    // These leave out what is not shown by date at present.
    List<Shared<Information>> GetTaskDataInfos(TaskType searchType) const;
    List<Shared<Information>> GetTaskDataInfos(const List<int>& ids) const;
    List<Shared<Information>> GetTaskDataInfosByQualify(int qualifyID) const;
    List<Shared<Information>> GetTaskDataInfosByGroup(int groupID) const;
    List<Shared<Information>> GetLibraryTaskDataInfos(int cardID) const;
    List<Shared<Information>> GetTaskDataInfoByCard(std::string_view condition, int cardID, int limit) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
    RowIndex<Information, &Information::taskType> byType{rows};
    RowIndex<Information, &Information::qualification> byQualification{rows};
    RowIndex<Information, &Information::groupID> byGroup{rows};
};
