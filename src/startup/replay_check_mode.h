#pragma once
#include "battle/battle_replay_log.h"
#include "engine/scene/slot.h"

// Runs the battles that the server has stored again, one after the other, and reports those that take another course:
// client --headless --replays. Nobody watches; every outcome goes to the log.
class ReplayCheckMode : public Component {
public:
    // "ReplaySetting.txt" in the device's folder; a new one has these values. -1: no limit.
    struct BattleReplay_Setting {
        RECORD(BattleReplay_Setting)
        FIELD(int, maxTime) = 6;  // hours
        FIELD(int, maxAmount) = -1;
        FIELD(int, oneTimesApiQueryAmount) = 1000;
        FIELD(int, problemSkipTimes) = 3;  // a player's further battles are left out
        FIELD(Text, targetTime) = "0000-00-00";
    };

    // The server's answer; the numbers ask for the next battles, and are -1 when there are no more.
    struct ReplayLog : APIData::Response {
        RECORD(ReplayLog, APIData::Response)
        FIELD(List<Shared<BattleLog>>, BattleLogs);
        FIELD(int, hasCompletedCount) = 0;
        FIELD(int, conditionKey) = 0;
    };

    COMPONENT(ReplayCheckMode, Component)
    static constexpr int kFailed = 3;  // the program's exit code when not everything could be checked
    static Text checkProblem;          // of the last battle; empty when it took the same course

    SLOT(Object, turnBaseBattleControllerTemplate);

protected:
    void onFirstFrame() override { startTask(run()); }
    void onDestroyed() override;

private:
    Routine run();
    Routine EnterTitle();
    Routine CronJob_AutoBattleReplay();
    Routine BeginVerifyReplayData(Shared<BattleLog> record);
    Routine RecordProblemReplayAndCount(Shared<BattleLog> record);
    std::string limitReached() const;
    void fail(const std::string& why);
    void stop(const std::string& why);

    BattleReplay_Setting replay_Setting;
    DateTime StartTime;
    ReplayLog page;
    int TotalBattleLogsCount = 0, processed = 0;
    Map<Text, int> battleLogRecords = kEmpty;  // problems by player
};
