#pragma once
#include "engine/toolkit/ui_label.h"

// A number that counts up over a unit, rises and is gone.
class DamageBoard : public Component {
    COMPONENT(DamageBoard, Component)

public:
    SLOT(Object, CriticalObject);
    SLOT(UILabel, Elemental);
    SLOT(UILabel, Damage);
    SLOT(UILabel, Miss);

    Vec2 room;  // what it covers, in the units of its parent

    void Setup(int v);
    void SetupMiss();

protected:
    void onFrame() override;

private:
    Routine cycle();
    int targetNum = 0, currentNum = 0;
};
