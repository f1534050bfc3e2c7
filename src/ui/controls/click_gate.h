#pragma once
#include <functional>

#include "engine/base/list.h"
#include "engine/base/ref.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"

// What clicks of buttons and toggles have in common.

// A running tutorial lets only the click through that it waits for, and hears of it before the control's handlers.
bool passesTutorial(const Object& control, std::string_view id, const std::function<bool(std::string_view)>& isAwaited);

void playClick(const Shared<AudioClip>& own, std::string_view usual);

// Enters a control once into the list of those that the tutorial can find.
template <class T>
void registerControl(List<Ref<T>>& all, T& control, std::string_view id) {
    if (id.empty()) return;
    all.removeIf([](const Ref<T>& c) { return !c; });
    if (!all.contains(&control)) all.add(&control);
}
