/*
 * Goes through a list of tips in a ring, where current is the place that both directions count
 * from and that SetTip moves.
 */
#pragma once
#include "engine/figure/figure.h"
#include "engine/toolkit/ui_label.h"
#include "masterdata/tip_data.h"

// A tip, and whoever gives it.
class TipsManager : public Component {
    COMPONENT(TipsManager, Component)
public:
    SLOT(Figure, skeleton);
    SLOT(UILabel, Caption);
    SLOT(UILabel, Text);
    OPERATION(Next)
    OPERATION(Prev)

    void RandonTip();
    void Next() { SetTip(current + 1 < Tips.count() ? current + 1 : 0); }
    // From the first tip it goes round to the last: with 5 tips, 0 leads to 4.
    void Prev() { SetTip(current > 0 ? current - 1 : Tips.count() - 1); }
    void SetTip(int i);

protected:
    void onFirstFrame() override;

private:
    List<Shared<TipData::Information>> Tips;
    int current = 0;
};
