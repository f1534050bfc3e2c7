#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "masterdata/vip_curve_data.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_ui_table.h"
#include "ui/pages/ui_view_flow.h"

// One privilege of a VIP level.
class VIPConditionObject : public Component {
    COMPONENT(VIPConditionObject, Component)
public:
    SLOT(UISprite, icon);
    SLOT(UILabel, condition);
    SLOT(UILabel, content);

    void Setup(const VIPCurveData::Information& row);
};

// The page with what the VIP levels bring; it begins at the player's own.
class VIPPanel : public UIViewFlow {
    COMPONENT(VIPPanel, UIViewFlow)
public:
    static int vipCurve();  // an experience curve
    static int vipLvMax();

    SLOT(UILabel, vipLevel_now);
    SLOT(UILabel, vipExp_now);
    SLOT(UILabel, vipLevel_preview);
    SLOT(UILabel, vipExpNext_preview);
    SLOT(UIProgressBar, vipExpProgress_preview);
    SLOT(Object, untilNext);  // holds both; nothing comes after the last level
    SLOT(UIButton, btn_prev);
    SLOT(UIButton, btn_next);
    SLOT(BaseUITable, conditionTable);
    SLOT(BaseUITable, rewardTable);
    SLOT(VIPConditionObject, titleObject);
    SLOT(Object, gifts);  // not there when a level brings none
    SLOT(Object, alreadyReceivedRewardHint);
    OPERATION(Prev)
    OPERATION(Next)

    void Prev() { preview(targetVIPLv - 1); }
    void Next() { preview(targetVIPLv + 1); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void showOwn();
    void preview(int level);
    Routine UpdateUI();

    int vipCashier = 0;  // the VIP experience
    int targetVIPLv = -1;
    Task refresh;
};
