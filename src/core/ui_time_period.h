#pragma once
#include "core/time_period.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"

// Shows from when to when something is on offer.
class UITimePeriod : public Component {
    COMPONENT(UITimePeriod, Component)
public:
    SLOT(UILabel, dateBegin);
    SLOT(UILabel, dateEnd);
    FIELD(Text, format) = "";      // of both dates; empty: the usual one
    FIELD(int, endEmptyType) = 0;  // chooses the text for "no end"
    Shared<TimePeriod> time;

    void Setup(Shared<TimePeriod> period);
    void RefreshUI();
};
