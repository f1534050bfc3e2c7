#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"

// The base of the pages that the lobby opens over its hall. The first opening makes the page; closing hides it, and
// the next opening shows it again.
//
//   class UIShop : public UIViewFlow {
//       COMPONENT(UIShop, UIViewFlow)
//   protected:
//       void onEnabled() override;  // fills the page
//   };
//
// Buttons and the back key close it with onClick="UIViewFlow.Close".
class UIViewFlow : public Component {
    COMPONENT(UIViewFlow, Component)
public:
    FIELD(Text, displayType) = "";  // which variant of the page it is
    FIELD(bool, isRootUI) = true;   // stands in place of the hall, which comes back when it closes
    FIELD(bool, isForceDestroy) = false;
    OPERATION(Close)

    bool needReOpen = false;  // another page has closed it for a moment
    bool isReOpen = false;    // it came back from that; pages that refresh when shown read and clear it
    Callback<> closeCB;       // after it has closed

    // --- What the lobby does when it opens the page, in this order
    virtual void FirstSetting(bool activeWhenFinished);
    virtual void FadeOutFinished() { flag_fadeOutFinished = true; }
    virtual Routine PrepareState();

    virtual bool CheckAllFinished() { return flag_fadeOutFinished; }
    virtual void Close();
    // Out of sight and back, without closing.
    virtual void TemperateClose();
    virtual void ReOpen();

protected:
    bool flag_fadeOutFinished = false;
    bool activeWhenFinished = false;
};
