#pragma once
#include "net/asset.h"
#include "ui/controls/ui_button.h"

// Locks and sells a single thing: two buttons beside it. What is locked cannot be sold.
//
//   lockAndSell->Setup(piece, On(this, [this] { Close(); }));
class UIAssetLockAndSell : public Component {
    COMPONENT(UIAssetLockAndSell, Component)
public:
    SLOT(Object, isLocked);
    SLOT(Object, unlock);  // in its place while the thing is not locked
    SLOT(UIButton, sellBtn);
    OPERATION(ClickLocker)
    OPERATION(SellAsset)

    // The callback runs after a sale. Without a thing there is nothing to tap.
    void Setup(const Shared<Asset>& thing, Callback<> sellCB);
    void Clear() { Setup(nullptr, nullptr); }
    static int priceOf(const Asset& thing);  // in coins
    // Before a thing goes: if somebody wears it, the player is asked. The words are the caption and `<caption>_worn`,
    // which gets who wears it and the price.
    static void AskIfWorn(const Asset& thing, const char* caption, Callback<> agreed);
    bool isChosen = true;  // false: the thing came here by itself, and a tap meant for another one must not sell it
    void ClickLocker();
    void SellAsset();

private:
    void refresh(const Text& assetID);
    bool isCard() const { return asset->GetAssetType() == SerialDataInfo::Type::CARD; }
    Shared<Asset> asset;
    Callback<> sellCB;
};
