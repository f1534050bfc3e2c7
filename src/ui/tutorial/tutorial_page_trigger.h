#pragma once
#include <functional>

#include "engine/scene/slot.h"

class TutorialPage;

// Explains a screen: once by itself, when the player first reaches it, and again whenever its "?" is tapped.
//
//   <button style="round" icon="icon_help" component="TutorialPageTrigger" Flag="team" hasTex="true"
//           onClick="TutorialPageTrigger.OnClick"/>
class TutorialPageTrigger : public Component {
    COMPONENT(TutorialPageTrigger, Component)
public:
    FIELD(Text, Flag) = "";              // the topic in HelperData; also the player's flag for having seen it
    FIELD(Text, triggerAfterFlag) = "";  // opens by itself only for players who have this flag
    FIELD(bool, hasTex) = false;         // the panel with pictures
    SLOT(TutorialPage, Page);            // left out, the lobby's own
    OPERATION(OnClick)

    std::function<bool()> isTargetObjectOpening;  // it does not open by itself while this holds

    void OnClick() { Open(); }

protected:
    void onEnabled() override { isDue = true; }
    void onFrame() override;

private:
    bool Open();
    void CheckPageOpen();

    bool isDue = false;  // since the screen was shown
};
