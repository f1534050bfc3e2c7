#pragma once
#include "engine/toolkit/toggle.h"

// Makes the toggle beside it switch one group of the device's reminders on and off.
class NotificationToggle : public Component {
    COMPONENT(NotificationToggle, Component)
public:
    FIELD(Text, group) = "";  // of the notification table
    OPERATION(NotificationChange)

    void NotificationChange();

protected:
    void onEnabled() override;
};
