#pragma once
#include "engine/toolkit/ui_label.h"
#include "social/guild/ui_knight_flag_icon.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

// A guild in a list, with up to two buttons; also the card on its own page. The piece `guild` is a row.
class UIKnightCard : public BaseScrollViewObject {
    COMPONENT(UIKnightCard, BaseScrollViewObject)
public:
    using ClickCallback = Callback<Text>;  // with the guild's uid

    SLOT(UILabel, knightName);
    SLOT(UIKnightFlagIcon, flagIcon);
    SLOT(UILabel, knightLv);
    SLOT(UILabel, knightRank);
    SLOT(UILabel, knightLeader);
    SLOT(UILabel, memberCount);
    SLOT(UILabel, policy);
    SLOT(UILabel, joinWay);
    SLOT(UILabel, hireBoard);
    SLOT(UILabel, bulletinBoard);
    SLOT(UIButton, applyBtn);
    SLOT(UILabel, applyLabel);
    SLOT(UIButton, rejectBtn);
    SLOT(UILabel, rejectLabel);
    OPERATION(ClickApply)
    OPERATION(ClickReject)

    // A button without a callback is hidden; the keys are captions.
    void Setup(const Shared<KnightInfo>& info, ClickCallback aCB = nullptr, std::string_view aKey = "",
               ClickCallback rCB = nullptr, std::string_view rKey = "");
    void ClickApply() { applyCB(knightInfo->knightUID); }
    void ClickReject() { rejectCB(knightInfo->knightUID); }

    void showPolicy(KnightInfo::Recruit::Policy value);
    void showJoinWay(KnightInfo::Recruit::Mode value);

private:
    Shared<KnightInfo> knightInfo;
    ClickCallback applyCB, rejectCB;
};
