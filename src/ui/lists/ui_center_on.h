#pragma once
#include "engine/toolkit/ui_center_on_child.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/tween/sequence.h"
#include "ui/controls/ui_button.h"

// A carousel: buttons and drags bring one item after the other to the middle.
class UICenterOn : public Component {
    COMPONENT(UICenterOn, Component)
public:
    SLOT(UIPanel, panel);
    SLOT(UIGrid, grid);  // of the items; its cells' width is a step
    SLOT(UICenterOnChild, centerController);
    FIELD(Ease, movingEase) = Ease::OutExponential;
    FIELD(float, movingSpeed) = 1;  // seconds for each step
    SLOT(Button, lastBtn);
    SLOT(Button, nextBtn);
    OPERATION(LastGacha)
    OPERATION(NextGacha)

    void SetTotal(int totalSize) { this->totalSize = totalSize; }
    void SetActiveIndex(int activeIndex) { this->activeIndex = activeIndex; }
    int GetActiveIndex() const { return activeIndex; }  // -1: none
    // `center` hears which item is in the middle, `finished` when it has arrived.
    void SetMoveCallback(Callback<int> center, Callback<> finished);

    void LastGacha() { AutoMove(-1); }
    void NextGacha() { AutoMove(1); }
    void AutoMove(int direction, bool isAtOnce = false);
    void UpdateLastNextBtn();

protected:
    void onEnabled() override;
    void onFrame() override;
    void onDisabled() override;

private:
    void AnimateCallbackWhenCenterOn(Ref<Object> centeredObject);

    Sequence tweenSequence;
    int totalSize = 0, activeIndex = 0;
    Callback<int> center;
    Callback<> finished;
};
