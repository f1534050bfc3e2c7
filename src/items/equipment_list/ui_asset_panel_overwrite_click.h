#pragma once
#include "items/equipment_list/ui_asset_panel.h"
#include "net/server_request.h"

// The gear in the bag, and the chosen piece large beside it. From here the player sells and locks many at once, and
// buys room for more.
class UIAssetPanelOverwriteClick : public UIAssetPanel {
    COMPONENT(UIAssetPanelOverwriteClick, UIAssetPanel)
public:
    SLOT(Object, nonSelectedSubHint);
    SLOT(UIEquipmentInfo, subInfo);
    SLOT(UIButton, sellButton);
    SLOT(UIButton, lockButton);
    OPERATION(OpenProfile)
    OPERATION(ClickAddAssetSize)
    OPERATION(Extra_SellMode)
    OPERATION(Extra_LockMode)

    void OpenProfile();  // of the chosen piece
    void ClickAddAssetSize();
    void RefreshAssetsCB() override;

    // Each opens the selector over this page (sell_and_lock.cpp).
    void Extra_SellMode();
    void Extra_LockMode();

protected:
    void onEnabled() override;
    void ShowList() override;
    void ClickAssetCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& piece) override;
    bool isMarked(const Shared<Asset>& piece) const override;

private:
    void choose(const Shared<Asset>& piece);

    using Confirmed = void (UIAssetPanelOverwriteClick::*)(const Pieces&);
    void openSelector(const char* kind, const Pieces& offered, const Pieces& chosen, Confirmed confirmed);
    void askForSale(const Pieces& pieces);
    void sell(const Pieces& pieces);
    void lock(const Pieces& pieces);
    ServerRequest::Manner manner();
    void refreshBoth();

    Text selectingCardID;  // of the piece beside the list, since tiles are used again
    Ref<UIAssetPanel> selector;
};
