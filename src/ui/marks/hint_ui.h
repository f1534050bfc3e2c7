#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_label.h"

// The red dot that says that something waits here, with its number.
class HintUI : public Component {
    COMPONENT(HintUI, Component)
public:
    SLOT(UILabel, countLabel);
    SLOT(Object, ui);
    int count = 0;

    virtual void RefreshUI();

protected:
    void onFixedStep() override { RefreshUI(); }

private:
    int shown_ = -1;
};

// Counts what the server says that waits under a key.
class HintUISetByKey : public HintUI {
    COMPONENT(HintUISetByKey, HintUI)
public:
    FIELD(Text, key);
    void RefreshUI() override;
};

// Says "new" for some days after a start.
class HintNewTimeUI : public Component {
    COMPONENT(HintNewTimeUI, Component)
public:
    FIELD(Text, startTime);
    FIELD(int, timeSpanLessThanDay) = 8;

    void RefreshUI();
};
