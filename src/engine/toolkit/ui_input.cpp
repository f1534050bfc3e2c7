#include "engine/toolkit/ui_input.h"

#include <algorithm>
#include <cmath>

#include "engine/base/utf8.h"
#include "engine/camera/camera.h"
#include "engine/frame/game_clock.h"
#include "engine/input/input.h"
#include "engine/input/system_events.h"
#include "engine/text/characters.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(UIInput)

static constexpr std::string_view kDot = "\u2022";

void UIInput::value(Text text) {
    if (text == value_) return;
    value_ = before_ = std::move(text);
    composing_.clear();
    caretAt_ = characterCount(value_);
    showValue();
}

// --- Focus

void UIInput::onSelected(bool isSelected) {
    isFocused_ = isSelected;
    const std::string rest = std::exchange(composing_, {});
    if (!isSelected && !rest.empty()) onTyped(rest);  // keyboards of phones compose whole words
    focus->active(isSelected);
    before_ = value_;
    showValue();
    if (!isSelected) return SystemEvents::stopTyping();
    moveCaret(characterCount(value_));
    tellPlace();
    SystemEvents::startTyping();
}

void UIInput::tellPlace() const {
    const Ref<UIRoot> root = UIRoot::first();
    const UIWidget* const frame = object().get<UIWidget>();
    if (!root || !frame) return;
    const auto corners = frame->worldCorners();
    SystemEvents::typesAt(Rect::between(root->camera().toPixel(corners[0]), root->camera().toPixel(corners[2])));
}

void UIInput::onEnabled() {
    if (takesFocus) Input::select(object());
}

void UIInput::onDisabled() {
    if (isFocused_) Input::select(nullptr);
    if (isFocused_) onSelected(false);  // hidden objects get no events
}

void UIInput::onPressed(bool isDown) {
    if (!isDown || !label || value_.empty()) return;
    const Vec2 place = label->object().worldMatrix().flat().inverse().point(Touch::current()->worldPosition);
    moveCaret(label->layout().caretAt(place - label->textOrigin()));
}

// --- Editing

void UIInput::onKeyPressed(Key key) {
    if (!composing_.empty()) return Input::keep(key);  // the input method's: it chooses, corrects and ends
    const int end = characterCount(value_);
    switch (key) {
        case Key::Left: return moveCaret(caretAt_ - 1);
        case Key::Right: return moveCaret(caretAt_ + 1);
        case Key::Home: return moveCaret(0);
        case Key::End: return moveCaret(end);
        case Key::Backspace: return caretAt_ > 0 ? replace(caretAt_ - 1, caretAt_, "") : void();
        case Key::Delete: return caretAt_ < end ? replace(caretAt_, caretAt_ + 1, "") : void();
        case Key::Escape: return takeBack();
        case Key::Enter: return multiline ? onTyped("\n") : Input::select(nullptr);
        default: return;
    }
}

// With nothing to take back it is the back key, as everywhere.
void UIInput::takeBack() {
    const bool isChanged = value_ != before_;
    if (isChanged) {
        Input::keep(Key::Escape);
        value(before_);
    }
    Input::select(nullptr);
    if (isChanged) onChange.run();
}

void UIInput::onTyped(std::string_view text) {
    composing_.clear();
    std::string accepted;
    for (size_t at = 0; at < text.size();)
        if (const char32_t c = nextCharacter(text, at); accepts(c)) appendUtf8(accepted, c);
    if (characterLimit >= 0) accepted = firstUtf16Units(accepted, std::max(0, characterLimit - utf16Length(value_)));
    if (accepted.empty()) return showValue();
    replace(caretAt_, caretAt_, accepted);
}

void UIInput::onComposing(std::string_view text) {
    composing_ = text;
    showValue();
}

bool UIInput::accepts(char32_t c) const {
    const bool isDigit = c >= '0' && c <= '9', isSign = c == '-' && caretAt_ == 0;
    switch (validation) {
        case Validation::None: return c >= ' ' || (c == '\n' && multiline);
        case Validation::Integer: return isDigit || isSign;
        case Validation::Float: return isDigit || isSign || (c == '.' && value_.find('.') == value_.npos);
        case Validation::Alphanumeric: return isDigit || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
    }
    return true;
}

void UIInput::replace(int from, int end, std::string_view text) {
    const std::string before(firstCharacters(value_, from));
    const std::string after = value_.substr(firstCharacters(value_, end).size());
    value_ = before + std::string(text) + after;
    showValue();
    moveCaret(from + characterCount(text));
    onChange.run();
}

void UIInput::moveCaret(int to) {
    caretAt_ = std::clamp(to, 0, characterCount(value_));
    caretMovedAt_ = GameClock::realTime();
    scrollToCaret();
}

// --- Looks

void UIInput::showValue() {
    std::string shown(firstCharacters(value_, caretAt_));
    shown += composing_ + value_.substr(shown.size());
    placeholder->object().active(shown.empty());
    emptyHint->active(shown.empty());
    if (secret) {
        const int count = characterCount(shown);
        shown.clear();
        for (int i = 0; i < count; i++) shown += kDot;
    }
    label->text(shown);
    scrollToCaret();
    showCaret();
}

void UIInput::scrollToCaret() {
    const Object* const around = label ? label->object().parent() : nullptr;
    const UIPanel* const window = around ? around->get<UIPanel>() : nullptr;
    if (!window || !window->clips()) return;
    Vec2 shift;
    if (isFocused_) {
        const Vec2 room = window->clipSize(), size{float(label->width()), float(label->height())};
        const Rect caret = label->layout().caret(caretAt_ + characterCount(composing_));
        // Both from the text's upper left corner; the least way that brings the caret into the window.
        const auto within = [](float shift, float from, float to, float room) {
            return std::max(std::min(shift, room - to), -from);
        };
        shift.x = std::min(0.f, within(std::max(label->shift().x, room.x - size.x), caret.x, caret.x + 4, room.x));
        shift.y = -std::min(0.f, within(std::max(-label->shift().y, room.y - size.y), -caret.top(), -caret.y, room.y));
    }
    label->shift(shift);
}

void UIInput::onFrame() {
    if (!isFocused_) return;
    tellPlace();  // it moves with the window's size
    showCaret();
}

// It blinks, but not while it moves.
void UIInput::showCaret() {
    if (!caret || !label) return;
    const bool isOn = isFocused_ && std::fmod(GameClock::realTime() - caretMovedAt_, 1) < 0.6;
    caret->object().active(isOn);
    if (!isOn) return;
    const Rect place = label->layout().caret(caretAt_ + characterCount(composing_));
    caret->object().position(label->object().position() + Vec3(label->textOrigin() + place.center()));
    caret->height(int(place.height));
}
