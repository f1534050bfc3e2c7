/*
 * TriggerPOPUI takes the next waiting entry and starts HandlePOPUI, which waits a frame behind the
 * loading overlay and lets Prepare check, make and fill the pop-up. If that fails the queue moves
 * on by itself; otherwise the entry stays current until the next trigger that gets through.
 * Queueing and triggering both drop first what belongs to another account.
 */
#include "ui/dialogs/ui_pop_manager.h"

#include "core/co_routine_hub.h"
#include "engine/base/instance.h"
#include "engine/base/log.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "ui/dialogs/ui_loading.h"

UIPopManager* UIPopManager::GetInstance() { return instanceOf<UIPopManager>(); }

void UIPopManager::EnqueueData(PopUIData data) {
    forgetOtherPlayer();
    // Entries without a key are never duplicates, and the one being shown is not compared.
    const auto isSame = [&data](const auto& waiting) { return !data.key.empty() && waiting->key == data.key; };
    if (!popupList.any(isSame)) popupList.add(New<PopUIData>(std::move(data)));
}

void UIPopManager::TriggerPOPUI(std::string_view key) {
    forgetOtherPlayer();
    // An empty key gets past this, which is how HandlePOPUI moves on after a failure.
    if (!key.empty() && IsPopping() && currentPOPUI->key != key) return;
    // The player was sent elsewhere before having read it.
    if (currentPOPUI && isGone() && !scene && currentPOPUI->key != key) popupList.insert(0, currentPOPUI);
    currentPOPUI = DequeueData();
    obj = nullptr, scene = nullptr;
    if (currentPOPUI) CoRoutineHub::GetInstance()->startTask(HandlePOPUI(currentPOPUI));
}

// wasSet tells what has died from what was never there: until Prepare has run both are unset, and
// the pop-up does not count as gone.
bool UIPopManager::isGone() const { return (scene.wasSet() && !scene) || (obj.wasSet() && (!obj || !obj->active())); }

void UIPopManager::ClearPopup() {
    popupList = nullptr;
    currentPOPUI = nullptr;
}

bool UIPopManager::HasSuperPOPUP() const {
    return popupList.any([](const auto& waiting) { return waiting->isSuper; });
}

void UIPopManager::forgetOtherPlayer() {
    const Text account = LocalDataCacheObject::account();
    if (player != account) ClearPopup();
    player = account;
}

Shared<PopUIData> UIPopManager::DequeueData() {
    // With A and a super B waiting, the lock lets B out and A keeps its place.
    const auto next = popupList.find([this](const auto& waiting) { return !isLock || waiting->isSuper; });
    popupList.remove(next);
    return next;
}

// Takes the entry by value, so the routine holds it across the wait even if the queue lets go of
// it.
Routine UIPopManager::HandlePOPUI(Shared<PopUIData> popup) {
    UIPopManager& queue = *GetInstance();
    bool isShown = false;
    {
        const UILoading::Scope loading;
        co_await Wait::frame();
        guarded([&] { isShown = queue.Prepare(popup); });
    }
    // If another entry has become current meanwhile, a trigger from here would push that one out.
    if (!isShown && queue.currentPOPUI == popup) queue.TriggerPOPUI("");
}

bool UIPopManager::Prepare(const Shared<PopUIData>& popup) {
    Ref<Object> made;
    if (!popup->checkFunc()) return logWarning("[POPUP Manager]: checkFunction is not valid"), false;
    if (!popup->createUIFunc(made)) return logWarning("[POPUP Manager]: createUIFunc is not valid"), false;
    if (!popup->setupFunc(made)) return logWarning("[POPUP Manager]: Setup is failed"), false;
    if (currentPOPUI != popup) return true;  // it has closed itself already
    obj = made;
    // A pop-up that reports no object is taken to last as long as the active scene.
    scene = made ? made->scene() : &Scene::active();
    return true;
}
