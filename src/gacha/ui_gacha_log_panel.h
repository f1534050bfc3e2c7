/*
 * Declares the panel with the log of one banner and the row it is made of. Setup of the panel
 * takes the banner's id and fetches the log; Setup of the row shows a single entry.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class BaseUITable;
struct Log_Gacha;

// What a banner has brought the player so far.
class UIGachaLogPanel : public UIViewFlow {
    COMPONENT(UIGachaLogPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);

    void Setup(int id);
};

class UIGachaLogItem : public BaseScrollViewObject {
    COMPONENT(UIGachaLogItem, BaseScrollViewObject)
public:
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, timeLabel);
    SLOT(BaseUITable, rewards);
    SLOT(Object, hasExtraRewards);
    SLOT(BaseUITable, extraRewardTable);

    void Setup(const Log_Gacha& data);
};
