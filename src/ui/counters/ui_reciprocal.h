#pragma once
#include "engine/time/date_time.h"
#include "engine/toolkit/ui_label.h"
#include "net/new_day.h"

// Counts down to the next daily, weekly or monthly reset of the server.
class UIReciprocal : public Component {
    COMPONENT(UIReciprocal, Component)
public:
    SLOT(UILabel, timeLabel);
    FIELD(EndTimeType, timeType) = EndTimeType::None;

    void Setup(EndTimeType type);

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
