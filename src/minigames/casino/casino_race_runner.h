#pragma once
#include "cards/my_unit_sprite.h"
#include "engine/toolkit/ui_sprite.h"
#include "minigames/casino/race_course.h"

// One who runs in a race. The ground passes by below, with the traps on it, until the goal is there.
class CasinoRaceRunner : public Component {
    COMPONENT(CasinoRaceRunner, Component)
public:
    SLOT(MyUnitSprite, card);
    SLOT(Object, ground);
    SLOTS(UISprite, traps);  // on the ground, in their order
    SLOT(Object, pushed);
    SLOT(Object, stunned);

    void Setup(const CardData::Row& info, const RaceCourse::Traps& outcomes);
    // groundEnd: where the ground stops; goal: where the race then ends.
    Routine Run(float groundEnd, float goal, int place);
    bool isThere() const { return isThere_; }
    float way() const { return object().position().x - start_; }

private:
    void run();
    Routine Touch(int trap);
    Routine Move(float x, float speed);

    RaceCourse::Traps outcomes_{};
    bool isThere_ = false;
    float start_ = 0;
};
