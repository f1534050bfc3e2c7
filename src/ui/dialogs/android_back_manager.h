#pragma once
#include "engine/base/callback.h"
#include "engine/base/list.h"
#include "engine/scene/component.h"

class AndroidBackComponent;

// The back key closes what lies on top, one thing for each press, and nothing below a page that fills the screen; on
// the bare screen it asks whether to quit.
// While somebody holds the lock it does nothing; the tutorial only says what it waits for.
class AndroidBackManager : public Component {
    COMPONENT(AndroidBackManager, Component)
public:
    // The one that survives all scenes.
    static Ref<AndroidBackManager> GetInstance();

    void LockBack() { islock++; }
    void unlockBack() {
        if (islock > 0) islock--;
    }
    bool CanExcuateManager() const;

    void Push(AndroidBackComponent& comp);
    void Pop(Ref<AndroidBackComponent> specify);
    bool HasList() const { return !list.empty(); }
    void ApplyAndroidBack();
    static void AskToQuit(Callback<> stay);

protected:
    void onCreated() override { InitializeInstance(this); }
    void onFrame() override;

private:
    static void InitializeInstance(Ref<AndroidBackManager> target);
    void ResortList();

    static Ref<AndroidBackManager> ins;
    int islock = 0;
    List<Ref<AndroidBackComponent>> list;  // the last one is on top
};
