#pragma once
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"

// Tells when it meets another one: a runner and a trap. Once for each meeting.
//   <object component="ContactArea" other="runner" size="40,80" onTouch="Race.TouchTrap(control)"/>
class ContactArea : public Component {
    COMPONENT(ContactArea, Component)
public:
    FIELD(Vec2, size);  // about the object's place
    SLOT(ContactArea, other);
    FIELD(Handlers, onTouch);

protected:
    void onEnabled() override { touches_ = false; }
    void onLateFrame() override;

private:
    Rect area() const;

    bool touches_ = false;
};
