#pragma once
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_color.h"

// The overlay that blocks the screen while the program waits. Battles have one of their own, the lobby opens it with
// its first use. Opens and closes are counted: version 0 blocks at once and darkens the screen when it takes longer,
// version 1 fades in. A routine holds it open by
//
//   const UILoading::Scope loading;
class UILoading : public Component {
    COMPONENT(UILoading, Component)
public:
    SLOT(Object, uiVer0);
    SLOT(TweenAlpha, darkness);  // of version 0; with its delay, short waits don't flash
    SLOT(UISprite, uiVer1);
    FIELD(float, uiVer1_speed) = 0.3f;  // seconds
    SLOT(UITexture, uiVer1_img);
    FIELD(bool, tracingCounter) = false;  // log every change

    static void Open(int ver);
    static void Close(int ver);
    // Forgets every open, as at a change of scene.
    static void ResetAll();
    static bool IsUILoading(const Ref<Object>& go) { return ins && go == Ref<Object>(ins->object()); }

    // Also closes it when the routine is ended from outside.
    class Scope {
    public:
        Scope() { Open(0); }
        ~Scope() { Close(0); }
        Scope(const Scope&) = delete;
    };

    static int counterV0, counterV1;

protected:
    void onCreated() override { ins = this; }

private:
    static void count(int ver, int by);
    static void Initialize();
    void TraceLog(int ver, bool isOpen, int counter) const;
    void Trigger();
    void brighten() const;
    void OpenV1();
    void CloseV1();

    static Ref<UILoading> ins;
};
