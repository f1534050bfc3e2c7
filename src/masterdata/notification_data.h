#pragma once
#include "core/texts.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Local notifications: when they come and what they say.
class NotificationData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Texts, title);
        FIELD(Text, overwriteTitle);
        FIELD(Texts, content);
        FIELD(Text, overwriteContent);
        FIELD(Text, key);
        FIELD(Text, group);
        FIELD(Text, dateBegin) = "";
        FIELD(Text, dateEnd) = "";
        FIELD(int, weekdays) = -1;  // one weekday, 0 = Sunday; anything else: every day
        FIELD(int, hourBegin) = -1;
        FIELD(int, minBegin) = 0;
        FIELD(int, secBegin) = 0;
        FIELD(bool, loginIgnore) = false;

        std::string GetTitle() const;
        std::string GetContent() const;
        DateTime BeginDate() const;  // unset when there is none, or when it is no date
        DateTime EndDate() const;
        void SetBeginDate(DateTime date);
        void SetEndDate(DateTime date);
        void SetHour(int h) { hourBegin = h; }
        void SetMinute(int m) { minBegin = m; }
        void SetSecond(int s) { secBegin = s; }
        bool isLoop() const;

        // The special groups get their time from the player's state.
        bool isSpecialCase() const;
        bool IsAPmax() const { return group == "apMax"; }
        bool IsExpeditionDone() const { return group == "expeditionDone"; }
        bool IsTaskDateEnd() const { return group == "taskDateEnd"; }
    };

    static const List<Text> SpecialCaseType;

    static NotificationData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetDataInfos() const { return rows.list().copy(); }

private:
    MasterTable<Information> rows;
};
