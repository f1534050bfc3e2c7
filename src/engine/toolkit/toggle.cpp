#include "engine/toolkit/toggle.h"

#include "engine/camera/drawable.h"
#include "engine/toolkit/ui_drag_scroll.h"

DEFINE_COMPONENT(Toggle)

static std::vector<Toggle*>& shown() {
    static auto& list = *new std::vector<Toggle*>();
    return list;
}

void Toggle::onCreated() {
    object().getOrAdd<UIDragScroll>();
    showValue();
}

void Toggle::onEnabled() { shown().push_back(this); }
void Toggle::onDisabled() { std::erase(shown(), this); }

void Toggle::onFirstFrame() {
    hasStarted_ = true;
    change(value_, true);
}

void Toggle::onClicked() {
    if (value_ && group != 0) return;
    value(!value_);
    if (value_) onChosen.run();
}

void Toggle::value(bool on, bool notify) {
    if (on == value_) return;
    if (hasStarted_) return change(on, notify);
    value_ = on;
    if (on)
        for (const Ref<Toggle>& t : groupMates())
            if (!t->hasStarted_) t->value(false);
    showValue();
}

std::vector<Ref<Toggle>> Toggle::groupMates() const {
    std::vector<Ref<Toggle>> mates;
    if (group == 0) return mates;
    const Drawable* const page = Drawable::pageOf(object());
    for (Toggle* const t : shown())
        if (t != this && t->group == group && Drawable::pageOf(t->object()) == page) mates.push_back(t);
    return mates;
}

void Toggle::change(bool on, bool notify) {
    value_ = on;
    if (on)
        for (const Ref<Toggle>& t : groupMates())
            if (t) t->value(false, notify);  // its handlers may have removed others
    showValue();
    if (notify) onChange.run();
}

void Toggle::showValue() {
    onLook->active(value_);
    offLook->active(!value_);
}
