#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"

// Lets a label that is longer than its window run through it: it waits, runs to its end, waits, and a copy brings the
// start back in.
class LabelMarquee : public Component {
    COMPONENT(LabelMarquee, Component)
public:
    enum class direction { up = 0, down = 1, left = 2, right = 3 };
    SLOT(UIPanel, rootPanel);
    SLOT(UILabel, label);
    FIELD(direction, dir) = direction::left;
    FIELD(float, waitTime) = 5;     // seconds
    FIELD(float, moveSpeed) = 100;  // units a second
    FIELD(float, backSpeed) = 500;
    FIELD(bool, jumpBack) = false;  // without the copy's entrance
    FIELD(Vec3, originLocalPos);
    FIELD(Vec3, localPosOffset);

    void Init();
    float GetLabelSize() const;
    float GetPanelSize() const;

protected:
    void onEnabled() override { Init(); }
    void onDisabled() override { removeCopy(); }
    void onMotion() override;

private:
    enum class Phase { Waiting, Moving, AtEnd };
    Vec3 way(float distance) const;  // in the direction of the run
    void move(Object& object, Vec3 to, float speed, void (LabelMarquee::*then)());
    void scroll();
    void MoveCB();
    void handOver();
    void MoveCBNext();
    void removeCopy();

    Ref<Object> newLabel;
    Text cacheText;
    float counter = 0;
    Phase phase = Phase::Waiting;
};
