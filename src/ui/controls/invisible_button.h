#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/invisible_button_data.h"

// A button that the table of button visibility shows and hides.
class InvisibleButton : public Component {
    COMPONENT(InvisibleButton, Component)
public:
    SLOT(UILabel, restTime);  // until when it is there
    FIELD(Text, key);

    void SetTimeHint(const Text& content) { restTime->text(content); }

protected:
    void onCreated() override;
    // None hides it.
    void showAsIn(const Shared<InvisibleButtonData::Information>& row);
};
