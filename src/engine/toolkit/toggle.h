#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/handlers.h"
#include "engine/scene/slot.h"

// Is on or off, and changes with each click. Of the toggles of one group that are shown in the same panel, only one is
// on; no click switches it off.
class Toggle : public Component, public TouchEvents {
    COMPONENT(Toggle, Component)
public:
    // Also runs once on the first frame. A click in a group runs two: of the one that goes off, then of the other.
    FIELD(Handlers, onChange);
    FIELD(Handlers, onChosen);  // only by a tap that switches it on
    FIELD(int, group) = 0;      // 0: none
    SLOT(Object, onLook);       // shown while it is on
    SLOT(Object, offLook);

    bool value() const { return value_; }
    // Before the first frame this only replaces the start value, also that of the others in its group.
    void value(bool on, bool notify = true);
    // Presetting it later sets the value.
    bool startsOn() const { return value_; }
    void startsOn(bool on) { value(on); }
    ACCESSORS(bool, startsOn)

    void onClicked() override;
    bool wantsDrag() const override { return false; }

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;
    void onFirstFrame() override;

private:
    std::vector<Ref<Toggle>> groupMates() const;
    void change(bool on, bool notify);
    void showValue();

    bool value_ = false;
    bool hasStarted_ = false;
};
