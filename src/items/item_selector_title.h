#pragma once
#include "items/item_selector.h"
#include "ui/tiles/ui_item.h"

class MyUnitSprite;
class UIPlayerTitle;

// A title, with what owning it adds.
class UITitle : public UIItem {
    COMPONENT(UITitle, UIItem)
public:
    SLOT(UISprite, sign);
    SLOT(UILabel, more);
    SLOT(Object, worn);

    void ShowGain();
};

// All titles, owned or not. The player wears one of the own ones, or none.
//
//   if (const auto picker = ItemSelector_title::Open())
//       picker->InitializeSelector(On(this, [this](const Shared<Item>& title) { Wear(title ? title->id : -1); }));
class ItemSelector_title : public ItemSelector {
    COMPONENT(ItemSelector_title, ItemSelector)
public:
    SLOT(MyUnitSprite, Face);  // the player's own character
    SLOT(UILabel, playerName);
    SLOT(UIPlayerTitle, title_origin);
    SLOT(Object, originRoot);  // holds it, where another one is chosen
    SLOT(UIItem, title_selected);
    SLOT(Object, empty_selected);  // in its place while nothing is chosen
    SLOT(UIButton, submitBtn);
    SLOT(Object, cannotOKHint);  // the chosen one is not owned
    SLOT(UILabel, titleProgress_now);
    SLOT(UILabel, titleProgress_total);
    OPERATION(SubmitItem)

    static Ref<ItemSelector_title> Open();
    void InitializeSelector(Callback<Shared<Item>> selectCB);  // none: no title at all
    void SubmitItem();

protected:
    void InitializeItemList() override;
    void RefreshOtherUI() override;
    void ShowRows() override;
    void EndShowListCB() override { choose(chosen); }

private:
    void setupRow(int index, const Shared<Item>& title, UITitle& row);
    void choose(int id);

    int chosen = -1;  // its id, since rows are used again
};
