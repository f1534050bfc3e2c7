#pragma once
#include "engine/scene/component.h"

// Signs in a number: hearts, stars, chips. Its first child is the sign; the others are copies of it.
class UITally : public Component {
    COMPONENT(UITally, Component)
public:
    int count() const { return count_; }
    void count(int count);
    ACCESSORS(int, count)

protected:
    void onEnabled() override { show(); }

private:
    void show() const;
    int count_ = 1;
};
