#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/item_data.h"
#include "shop/cashier_data.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/ui_view_flow.h"

// A look of a card: its own, or one that an item brings.
struct SkinObjData {
    Shared<ItemData::Information> skinItemData;  // none: the card's own look
    CardData::Row cardData;                      // whose pictures are shown

    int skinID() const { return skinItemData ? skinItemData->id : 0; }
    std::string name() const;
    bool isOwn() const;
};

class UISkinInfo : public BaseScrollViewObject {
    COMPONENT(UISkinInfo, BaseScrollViewObject)
public:
    SLOT(UITexture, figure);
    SLOT(UISprite, icon);  // where there is no still picture
    SLOT(UILabel, skinName);
    SLOT(Object, lockObj);
    SLOT(Object, worn);
    OPERATION(OnClick_PreviewSkin)

    void Setup(const SkinObjData& skin, bool isWorn);
    void OnClick_PreviewSkin();

private:
    int skinID_ = 0;
};

// The page on which the player tries on the outfits of a companion. Closing it puts on the one that is shown.
class SkinPanel : public UIViewFlow {
    COMPONENT(SkinPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(MyUnitSprite, myUnitSprite);
    SLOT(UILabel, currentSkinName);
    SLOT(UILabel, currentSkinInfo);
    SLOT(Object, lockedHint);   // the outfit is not owned
    SLOT(Object, NotOwnHint);   // nor is the companion
    SLOT(Object, cashierCard);  // what sells the outfit
    SLOT(UILabel, productName);
    SLOT(Object, wearBtn);  // something else than is worn now
    OPERATION(ShowCashier)

    // assetID: which of the player's copies is dressed; empty for the first. A skin's item is shown at once, otherwise
    // what the card wears.
    void Setup(int cardID, const Text& assetID, int previewSkinItemID, Callback<> updateCB, Callback<> unlockCB);
    void Preview(int skinID);
    void ShowCashier();
    void Close() override;

protected:
    void onCreated() override;

private:
    Shared<Card> myCard() const;
    int wornSkin() const;
    SkinObjData shown() const;
    Shared<CashierData::Product> product() const;
    Routine UpdateSkinList();
    void UpdateSkinInfo();
    void ChangeSkin(const Text& assetID, int skinID);

    int cardID_ = -1, shownSkin_ = 0;
    Text assetID_;
    List<SkinObjData> skins_ = kEmpty;
    Map<Text, int> chosen_ = kEmpty;  // last, by the card's asset id
    bool wasOwned_ = false;
    Callback<> updateCB_, unlockCB_;
};
