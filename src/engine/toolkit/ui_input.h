#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_label.h"

// A text that the player types. What has no room moves under the window: the nearest thing around the label that clips.
// Escape takes back what was typed.
class UIInput : public Component, public TouchEvents {
    COMPONENT(UIInput, Component)
public:
    enum class Validation { None, Integer, Float, Alphanumeric };

    SLOT(UILabel, label);
    SLOT(UILabel, placeholder);  // shown while the text is empty
    SLOT(Object, emptyHint);     // likewise, anywhere else
    SLOT(UIWidget, caret);
    SLOT(Object, focus);              // shown while the player types here
    FIELD(int, characterLimit) = -1;  // -1: none; counted as the server does
    FIELD(Validation, validation) = Validation::None;
    FIELD(bool, secret) = false;  // shows dots
    FIELD(bool, multiline) = false;
    FIELD(bool, takesFocus) = false;  // as soon as it is shown
    FIELD(Handlers, onChange);        // when the player changed the text, not when code did

    const Text& value() const { return value_; }
    void value(Text text);
    ACCESSORS(Text, value)

    bool isFocused() const { return isFocused_; }

    void onPressed(bool isDown) override;
    bool wantsDrag() const override { return false; }
    void onSelected(bool isSelected) override;
    void onKeyPressed(Key key) override;
    void onTyped(std::string_view text) override;
    void onComposing(std::string_view text) override;

protected:
    void onCreated() override { showValue(); }
    void onEnabled() override;
    void onDisabled() override;
    void onFrame() override;

private:
    bool accepts(char32_t character) const;
    void replace(int from, int end, std::string_view text);
    void moveCaret(int to);
    void showValue();
    void showCaret();
    void scrollToCaret();
    void takeBack();
    void tellPlace() const;

    Text value_, before_;  // what Escape brings back
    int caretAt_ = 0;      // characters in front of it
    std::string composing_;
    bool isFocused_ = false;
    double caretMovedAt_ = 0;
};
