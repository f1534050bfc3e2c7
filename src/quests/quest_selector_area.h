#pragma once
#include "engine/toolkit/ui_texture.h"
#include "masterdata/battle_area_data.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

// One area in a list of them.
class QuestSelectorArea : public BaseScrollViewObject {
    COMPONENT(QuestSelectorArea, BaseScrollViewObject)
public:
    using ClickAreaCB = Callback<int>;

    SLOT(UILabel, areaNameLabel);
    SLOT(UILabel, areaInfoLabel);
    SLOT(Object, locker);
    SLOT(UITexture, bgTexture);
    SLOT(UITexture, logoTexture);
    SLOT(UISprite, icon);  // in place of a background
    SLOT(UIButton, button);
    SLOT(UILabel, lockHint);
    OPERATION(TriggerThis)

    // False: there is no such area.
    bool Initialize(int areaID, ClickAreaCB cb);
    static Text uidOf(const BattleAreaData::Information& area);  // sorts by the area's order
    void TriggerThis() { OnClickAreaCB(areaID); }

    int areaID = 0;

private:
    ClickAreaCB OnClickAreaCB;
};
