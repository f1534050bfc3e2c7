/*
 * Declares the panel with the log of the player's gems and the row it is made of. The panel needs
 * no Setup: enabling it starts the request, and each row is given one change.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class UISprite;
struct Log_Stuff;

// How the player's gems have come and gone.
class UIGemLogPanel : public UIViewFlow {
    COMPONENT(UIGemLogPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);

protected:
    void onEnabled() override;
};

class UIGemLogItem : public BaseScrollViewObject {
    COMPONENT(UIGemLogItem, BaseScrollViewObject)
public:
    SLOT(UILabel, titleLabel);
    SLOT(UILabel, timeLabel);
    SLOT(UISprite, icon);
    SLOT(UILabel, gained);
    SLOT(UILabel, spent);

    void Setup(const Log_Stuff& data);
};
