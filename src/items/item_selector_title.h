#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/ui_view_flow.h"

class MyUnitSprite;
class UIItem;
class UIPlayerTitle;
struct Item;

// All titles, owned or not. The player wears one of the own ones, or none.
//
//   if (const auto picker = ItemSelector_title::Open())
//       picker->InitializeSelector(On(this, [this](const Shared<Item>& title) { Wear(title ? title->id : -1); }));
class ItemSelector_title : public UIViewFlow {
    COMPONENT(ItemSelector_title, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);  // of UIItem; long
    SLOT(UISortNFilterHint, sfoHint);
    SLOT(MyUnitSprite, Face);  // the player's own character
    SLOT(UILabel, playerName);
    SLOT(UIPlayerTitle, title_origin);
    SLOT(UIItem, title_selected);
    SLOT(Object, empty_selected);  // in its place while nothing is chosen
    SLOT(UIButton, submitBtn);
    SLOT(UIButton, removeBtn);
    SLOT(Object, cannotOKHint);  // the chosen one is not owned
    SLOT(UILabel, titleProgress_now);
    SLOT(UILabel, titleProgress_total);
    OPERATION(SubmitItem)
    OPERATION(RemoveItem)

    // None where it cannot be opened. It is hidden until it is told whom to tell.
    static Ref<ItemSelector_title> Open();
    void InitializeSelector(Callback<Shared<Item>> selectCB);  // none: no title at all
    void SubmitItem();
    void RemoveItem();

protected:
    void onEnabled() override;

private:
    void ShowList();
    void setupRow(int index, const Shared<Item>& title, UIItem& row);
    void choose(int id);

    Callback<Shared<Item>> selectCB;
    int chosen = -1;  // its id, since rows are used again
};
