#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

// Runs its handlers when it is clicked, and shows what state it is in.
class Button : public Component, public TouchEvents, public Checked {
    COMPONENT(Button, Component)
public:
    enum class State { Normal, Hover, Pressed, Disabled };

    FIELD(Handlers, onClick);
    SLOT(UILabel, label);
    SLOT(UISprite, icon);
    // What of it shows the state; left out, the widget of its own object.
    SLOT(UIWidget, look);
    FIELD(Text, normalSprite);  // left out, like the next one: as the look has it
    FIELD(Color, defaultColor) = kTransparent;
    FIELD(Text, pressedSprite);
    FIELD(Text, disabledSprite);
    FIELD(Color, disabledColor) = Color::bytes(160, 154, 172);  // where there is no sprite for it
    FIELD(float, pressedScale) = 0.95f;

    // A disabled button takes clicks, but does nothing with them.
    bool isEnabled() const { return state_ != State::Disabled; }
    void enable(bool on) { state(on ? State::Normal : State::Disabled, true); }
    ACCESSORS_AS(bool, clickable, isEnabled, enable)

    // Makes it look like another style of the piece "button", such as "primary"; "" is the plain one.
    void style(std::string_view name);

    Color colorOf(State state) const;
    State state() const { return state_; }
    void state(State state, bool atOnce);

    std::string mistake() const override;

    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override { onPressed(false); }  // it will be no click
    bool wantsDrag() const override { return false; }
    void onHovered(bool isOver) override;
    void onClicked() override;

protected:
    void onCreated() override;
    void onDisabled() override;

private:
    UIWidget* shownLook() const { return look ? look.get() : object().get<UIWidget>(); }
    void showState(bool atOnce);
    void dimContent(bool on);
    void squeeze(bool on);

    State state_ = State::Normal;
    bool isShown_ = false;  // has been, so that the look is known
    bool isDimmed_ = false, isSqueezed_ = false;
    Vec3 scale_;  // while it is not squeezed
};
