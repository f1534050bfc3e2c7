#pragma once
#include "engine/tween/tweener.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/ui_view_flow.h"

struct Asset;
class UITemplateCard;

// The box of gifts that wait to be collected, and those that the player has had.
class UIGiftPanel : public UIViewFlow {
    COMPONENT(UIGiftPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(Tweener, startAnimate);
    SLOT(UILabel, sizeLabel);
    SLOT(UIButton, receiveAllBtn);
    SLOT(Object, presents);  // of whoever keeps them
    SLOT(Object, logUI);
    SLOT(BaseScrollView, logScrollView);
    OPERATION(ReceiveAll)
    OPERATION(BtnReceiveLog)
    OPERATION(BtnCloseLog)

    void ReceiveAll() { receive(allGiftUIDList); }
    void BtnReceiveLog();
    void BtnCloseLog() { logUI->active(false); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void fetch();
    void RefreshList();
    void receive(const List<Text>& uuids);
    void ShowLog();

    List<Text> allGiftUIDList = kEmpty;
};
