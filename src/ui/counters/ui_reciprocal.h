#pragma once
#include "engine/time/date_time.h"
#include "engine/toolkit/ui_label.h"

// Counts down to the next daily, weekly or monthly reset of the server.
class UIReciprocal : public Component {
    COMPONENT(UIReciprocal, Component)
public:
    enum class EndTimeType { None = -1, NextDay = 0, NextWeek = 1, NextMonth = 2 };
    SLOT(UILabel, timeLabel);
    FIELD(EndTimeType, timeType) = EndTimeType::None;

    void Setup(EndTimeType type);
    // The first reset after a moment: midnight at the server.
    static DateTime nextReset(EndTimeType type, DateTime now);

protected:
    void onCreated() override;
    void onEnabled() override;
    void onFixedStep() override;

private:
    void draw();
    DateTime endTime;
    int update_second = 1;
    double timer_second = 0;
    bool wasRenewed_ = false;
};
