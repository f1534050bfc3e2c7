#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/counters/holding_number.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/ui_view_flow.h"

class UIEquipmentInfo;
class UITemplateCard;
struct Asset;

// A list of gear to choose from: one piece, which closes the page, or several, which the button confirms.
//
//   const Ref<UIAssetPanel> selector = UIAssetPanel::OpenEquipSelector();
//   if (!selector) return;
//   selector->Setup(offered, "EquipSelect", 1, {worn}, On(this, [this](auto pieces) { Wear(pieces); }), true);
//
// The kind of list names its captions: "2_lobby_asset_EquipSelect_uititle", "_uiHint" and "_empty"; for several pieces
// also "_all", and "_ok" and "_chosen", which may tell their number.
class UIAssetPanel : public UIViewFlow {
    COMPONENT(UIAssetPanel, UIViewFlow)
public:
    using Pieces = List<Shared<Asset>>;

    SLOT(UILabel, titleLabel);
    SLOT(UILabel, hintLabel);
    SLOT(BaseScrollView, scrollView);  // of tiles; long
    SLOT(UISortNFilterHint, sfoHint);
    SLOT(HoldingNumber, holdingNumber);
    SLOT(UIButton, removeAllButton);
    SLOT(UIButton, selectAllButton);
    SLOT(UIButton, removeOneButton);
    SLOT(UIButton, okButton);
    SLOT(UIButton, sellOkButton);  // in its place where the chosen pieces will be gone
    SLOTS(UILabel, okLabels);      // of both
    SLOT(UILabel, allLabel);       // of selectAllButton
    SLOT(Object, selectedHint);    // holds the next two
    SLOT(UILabel, selectedLabel);
    SLOT(UILabel, selectedOfLabel);
    SLOT(Object, footLine);  // above the buttons
    OPERATION(SelectAll)
    OPERATION(DeSelectAll)
    OPERATION(Ok)
    OPERATION(RemoveThis)

    // None where it cannot be opened. It is hidden until it is set up. A piece that is looked at during one choice may
    // ask for another one: that gets a page of its own.
    static Ref<UIAssetPanel> OpenEquipSelector();

    // The callback gets the chosen pieces, or none at all when the player takes the present one away.
    void Setup(Pieces list, Text displayType, int selectMax, const Pieces& alreadySelect, Callback<Pieces> selectCB,
               bool active);
    // How a choice of several works. Each Setup forgets them; they are to be set before Open.
    std::function<bool(const Pieces&)> OkStateCheck;            // none: it cannot be confirmed
    std::function<bool(const Shared<Asset>&)> SelectAllFilter;  // what "all" leaves out
    std::function<bool(const Shared<Asset>&)> SelectedAtFirst;  // whenever other pieces are listed
    void Open() { object().active(true); }

    void SelectAll();
    void DeSelectAll();
    void Ok();
    void RemoveThis();
    void Close() override;

    // One piece has changed: its tile is drawn anew, and the list stays where it is.
    void RefreshAssetCB(const Shared<Asset>& piece);
    // Pieces may have changed or gone.
    virtual void RefreshAssetsCB();
    void OpenAssetDetail(const Shared<Asset>& piece);
    const Pieces& listedPieces() const { return shownList; }  // those that pass the filters, in their order

protected:
    void onCreated() override;
    void onEnabled() override { RefreshUI(); }
    void RefreshUI();
    virtual void ShowList();
    virtual void ClickAssetCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& piece);
    virtual bool isMarked(const Shared<Asset>& piece) const { return indexOf(piece) >= 0; }
    void markAll() const;
    void showDetail(UIEquipmentInfo& page, const Shared<Asset>& piece);  // which tells this list of all changes

    Pieces assetList = kEmpty;  // all, before filters

private:
    void setupRow(int index, UITemplateCard& tile);
    void mark(UITemplateCard& tile) const;
    void keepSelection(const List<Text>& before);
    void UpdateAllButtonState() const;
    int indexOf(const Shared<Asset>& piece) const;
    bool isSale() const { return displayType.ends_with("_sells"); }
    bool isUsingUp() const { return displayType.ends_with("_limitbreak"); }
    bool isLocking() const { return displayType.ends_with("_locks"); }

    Pieces shownList = kEmpty;
    Pieces selectContents = kEmpty;
    int selectMaxCount = 0;
    Callback<Pieces> selectCB;
    bool isFirstTime = true;  // the next list keeps the selection that it was given
};
