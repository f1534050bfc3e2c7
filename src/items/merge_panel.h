#pragma once
#include "items/item_panel.h"
#include "ui/controls/ui_button.h"

class UIGachaInfoPanel;
class UIQualitySelection;
struct GachaInfo;

// Turns things that one has too many of into surprises. What a thing can become, and how many of it that takes, is a
// recipe of the server: a draw that is paid with the thing.
class MergePanel : public ItemPanel {
    COMPONENT(MergePanel, ItemPanel)
public:
    SLOT(UIButton, mergeButton);
    SLOT(UILabel, mergeLabel);  // on it: how often
    SLOT(UILabel, mergeHint);
    SLOT(UIQualitySelection, mergeStuffSelection);  // counts the surprises
    SLOT(UILabel, usedLabel);                       // how many things they take,
    SLOT(UILabel, ownedLabel);                      // of how many
    SLOT(UITemplateCard, selectItem);               // these too
    SLOT(UILabel, surpriseLabel);
    SLOT(UIGachaInfoPanel, gachaRateList);  // what a surprise may be
    SLOTS(Object, onlyWithRecipe);
    OPERATION(DoMerge)
    void DoMerge();

protected:
    void Initialize() override;
    void InitializeItemList() override;
    void EndShowListCB() override;
    void SetupItem(UITemplateCard& tile, const Shared<Item>& item) override;
    void ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset) override;

private:
    void choose(int id);
    void showCount(int surprises);
    void merge(const Shared<GachaInfo>& recipe, int surprises);
    void showResult(const GachaInfo& recipe);

    int chosen = -1;  // its id, since tiles are used again
};
