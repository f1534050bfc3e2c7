/*
 * Turns touches into clicks and a look that follows the state. The touch events go through
 * state(), which has showState() swap the sprite or fade the colour, while squeeze() scales the
 * object as long as it is pressed. Nothing is shown until onCreated() has noted the normal colour.
 */
#include "engine/toolkit/button.h"

#include "engine/base/log.h"
#include "engine/input/touch.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_group.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(Button)

static constexpr float kFadeSeconds = 0.1f, kSqueezeSeconds = 0.08f;

std::string Button::mistake() const {
    const auto* const sprite = dynamic_cast<const UISprite*>(shownLook());
    for (const Text& name : {normalSprite, pressedSprite, disabledSprite}) {
        // Without a sprite as the look there is nothing to put a name on, so any name is a
        // mistake.
        if (!sprite && !name.empty()) return "no sprite shows \"" + name + "\"";
        if (const std::string what = sprite ? UISprite::mistakeIn(sprite->atlas(), name) : ""; !what.empty())
            return what;
    }
    return "";
}

void Button::onCreated() {
    object().getOrAdd<UIDragScroll>();
    // Noted before the first fade: a transparent defaultColor stands for the look's own colour,
    // which fades will change.
    defaultColor = colorOf(State::Normal);
    isShown_ = true;
    showState(true);
}

void Button::onClicked() {
    if (isEnabled()) onClick.run();
}

void Button::onPressed(bool isDown) {
    const Touch* const touch = Touch::current();
    // A press that is part of a drag is passed over, but a release still counts.
    if (!isEnabled() || (isDown && touch && touch->isDrag)) return;
    state(isDown ? State::Pressed : State::Normal, false);
    squeeze(isDown);
}

void Button::onHovered(bool isOver) {
    // Hovering must not end a press or wake a disabled button.
    if (state_ == State::Normal || state_ == State::Hover) state(isOver ? State::Hover : State::Normal, false);
}

// The release never reaches a hidden button.
void Button::onDisabled() {
    if (isEnabled()) state(State::Normal, true);
    // Back to full size in no time, and with the flag cleared the next press can squeeze again.
    if (std::exchange(isSqueezed_, false)) TweenScale::Begin(object(), 0, scale_);
}

void Button::state(State state, bool atOnce) {
    // Also keeps a repeated event from starting the fade again.
    if (state == state_) return;
    state_ = state;
    if (!isEnabled()) squeeze(false);  // it will not hear of the release
    if (isShown_) showState(atOnce);
}

void Button::style(std::string_view name) {
    // "primary" looks up "pieces/button.primary", and "" looks up "pieces/button".
    const auto source = Template::byName("pieces/button" + (name.empty() ? "" : "." + std::string(name)));
    const Button* const model = source ? source->tree().get<Button>() : nullptr;
    const auto* const modelLook = model ? dynamic_cast<UISprite*>(model->shownLook()) : nullptr;
    if (!modelLook) return logError("no button has the style \"" + std::string(name) + "\"");
    normalSprite = modelLook->spriteName();
    pressedSprite = model->pressedSprite;
    disabledSprite = model->disabledSprite;
    // Takes the model's colour but keeps the label's own alpha.
    if (label && model->label) label->color(model->label->color().alpha(label->alpha()));
    if (isShown_) showState(true);
}

Color Button::colorOf(State state) const {
    if (state == State::Disabled) return disabledColor;
    const UIWidget* const widget = defaultColor == kTransparent ? shownLook() : nullptr;
    return widget ? widget->color() : defaultColor;
}

void Button::showState(bool atOnce) {
    const bool isOff = state_ == State::Disabled;
    UIWidget* const widget = shownLook();
    if (dynamic_cast<UISprite*>(widget))
        dimContent(isOff);
    else if (isOff || object().get<UIGroup>())  // tiles and cards are many pictures, and none of them is the look
        object().getOrAdd<UIGroup>().isGrey(isOff);
    if (!widget) return;
    const Text& special = state_ == State::Pressed ? pressedSprite : disabledSprite;
    // Relies on the order of State: only Pressed and Disabled come after Hover.
    const bool isSpecial = state_ > State::Hover && !special.empty();
    if (auto* const sprite = dynamic_cast<UISprite*>(widget)) {
        // normalSprite holds the look's own sprite while a special one is shown. It is filled only
        // when empty, so going from Pressed straight to Disabled does not take the pressed sprite
        // for the normal one. Going back empties it again.
        if (isSpecial && normalSprite.isNone()) normalSprite = Text(std::string(sprite->spriteName()));
        if (isSpecial)
            sprite->spriteName(special);
        else if (!normalSprite.isNone())
            sprite->spriteName(std::exchange(normalSprite, nullptr));
    }
    // A sprite made for the state is shown in the normal colour, without the disabled tint on top.
    const Color color = isSpecial ? defaultColor : colorOf(state_);
    if (widget->color() != color) TweenColor::Begin(widget->object(), atOnce ? 0 : kFadeSeconds, color);
}

// All that lies on its sprite; of rows, whose look is a part of them, only the label and the icon.
void Button::dimContent(bool on) {
    if (on == isDimmed_) return;
    isDimmed_ = on;
    std::vector<Object*> content;
    if (!look) content = object().children();
    if (look && label) content.push_back(&label->object());
    if (look && icon) content.push_back(&icon->object());
    for (Object* const part : content) part->getOrAdd<UIGroup>().isPale(on);
}

void Button::squeeze(bool on) {
    // The first check also keeps scale_ from being read off an object that is squeezed already.
    if (on == isSqueezed_ || pressedScale == 1) return;
    isSqueezed_ = on;
    const auto* const running = object().get<TweenScale>();
    // Pressed again while it grows back from 0.95 to 1, it notes the goal 1, not the size on the
    // way. Otherwise it would shrink a little with every quick press.
    if (on) scale_ = running && running->isOn() ? running->to : object().scale();  // it may be growing still
    TweenScale::Begin(object(), kSqueezeSeconds, on ? scale_ * pressedScale : scale_);
}
