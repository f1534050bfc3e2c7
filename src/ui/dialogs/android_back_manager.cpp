/*
 * Components push themselves when enabled and pop themselves when disabled, and each push sorts
 * the list by what their panels cover. When the key goes up, onFrame hands it to the last entry,
 * or asks about quitting when there is none.
 */
#include "ui/dialogs/android_back_manager.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/frame/frame.h"
#include "engine/input/input.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_panel.h"
#include "ui/dialogs/android_back_component.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(AndroidBackManager)

static const UIPanel* panelOf(const AndroidBackComponent& c) { return c.object().getInParents<UIPanel>(); }

Ref<AndroidBackManager> AndroidBackManager::ins;

Ref<AndroidBackManager> AndroidBackManager::GetInstance() {
    // Relies on onCreated, which fills ins through InitializeInstance before the return.
    if (!ins) Object::make("AndroidBackManager_COPY").add<AndroidBackManager>();
    return ins;
}

// One that a later scene brings along goes again.
void AndroidBackManager::InitializeInstance(Ref<AndroidBackManager> target) {
    if (ins && ins != target) return target->object().destroy();
    ins = target;
    Object& object = ins->object();
    object.name(object.name() + "_INS");
    object.surviveScenes();
}

bool AndroidBackManager::CanExcuateManager() const { return !TutorialSystem::InTutorial() && islock <= 0; }

void AndroidBackManager::onFrame() {
    if (!Input::wentUp(Key::Escape)) return;
    // Comes before the general check, which would swallow the key without a word.
    if (TutorialSystem::InTutorial()) return TutorialSystem::Error();
    if (!CanExcuateManager()) return;
    // Dead entries must go first: the last one is dereferenced, and a list of nothing else has to
    // count as empty.
    list.removeIf([](const auto& c) { return !c; });
    HasList() ? ApplyAndroidBack() : AskToQuit(nullptr);
}

void AndroidBackManager::AskToQuit(Callback<> stay) {
    UIPopUp_::Open(
        Caption::Get("ui_androidBack_endAppAskTitle"), Caption::Get("ui_androidBack_endAppAskMsg"),
        [] { quitProgram(); }, std::move(stay));
}

void AndroidBackManager::ApplyAndroidBack() {
    if (!HasList()) return;
    const UIPanel* const panel = panelOf(*list.back());
    // The press is used up even if the top panel is out of reach; no entry below gets it.
    if (!panel || !TouchArea::isOutOfReach(*panel)) list.back()->ExcuteBack();
}

void AndroidBackManager::Push(AndroidBackComponent& comp) {
    list.add(&comp);
    ResortList();
}

void AndroidBackManager::Pop(Ref<AndroidBackComponent> specify) {
    if (!HasList()) return;
    // Without a component the top entry goes.
    if (specify)
        list.remove(specify);
    else
        list.removeAt(list.size() - 1);
}

// What has no panel lies on top.
void AndroidBackManager::ResortList() {
    // Stable, so entries of the same panel keep the order in which they were pushed. With A on a
    // back panel, B on none and C on a front panel, the order becomes A, C, B.
    std::ranges::stable_sort(list.items(), [](const auto& a, const auto& b) {
        const UIPanel *const x = a ? panelOf(*a) : nullptr, *const y = b ? panelOf(*b) : nullptr;
        return x && (!y || (x != y && Drawable::isBehind(*x, *y)));
    });
}
