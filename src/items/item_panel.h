#pragma once
#include "masterdata/item_data.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/ui_view_flow.h"

class ItemConsumer;
class UITemplateCard;
struct Asset;
struct Item;
struct Stuff;

// The player's things, or their fragments. Pickers and the merge panel derive it and choose what is listed and what a
// click does.
class ItemPanel : public UIViewFlow {
    COMPONENT(ItemPanel, UIViewFlow)
public:
    SLOT(UILabel, title);
    SLOT(BaseScrollView, scrollView);  // of tiles; long
    SLOT(UISortNFilterHint, sfoHint);
    SLOT(Object, mopUpBtnObj);
    FIELD(bool, isDisplayZero) = false;
    OPERATION(EnterMopup)

    void Close() override;
    void EnterMopup();

protected:
    void onCreated() override;
    void onEnabled() override { Initialize(); }
    virtual void Initialize();
    virtual void InitializeSortNFilter();
    virtual void InitializeItemList();
    virtual void RefreshOtherUI();
    void ShowList();
    virtual void ShowRows();  // of shownItems
    virtual void EndShowListCB() {}
    virtual void SetupItem(UITemplateCard& tile, const Shared<Item>& item) {}  // what a tile shows besides
    virtual void SortNFilterCB();
    virtual void ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset);
    bool isFragments() const { return displayType == "ItemFragment"; }

    // What can be done with a thing from here; none for most (item_panel_books.cpp).
    Callback<Shared<ItemData::Information>> useOf(const ItemData::Information& info);
    void showGuide(const Shared<Item>& item);

    List<Shared<Item>> itemList = kEmpty;  // all, before filters
    List<Shared<Item>> shownItems = kEmpty;

private:
    void fillTile(UITemplateCard& tile, int index);
    void chooseReader();
    void chooseBooks(const Text& cardID);
    void read(const Text& cardID, const List<Shared<Stuff>>& books);

    Ref<ItemConsumer> reading_;  // the dialog that asks how many books
};
