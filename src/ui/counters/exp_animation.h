#pragma once
#include "engine/toolkit/ui_container.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/tween/tweener.h"

// Fills an experience bar with what was gained, level by level.
class ExpAnimation : public Component {
    COMPONENT(ExpAnimation, Component)
public:
    SLOT(UILabel, LvLabel);
    SLOT(UILabel, AddExpLabel);
    SLOT(UILabel, NowExpLabel);
    SLOT(UILabel, NowExpDenominatorLabel);
    SLOT(UIProgressBar, ExpBar);
    SLOT(Tweener, LevelUpAnimate);
    SLOTS(UIContainer, table);
    SLOTS(Object, whenFull);  // at the highest level
    SLOTS(Object, untilFull);
    FIELD(Text, key) = "";  // of the caption "x_btSettle_…" that words the gain; "addExp" when empty
    bool IsLevelup = false;
    int originLevel = 1;

    void Setup(int nowExp, int addExp, int curve, int maxLv);
    void UpdateUI();

protected:
    void onEnabled() override { UpdateUI(); }
    void onMotion() override;

private:
    void levelUp();
    int levelSpan(int level) const;
    int nowExp = 0, addExp = 0, expCurve = 0, maxLevel = 0;
    double addExpRatio = 0;  // levels that the bar still has to run through
};
