#pragma once
#include "engine/task/routine.h"
#include "engine/time/date_time.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/def_point_data.h"

// How many points of a kind the player has. Action points come back while one looks; a click offers more of them.
class UIRecoverPointButton : public Component {
    COMPONENT(UIRecoverPointButton, Component)
public:
    FIELD(DefPointData::Type, pointType) = DefPointData::Type::none;
    SLOT(UILabel, pointName);
    SLOT(UILabel, myPoint);
    SLOT(UILabel, pointMax);
    SLOT(UILabel, recoverTime);   // until the next point is there; hidden while none comes
    SLOT(Object, add);            // the plus, only where there are more to get
    FIELD(Text, prefixKey) = "";  // a caption around that time
    OPERATION(RecoverPoint)

    void Show(DefPointData::Type type, bool canAdd);  // another kind
    void UpdateUI();
    void RecoverPoint();

protected:
    void onCreated() override;
    void onEnabled() override { startTask(Follow()); }

private:
    Routine Follow();
    void UpdateAPTime();
    void UpdateUserAP();
    bool isNewsDue() const;
    bool isAtLimit() const;

    Shared<DefPointData::Information> defPointInfo;
    bool canAdd_ = true;
    DateTime nextUpdateTime;  // by the server's clock, when the next point is there; unset while none comes
    int64_t askedAt = 0;      // a stamp
};
