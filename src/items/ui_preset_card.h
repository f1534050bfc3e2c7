#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/ability_status.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

class BaseUITable;
class UITemplateCard;
struct Preset;

// A saved set of gear: its name, which can be changed, and its pieces by their places.
class UIPresetCard : public BaseScrollViewObject {
    COMPONENT(UIPresetCard, BaseScrollViewObject)
public:
    using ShowStatusCB = Callback<const AbilityStatus::ForInt&>;

    SLOT(UILabel, presetName);
    SLOT(BaseUITable, equipList);  // of tiles, one for each place
    SLOT(UILabel, equipBP);
    SLOT(UILabel, actionLabel);  // of btn_selectThis
    SLOT(UIButton, btn_clearAll);
    SLOT(UIButton, btn_selectThis);
    SLOT(UIButton, btn_showStatus);
    OPERATION(EditName)
    OPERATION(ClearAll)
    OPERATION(SelectThis)
    OPERATION(ShowStatus)

    // needsPieces: an empty set cannot be selected.
    void Setup(int presetId, bool needsPieces, Callback<> selectCallback, ShowStatusCB showStatusCallback);
    void EditName();
    void ClearAll();
    void SelectThis() { selectCallback(); }
    void ShowStatus() { showStatusCallback(ability); }

private:
    void RefreshContent();
    void SetPresetAPI(const Shared<Preset>& preset);

    int id = -1;
    bool needsPieces = false;
    AbilityStatus::ForInt ability;  // of all its pieces
    Callback<> selectCallback;
    ShowStatusCB showStatusCallback;
};
