#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/def_point_data.h"
#include "ui/controls/ui_button.h"

// Sells points for gems, or another round of tries at a quest.
class UIRecoverPoint : public Component {
    COMPONENT(UIRecoverPoint, Component)
public:
    SLOT(UILabel, titleLabel);
    SLOT(UILabel, recoverTitleLabel);
    SLOT(UILabel, recoverLabel);
    SLOT(UILabel, recoverChangeTitleLabel);
    SLOT(UILabel, recoverChangeLabel);
    SLOT(UILabel, consumeLabel);
    SLOT(UILabel, consumeChangeLabel);
    SLOT(UILabel, dailyTimesLabel);
    SLOTS(UISprite, pointIcon);
    SLOT(UIButton, yesBtn);
    OPERATION(RecoverPoint)
    OPERATION(Close)

    // Without area and quest it is about the player's own points. recoverCB: after a purchase.
    static void Open(DefPointData::Type type, Callback<> recoverCB, int areaID = -1, int questID = -1);
    // False: there is no such kind or quest.
    bool Initialize(DefPointData::Type type, Callback<> recoverCB, int areaID, int questID);
    void RecoverPoint();
    void Close() { object().active(false); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    Shared<DefPointData::Information> pointInfo;
    Shared<PlayLogLimit> questInfo;  // none for the player's own points
    List<int> parameters;            // its area and id
    Callback<> recoverCB;
};
