#pragma once
#include <functional>

#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "engine/task/routine.h"

// What the lobby shows by itself: what may stand before it, what makes it, what fills it. Each says whether it could.
struct PopUIData {
    Text key;              // waits only once in the queue; the pop-up triggers the queue with it when it closes
    bool isSuper = false;  // passes the lock
    std::function<bool()> checkFunc = [] { return true; };
    std::function<bool(Ref<Object>& made)> createUIFunc = [](Ref<Object>&) { return true; };
    std::function<bool(const Ref<Object>& made)> setupFunc = [](const Ref<Object>&) { return true; };
};

// The pop-ups that come without being asked for, one after the other.
//
//   UIPopManager& queue = *UIPopManager::GetInstance();
//   queue.EnqueueData({.key = "news", .createUIFunc = [](Ref<Object>& made) {
//       return bool(made = LobbyMode::OpenUIByConfig("2_lobby_news", true, false));
//   }});
//   queue.TriggerPOPUI("lobby");  // no pop-up's key: shows the next one, unless another is read
//   queue.TriggerPOPUI("news");   // when the page closes
class UIPopManager {
public:
    static UIPopManager* GetInstance();

    void EnqueueData(PopUIData data);  // shows nothing yet
    // Ends the pop-up of that key and shows the next one. Does nothing while another one with a key is shown.
    void TriggerPOPUI(std::string_view key);
    void ExitPopUP() { currentPOPUI = nullptr; }
    void ClearPopup();

    // While the player is away on a page that a pop-up has opened.
    void LockPopup() { isLock = true; }
    void UnlockPopup() { isLock = false; }

    bool IsPopping() const { return currentPOPUI && !isGone() && !currentPOPUI->key.empty(); }
    bool HasSuperPOPUP() const;

private:
    bool isGone() const;  // also when it has not said so: closed with the lobby's pages, or with their scene
    void forgetOtherPlayer();
    Shared<PopUIData> DequeueData();
    static Routine HandlePOPUI(Shared<PopUIData> popup);
    bool Prepare(const Shared<PopUIData>& popup);

    List<Shared<PopUIData>> popupList;
    Shared<PopUIData> currentPOPUI;
    Ref<Object> obj;   // of the current one
    Ref<Scene> scene;  // where it stands
    Text player;       // whose pop-ups they are
    bool isLock = false;
};
