#pragma once
#include "core/ui_time_period.h"
#include "items/speed_access_card.h"
#include "lobby/asset_detail.h"
#include "lobby/command_manager.h"
#include "masterdata/item_data.h"
#include "net/stuff.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tiles/ui_stuff.h"

// Tells where a thing is to be found, and leads there.
class SpeedAccess : public UIViewFlow, public CommandTarget, public AssetDetail {
    COMPONENT(SpeedAccess, UIViewFlow)
public:
    using Info = Shared<ItemData::Information>;
    SLOT(UILabel, title);
    SLOT(UIStuff, target);
    SLOT(UILabel, neededLabel);  // how many are wanted, where somebody has said so
    SLOT(Object, useBtn);
    SLOT(BaseScrollView, scrollView);
    SLOT(Object, category_quest);
    SLOT(Object, category_shop);
    SLOT(UITimePeriod, timeHint);
    OPERATION(UseIt)

    // Without a record, the item's own is taken; without useCB there is nothing to use.
    void Setup(const Stuff& needed, Info info, Callback<Info> useCB);
    void Preset(const CommandData& command) override;
    void ShowDetail(const Shared<Asset>& thing, const List<int>& idList, Callback<> closeCB) override;
    void Close() override;
    void UseIt();

    // All ways to an item that are open now.
    static List<CommandData> waysTo(int itemID, const ItemData::Information* info);

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    Routine ShowList();
    void ClickCB(const CommandData& command);

    Stuff needed;
    Info info;
    Callback<Info> useCB;
    int fills_ = 0;  // counts them; an older one ends where a newer has begun
};
